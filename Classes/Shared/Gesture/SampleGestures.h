// The strokes that the recogniser knows from the start.
#pragma once

#include "Shared/Gesture/GeometricRecognizer.h"

namespace FingerRecognizer {

struct SampleGesture {
    E_INPUT_KIND kind;
    E_INPUT_KIND reversed;  // what it is when drawn from its end; INPUT_NONE: nothing
    Path path;
};
const std::vector<SampleGesture>& SampleGestures();

}  // namespace FingerRecognizer
