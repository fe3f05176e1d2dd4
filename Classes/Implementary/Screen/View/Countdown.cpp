#include "Implementary/Screen/View/Countdown.h"

#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

namespace {

constexpr int kCountdownTag = 0x71c7ac;

}  // namespace

void RunCountdown(Node* text, std::function<float()> refresh) {
    if (!text) return;
    const Ref<Node> keep = text;
    StopCountdown(text);
    const float secs = refresh();
    if (secs < 0 || text->ActionByTag(kCountdownTag)) return;  // `refresh` may have begun a newer one
    RefreshAfter(text, secs, [text, refresh = std::move(refresh)] { RunCountdown(text, refresh); });
}

void RefreshAfter(Node* text, float secs, std::function<void()> refresh) {
    if (!text) return;
    StopCountdown(text);
    Ref<Action> next = Sequence({Wait(secs), Call(std::move(refresh))});
    next->SetTag(kCountdownTag);
    text->Run(next);
}

void StopCountdown(Node* text) {
    if (text) text->StopActionsByTag(kCountdownTag);
}
