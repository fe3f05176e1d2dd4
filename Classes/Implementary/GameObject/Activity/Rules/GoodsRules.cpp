// The rules of events in which players collect goods. Their other properties stand in ActivityKinds.
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class GoodsRules : public EventRules {
public:
    using EventRules::EventRules;

    bool OffersReward(bool) const override { return true; }
};
REGISTER_EVENT_RULES(GoodsRules, ActivityKinds::kPlainGoods)

class LongCollectRules : public GoodsRules {
    using GoodsRules::GoodsRules;

    // Drops the last gain: the map has already shown it, or never will if it came from a party's level. A
    // gain that completed a stage stays: it fills the bar when the stage's reward is paid.
    void OnStart() const override {
        ActivityInfo* event = Event();
        if (event && event->GetCurProgressAdd() > 0 && !event->CanGetReward()) event->ClearCurProgressAdd();
    }
    void OnGain(ActivityInfo& event, int amount) const override {
        event.RecordCurProgressAdd(amount);
        event.HandleFeatureActivtyProgress();
    }
};
REGISTER_EVENT_RULES(LongCollectRules, ActivityKinds::kLongCollects)

}  // namespace
