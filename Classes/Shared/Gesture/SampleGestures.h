// The strokes that the recogniser knows from the start.
#pragma once

#include "Shared/Gesture/GeometricRecognizer.h"

namespace FingerRecognizer {

struct SampleGesture {
    E_INPUT_KIND kind;
    E_INPUT_KIND reversed;  // the kind when drawn from the other end; INPUT_NONE: no template for that
    Path path;
};
const std::vector<SampleGesture>& SampleGestures();

}  // namespace FingerRecognizer
