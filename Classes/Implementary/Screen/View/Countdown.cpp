/*
 * Calls a refresh function on a node and calls it again after the seconds it returned, until it
 * returns a negative number. Each wait is an action with one fixed tag, so a new wait replaces the
 * old one and the node itself holds all the state.
 */
#include "Implementary/Screen/View/Countdown.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

namespace {

constexpr int kCountdownTag = 0x71c7ac;

// Waits by the frames and by the clock: in the background only the clock goes on.
class NextRefresh final : public Action {
public:
    NextRefresh(float secs, std::function<void()> refresh)
        : Action(secs),
          due_(Clock::Get().Milliseconds() + static_cast<int64_t>(secs * 1000)),
          refresh_(std::move(refresh)) {
        SetTag(kCountdownTag);
    }
    bool Step(float dt) override {
        // Once the clock is past the due time, a step as long as the whole wait ends it. If 50 of
        // 60 seconds pass in the background, the first frame after the due time steps by at least
        // 60.
        return Action::Step(Clock::Get().Milliseconds() > due_ ? std::max(dt, Duration()) : dt);
    }
    void Update(float t) override {
        if (t == 1) refresh_();
    }
    Ref<Action> Clone() const override { return Make<NextRefresh>(*this); }

private:
    int64_t due_;
    std::function<void()> refresh_;
};

}  // namespace

void RunCountdown(Node* text, std::function<float()> refresh) {
    if (!text) return;
    // `refresh` may remove the node, which is still used below.
    const Ref<Node> keep = text;
    StopCountdown(text);
    const float secs = refresh();
    if (secs < 0 || text->ActionByTag(kCountdownTag)) return;  // `refresh` may have begun a new countdown
    RefreshAfter(text, secs, [text, refresh = std::move(refresh)] { RunCountdown(text, refresh); });
}

void RefreshAfter(Node* text, float secs, std::function<void()> refresh) {
    if (!text) return;
    StopCountdown(text);
    text->Run(Make<NextRefresh>(secs, std::move(refresh)));
}

void StopCountdown(Node* text) {
    if (text) text->StopActionsByTag(kCountdownTag);
}
