/*
 * Turns touches on a widget into callbacks, sounds, a press animation and a lock on the screen.
 * The button-like functions fill in a Listener, directly or through one another, and Install sets
 * a handler that acts on touch-down, release and cancel. A press takes the lock, and the end of
 * the bounce or a cancel gives it back. The handlers for plain and tinted areas use neither lock
 * nor animation, but can disable the widget for a while. SetBtnClickListener leaves the touches to
 * the shared animations and supplies only the sound, the lock and the click.
 */
#include "Implementary/Screen/View/ClickListeners.h"

#include <memory>

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/PressLock.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Widget.h"

namespace {

// One kind of listener. The kinds differ on purpose: callers rely on when their callbacks run and whether the
// screen is still locked then.
struct Listener {
    Callback press = {}, release = {}, click = {}, cancel = {};
    bool lock = true;
    EAudioId sound = ClickListeners::kButtonSound;
    bool animate = true;
    bool only_enabled = false;         // a disabled widget ignores touches
    bool shrinks_to_unit = false;      // a press scales the widget to 0.9, not to 0.9 of its own scale
    bool scale_at_press = false;       // the scale to return to is read at each touch, not once
    bool unlocks_after_click = false;  // also ends a lock that `click` has set
    bool clicks_at_once = false;       // without animation, `click` runs right at the release
    // The scale the widget returns to. Install reads it once, and OnPress reads it again if
    // `scale_at_press` is set.
    Vec2 rest = {};
};

void Play(EAudioId sound) { Common::SharedAudio()->PlayEffect(sound); }

void OnPress(Listener& listener, Widget* widget) {
    // Locked before `press` runs, so that callback already finds the screen locked.
    if (listener.lock) PressLock::Hold(widget, widget->Name());
    Run(listener.press);
    // This must come before the animation, which would otherwise have changed the scale that is
    // read.
    if (listener.scale_at_press) listener.rest = widget->Scale();
    // Skipped only when the listener neither animates nor waits for the bounce, and OnRelease
    // makes the same choice. For a widget at scale 0.5 the press goes to 0.45, or to 0.9 with
    // `shrinks_to_unit`.
    if (listener.animate || !listener.clicks_at_once)
        Animations().NodeTouchBegin2(widget, {}, listener.shrinks_to_unit ? Vec2{1, 1} : listener.rest,
                                     listener.animate);
}

void OnRelease(const std::shared_ptr<Listener>& listener, Widget* widget) {
    Play(listener->sound);
    // Runs before the bounce, while the screen is still locked.
    Run(listener->release);
    // Holds the listener itself, since the widget may get a new handler during the bounce, but the
    // widget only weakly. `click` runs even if the widget is gone by then.
    const auto end = [listener, weak = Weak<Widget>(widget)] {
        const Callback click = listener->click;  // a copy, since `click` may remove the listener
        if (listener->unlocks_after_click) Run(click);
        // Normally the lock ends before `click`, so a lock that `click` sets for its own work
        // stays. With `unlocks_after_click` the order is reversed and such a lock ends here too.
        if (Widget* alive = weak.get()) PressLock::Release(alive);
        if (!listener->unlocks_after_click) Run(click);
    };
    if (!listener->animate && listener->clicks_at_once)
        end();
    else
        Animations().NodeTouchEnd2(widget, end, listener->rest, true, 0.1f, listener->animate);
}

void Install(Widget* widget, Listener made) {
    if (!widget) return;
    // Later changes of the widget's scale go unnoticed unless `scale_at_press` is set.
    made.rest = widget->RestScale();
    auto listener = std::make_shared<Listener>(std::move(made));
    widget->SetTouchHandler([listener](Widget* touched, TouchPhase phase) {
        const Ref<Widget> keep = touched;  // a callback may remove it
        // Checked at each phase, so a widget disabled between touch-down and release runs neither
        // `release` nor `click`.
        if (listener->only_enabled && !touched->Enabled()) {
            // A widget disabled while pressed runs no callback, but unlocks the screen.
            if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) PressLock::Release(touched);
            return;
        }
        switch (phase) {
            case TouchPhase::Began:
                OnPress(*listener, touched);
                break;
            case TouchPhase::Moved:
                break;
            case TouchPhase::Ended:
                OnRelease(listener, touched);
                break;
            case TouchPhase::Cancelled:
                // A cancelled touch makes no sound and runs neither `release` nor `click`. The
                // lock ends right after this call, without waiting for a bounce.
                Animations().NodeTouchCancel2(touched, listener->cancel, listener->rest, true);
                PressLock::Release(touched);
                break;
        }
    });
}

