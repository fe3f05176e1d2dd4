/*
 * Holds a lock on the current screen's UI for as long as a component sits on the pressed widget.
 * Hold adds the component, and Release, OnExit, the destructor or the time limit in Update end the
 * lock.
 */
#include "Implementary/Screen/View/PressLock.h"

#include "Core/Shortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/widgets/Widget.h"

namespace {

const char kName[] = "PressLock";

}  // namespace

void PressLock::Hold(Widget* widget, const std::string& name) {
    const auto* lock = static_cast<const PressLock*>(widget->GetComponent(kName));
    // A lock still held stays as it is; one that has timed out is replaced.
    if (lock && lock->held_) return;
    Release(widget);
    widget->AddComponent(Make<PressLock>(name));
}

void PressLock::Release(Widget* widget) { widget->RemoveComponent(kName); }

PressLock::PressLock(std::string lock_name) : Component(kName), lock_name_(std::move(lock_name)) {
    if (CurrentScreen()) CurrentScreen()->LockUi(lock_name_);
}

PressLock::~PressLock() { Unlock(); }
void PressLock::OnExit() { Unlock(); }

void PressLock::Update(float dt) {
    constexpr float kLongestAnimation = 1.5f;
    // Each highlighted frame restarts the count.
    secs_without_finger_ = static_cast<Widget*>(Owner())->Highlighted() ? 0 : secs_without_finger_ + dt;
    if (secs_without_finger_ > kLongestAnimation) Unlock();
}

void PressLock::Unlock() {
    // Several of these ends can come for one lock, but only the first unlocks.
    if (std::exchange(held_, false) && CurrentScreen()) CurrentScreen()->UnlockUi(lock_name_);
}
