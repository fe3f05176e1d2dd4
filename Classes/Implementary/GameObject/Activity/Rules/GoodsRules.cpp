// Collections of goods: their rows say all but this.
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class GoodsRules : public EventRules {
    using EventRules::EventRules;

    bool OffersReward(bool) const override { return true; }
};
REGISTER_EVENT_RULES(GoodsRules, ActivityKinds::kPlainGoods, ActivityKinds::kLongCollects)

}  // namespace
