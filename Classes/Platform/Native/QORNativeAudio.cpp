#include "Platform/QORNativeAudio.h"

#include <utility>

namespace {

QORNativeAudio::OnSession on_interruption, on_hint;

}  // namespace

void QORNativeAudio::SetSessionCallbacks(OnSession interrupted, OnSession hinted) {
    on_interruption = std::move(interrupted);
    on_hint = std::move(hinted);
}

void QORNativeAudio::Interrupt(bool begins) {
    if (on_interruption) on_interruption(begins);
}

void QORNativeAudio::Hint(bool begins) {
    if (on_hint) on_hint(begins);
}