// Enables the widget again `secs` seconds after a touch.
void RestAfterTouch(Widget* widget, float secs) {
    // Without a delay the handlers don't disable the widget, so there is nothing to undo.
    if (secs <= 0) return;
    // The wait runs on the scene rather than on the widget, and the captured reference keeps the
    // widget alive until it is enabled.
    Animations().DelayTimeFunc(ScreenManager::SharedSceneManager()->current_scene(), secs,
                               [keep = Ref<Widget>(widget)] { keep->SetEnabled(true); });
}

// Wraps a callback that takes an argument into one without. `of` reads the argument from the
// widget when the callback runs, so a tag changed after installing is the one passed. If the
// widget is gone, nothing runs.
template <class Argument, class Of>
Callback With(std::function<void(Argument)> run, Widget* widget, Of of) {
    // An empty function must stay an empty callback, since a wrapper around it would throw when
    // called.
    if (!run) return {};
    return [run, weak = Weak<Widget>(widget), of] {
        if (Widget* alive = weak.get()) run(of(alive));
    };
}
int TagOf(Widget* widget) { return widget->Tag(); }
Widget* Itself(Widget* widget) { return widget; }

}  // namespace

void ClickListeners::AddClickListener(Widget* widget, Callback click, EAudioId sound, bool animate) {
    // Takes the overload with all four callbacks, so a disabled button ignores touches, and
    // without animation the click runs right at the release.
    AddTouchListener(widget, {}, {}, std::move(click), {}, true, sound, animate);
}

void ClickListeners::AddTouchListener(Widget* widget, Callback click, bool lock_ui, EAudioId sound,
                                      bool animate) {
    // Unlike AddClickListener this doesn't check whether the widget is enabled, and it shrinks the
    // widget relative to its own scale.
    Install(widget, {.click = std::move(click), .lock = lock_ui, .sound = sound, .animate = animate});
}

void ClickListeners::AddTouchListener(Widget* widget, Callback press, Callback release, Callback click,
                                      Callback cancel, bool lock_ui, EAudioId sound, bool animate) {
    Install(widget, {.press = std::move(press),
                     .release = std::move(release),
                     .click = std::move(click),
                     .cancel = std::move(cancel),
                     .lock = lock_ui,
                     .sound = sound,
                     .animate = animate,
                     .only_enabled = true,
                     .shrinks_to_unit = true,
                     .clicks_at_once = true});
}

void ClickListeners::AddTouchListener(Widget* widget, Callback release, Callback click, Callback cancel,
                                      bool lock_ui, EAudioId sound) {
    Install(widget, {.release = std::move(release),
                     .click = std::move(click),
                     .cancel = std::move(cancel),
                     .lock = lock_ui,
                     .sound = sound,
                     .shrinks_to_unit = true,
                     .unlocks_after_click = true});
}

void ClickListeners::AddTouchListenerExt(Widget* widget, Callback click, bool lock_ui, EAudioId sound,
                                         bool animate) {
    Install(widget, {.click = std::move(click),
                     .lock = lock_ui,
                     .sound = sound,
                     .animate = animate,
                     .scale_at_press = true});
}

