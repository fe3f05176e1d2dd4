#include "Shared/Gesture/TouchManager.h"

#include "engine/base/Clock.h"
#include "engine/render/Particles.h"

namespace {

constexpr const char* kTapTimer = "tap";

}  // namespace

Ref<CTouchManager> CTouchManager::Create(Object* target, Callbacks callbacks) {
    constexpr int kEffectOrder = 10;
    auto manager = Make<CTouchManager>();
    manager->target_ = target;
    manager->callbacks_ = std::move(callbacks);
    manager->recognizer_.loadTemplates();
    manager->effects_ = Make<Node>();
    manager->AddChild(manager->effects_, kEffectOrder);

    const Weak<CTouchManager> self(manager);
    const Ref<TouchListener> listener = Make<TouchListener>();
    listener->began = [self](const Touch& touch) { return self ? (self->Begin(touch), true) : false; };
    listener->moved = [self](const Touch& touch) {
        if (self) self->Move(touch);
    };
    listener->ended = [self](const Touch& touch) {
        if (self) self->End(touch);
    };
    listener->cancelled = [self](const Touch&) {
        if (self) self->Cancel();
    };
    Touches::Get().Add(manager.get(), listener);
    return manager;
}

void CTouchManager::Begin(const Touch& touch) {
    path_.clear();
    effects_->AddChild(Make<Particles>("TouchEffect/TouchEffect.plist"));
    effects_->SetPosition(FromWorld(touch.now));
    began_ = Clock::Get().Steady();
}

void CTouchManager::Move(const Touch& touch) {
    effects_->SetPosition(FromWorld(touch.now));
    const Vec2 place = touch.NowFromTop();
    path_.push_back({place.x, place.y});
}

void CTouchManager::End(const Touch& touch) {
    constexpr double kTapSecs = 0.2;
    constexpr float kSecondTapSecs = 0.2f;
    effects_->RemoveAllChildren();
    end_ = touch.NowFromTop();
    if (Clock::Get().Steady() - began_ >= kTapSecs) {
        const int kind = path_.empty() ? FingerRecognizer::INPUT_CLICK : recognizer_.recognize(path_).kind;
        if (kind == FingerRecognizer::INPUT_CLICK) return TellPlace(kind);
        if (target_ && callbacks_.on_stroke) callbacks_.on_stroke(kind);
    } else if (std::exchange(awaits_second_tap_, !awaits_second_tap_)) {
        Node::Cancel(kTapTimer);
        TellPlace(FingerRecognizer::INPUT_DOUBLE_CLICK);
    } else {
        Once(kTapTimer, kSecondTapSecs, [this](float) { Click(); });
    }
}

void CTouchManager::Cancel() {
    effects_->RemoveAllChildren();
    path_.clear();
    awaits_second_tap_ = false;
    Node::Cancel(kTapTimer);
}

void CTouchManager::Click() {
    awaits_second_tap_ = false;
    TellPlace(FingerRecognizer::INPUT_CLICK);
}

void CTouchManager::TellPlace(int kind) const {
    if (target_ && callbacks_.on_place) callbacks_.on_place(kind, end_);
}
