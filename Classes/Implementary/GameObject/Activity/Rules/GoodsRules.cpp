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

    void OnGain(ActivityInfo& event, int amount) const override {
        event.RecordCurProgressAdd(amount);
        event.HandleFeatureActivtyProgress();
    }
};
REGISTER_EVENT_RULES(LongCollectRules, ActivityKinds::kLongCollects)

}  // namespace
