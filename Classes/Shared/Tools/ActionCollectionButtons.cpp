// The animations of buttons: appearing, disappearing, idling, and answering a touch.
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ActionPop.h"
#include "engine/widgets/Widget.h"

namespace {

// The factors overshoot less and less around 1: the button shoots up to 1.1 by 1.3, dips to 0.9 by
// 0.93, passes 1.05 and comes to rest. These four beats last 15/35 s.
const Pop kButtonIn{{0.5f, 0.5f},
                    1 / 7.f,
                    3 / 35.f,
                    SineOut,
                    {{1.1f, 1.3f, 3 / 35.f, SineOut},
                     {0.9f, 0.93f, 4 / 35.f, SineOut},
                     {1.05f, 1.05f, 4 / 35.f, SineOut},
                     {1, 1, 4 / 35.f, SineOut}}};
const Pop kCloseIn{
    {0.2f, 0.3f},
    0,
    6 / 35.f,
    SineInOut,
    {{1.2f, 1.1f, 6 / 35.f, SineInOut}, {0.9f, 0.95f, 6 / 35.f, SineInOut}, {1, 1, 6 / 35.f, SineInOut}}};
const Pop kCloseIn2{{0.2f, 0.3f},
                    108 / 175.f,
                    27 / 175.f,
                    SineInOut,
                    {{1.05f, 1.05f, 27 / 175.f, SineInOut},
                     {0.98f, 0.98f, 27 / 175.f, SineInOut},
                     {1, 1, 27 / 175.f, SineInOut}}};
const Pop kRewardIn{{2, 2},
                    1,
                    1 / 7.f,
                    SineInOut,
                    {{0.9f, 0.9f, 1 / 7.f, SineInOut, true},
                     {1.05f, 1.05f, 4 / 35.f, SineInOut},
                     {1, 1, 6 / 35.f, SineInOut}}};

// The three parts of a press, added to the scale at rest.
const Beats kClickDown{{-0.15f, 0.15f, 1 / 15.f, SineInOut}, {0.1f, -0.1f, 4 / 45.f, SineInOut}};
// The last beat doesn't lead back to rest. The `.scale = base` in `UIBtnClickCancel` does that, so
// it has to stay.
const Beats kClickCancel{{-0.1f, 0.1f, 4 / 45.f, SineInOut}, {0.15f, -0.15f, 1 / 15.f, SineInOut}};
// `true` marks the beat that calls the callback given to `ScalePlus`. The four beats last 17/45 s.
const Beats kClickUp{{-0.06f, 0.06f, 4 / 45.f, SineInOut},
                     {0.03f, -0.03f, 4 / 45.f, SineInOut},
                     {-0.02f, 0.02f, 4 / 45.f, SineInOut, true},
                     {0, 0, 1 / 9.f, SineInOut}};
// This equals the last beat of `kClickDown`, the pose of a button held down: 1.1 by 0.9 for a base
// of 1. Change both together, or the button jumps on release.
constexpr Vec2 kPressed{0.1f, -0.1f};

float PopButtonIn(Node* button, const Pop& pop, float delay, bool lock, bool reset, Callback start,
                  Callback done) {
    if (!button) return 0;
    // This has to come before `PopIn`, so that the pop plays around 1 and not around a scale left
    // over from earlier.
    if (reset) button->SetScale(1);
    return PopIn(button, pop, {.delay = delay, .lock = lock, .opacity = 255}, std::move(start),
                 std::move(done));
}

}  // namespace

float ActionCollection::UIBtnEaseIn(Node* button, float delay, bool lock, bool reset, Callback done) {
    return PopButtonIn(button, kButtonIn, delay, lock, reset, {}, std::move(done));
}

void ActionCollection::UICloseBtnEaseIn(Node* button, float delay, bool lock, bool reset, Callback done) {
    PopButtonIn(button, kCloseIn, delay, lock, reset, {}, std::move(done));
}

void ActionCollection::UICloseBtnEaseIn2(Node* button, float delay, bool lock, bool reset, Callback done) {
    PopButtonIn(button, kCloseIn2, delay, lock, reset, {}, std::move(done));
}

