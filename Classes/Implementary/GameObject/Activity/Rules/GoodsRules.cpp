// Collections of goods: their rows say all but this.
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

    // The map has shown by now what levels have brought, also those of parties, whose gains fill no bar
    // there. What completed a stage still fills it when that is paid.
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