void ClickListeners::AddTouchListenerNormal(Widget* widget, Callback run, bool on_touch_down, EAudioId sound,
                                            float retouch_delay) {
    if (!widget) return;
    widget->SetTouchHandler([=](Widget* touched, TouchPhase phase) {
        if (phase == TouchPhase::Moved) return;
        // No callback and no sound here, though with `on_touch_down` both have already come at the
        // touch-down.
        if (phase == TouchPhase::Cancelled) return RestAfterTouch(touched, retouch_delay);
        const Ref<Widget> keep = touched;
        const bool down = phase == TouchPhase::Began;
        if (down && retouch_delay > 0) touched->SetEnabled(false);
        // True for exactly one of the two phases: with `on_touch_down` false, touch-down gives
        // true == false and is skipped, and the release gives false == false and runs.
        if (down == on_touch_down) {
            Run(run);
            Play(sound);
        }
        // The delay counts from the release. With 0.5 seconds and a touch held for 2, the widget
        // is enabled again 2.5 seconds after the touch-down.
        if (!down) RestAfterTouch(touched, retouch_delay);
    });
}

void ClickListeners::AddTouchListenerColor(Widget* widget, Callback run, Color tint, EAudioId sound,
                                           float retouch_delay) {
    if (!widget) return;
    widget->SetTouchHandler([=](Widget* touched, TouchPhase phase) {
        // `run` may remove the widget, which is still coloured and enabled afterwards.
        const Ref<Widget> keep = touched;
        if (phase == TouchPhase::Began) {
            if (retouch_delay > 0) touched->SetEnabled(false);
            touched->SetColor(tint);
        } else if (phase == TouchPhase::Ended) {
            Run(run);
            touched->SetColor(kWhite);
            Play(sound);
            RestAfterTouch(touched, retouch_delay);
        } else if (phase == TouchPhase::Cancelled) {
            // A cancel takes the tint away but doesn't call `run`.
            touched->SetColor(kWhite);
            RestAfterTouch(touched, retouch_delay);
        }
    });
}

void ClickListeners::AddTouchListenerWithTag(Widget* widget, OnTag release, bool lock_ui, EAudioId sound) {
    AddTouchListenerWithTag(widget, std::move(release), {}, lock_ui, sound);
}
void ClickListeners::AddTouchListenerWithTag(Widget* widget, OnTag release, OnTag click, bool lock_ui,
                                             EAudioId sound) {
    // These arguments pick the overload that unlocks after `click`, so the screen stays locked
    // while `click` runs.
    AddTouchListener(widget, With(release, widget, TagOf), With(click, widget, TagOf), {}, lock_ui, sound);
}
void ClickListeners::AddTouchListenerWithNode(Widget* widget, OnNode release, bool lock_ui, EAudioId sound) {
    AddTouchListenerWithNode(widget, std::move(release), {}, lock_ui, sound);
}
void ClickListeners::AddTouchListenerWithNode(Widget* widget, OnNode release, OnNode click, bool lock_ui,
                                              EAudioId sound) {
    AddTouchListener(widget, With(release, widget, Itself), With(click, widget, Itself), {}, lock_ui, sound);
}

void ClickListeners::SetBtnClickListener(Widget* widget, Callback click, bool idle, bool lock_ui,
                                         EAudioId sound) {
    if (!widget) return;
    const Weak<Widget> weak = widget;
    Animations().AddBtnClickListener(
        widget,
        [=] {
            Play(sound);
            // With `lock_ui` off the pointer is null and nothing is locked.
            if (Widget* alive = lock_ui ? weak.get() : nullptr) PressLock::Hold(alive, alive->Name());
        },
        [=] {
            // Runs while the screen is still locked. The widget is looked up again afterwards,
            // because the click may have destroyed it.
            Run(click);
            if (Widget* alive = weak.get()) PressLock::Release(alive);
        },
        idle);
}