float ActionCollection::UIRewardBtnEaseIn(Node* node, float delay, bool reset, Callback done,
                                          Callback start) {
    // Passes false for `lock`, so the reward can be touched while it is still popping in.
    return PopButtonIn(node, kRewardIn, delay, false, reset, std::move(start), std::move(done));
}

void ActionCollection::UIBtnEaseOut(Node* button, float delay, Callback done) {
    if (!button || !button->Visible()) return;
    Chain chain(button, true, true);
    // With the default delay this takes 12/45 s: a wait of 2/45, a stretch of 5/45, then 5/45 of
    // shrinking and fading together. A delay of 0 really means none. Scale and opacity are put
    // back at the end, so the hidden button is ready to be shown again.
    chain.Run(
        {Wait(delay < 0 ? 2 / 45.f : delay), ::ScaleTo(chain.scale * Vec2{1.2f, 1.55f}, 1 / 9.f, SineOut),
         Together(
             {::ScaleTo(chain.scale * Vec2{0.3f, 0.5f}, 1 / 9.f, SineInOut), FadeOut(1 / 9.f, SineInOut)})},
        {.scale = chain.scale, .opacity = chain.opacity, .hide = true}, std::move(done));
}

void ActionCollection::UIBtnIdle(Node* node, float delay, float scale) {
    if (!node) return;
    Chain chain(node);
    const Vec2 rest{scale, scale};
    // The node's own scale and opacity are replaced, not kept: it breathes around `scale`. With
    // `scale` 1 it swings to 1.07 by 0.93 and back in 8/9 s.
    node->Show(rest, 255);
    const Beats breath{{1.07f, 0.93f, 4 / 9.f, SineInOut}, {1, 1, 4 / 9.f, SineInOut}};
    chain.Run({Wait(delay), ScaleTimes(rest, breath)}, {.scale = rest, .opacity = 255}, {}, true);
}

void ActionCollection::UIBtnClickDown(Node* button, Vec2 base, Callback done) {
    if (!button) return;
    Chain chain(button);
    button->SetScale(base);
    // No scale at rest is given, so the button stays in the pressed pose until the touch ends or
    // is cancelled. It isn't locked either, because it must still receive that end.
    chain.Run({ScalePlus(base, kClickDown)}, {}, std::move(done));
}

void ActionCollection::UIBtnClickCancel(Node* button, Vec2 base, Callback done) {
    if (!button) return;
    Chain chain(button, true, true);
    // A quick tap can cut the press short, so the pressed pose is set outright and the bounce back
    // starts from the same place each time.
    button->SetScale(base + kPressed);
    chain.Run({ScalePlus(base, kClickCancel)}, {.scale = base}, std::move(done));
}

void ActionCollection::UIBtnClickUp(Node* button, Vec2 base, Callback run) {
    if (!button) return;
    Chain chain(button, true, true);
    button->SetScale(base + kPressed);
    // `run` goes to the beats and not to the chain, so it is called while the button is still
    // bouncing and locked. If the bounce is stopped before the marked beat, `run` isn't called.
    chain.Run({ScalePlus(base, kClickUp, std::move(run))}, {.scale = base});
}

void ActionCollection::AddBtnClickListener(Widget* button, Callback on_release, Callback on_click,
                                           bool idle) {
    if (!button) return;
    // The scale at rest is read once, here, and used for every later touch. Give the button its
    // final scale before adding the listener.
    const auto answer = [base = button->RestScale(), on_release = std::move(on_release),
                         on_click = std::move(on_click)](Widget* touched, TouchPhase phase) {
        ActionCollection* actions = SharedActionCollection();
        if (phase == TouchPhase::Began) actions->UIBtnClickDown(touched, base);
        if (phase == TouchPhase::Cancelled) actions->UIBtnClickCancel(touched, base);
        if (phase != TouchPhase::Ended) return;
        // If `on_release` destroys the button, this reference becomes empty, and both the bounce
        // and `on_click` are left out.
        const Weak<Widget> kept = touched;
        Run(on_release);  // may close the view
        // `on_click` is handed over as a copy, because the handler has to keep its own for the
        // next touch.
        if (kept) actions->UIBtnClickUp(touched, base, on_click);
    };
    button->SetTouchHandler(answer);
    // Idling comes after `base` has been read, so the breathing can't affect it. It lasts until a
    // press starts its own animation.
    if (idle) UIBtnIdle(button);
}
