#include "Implementary/Screen/Play/Result/CollectingEvents.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

int GoodsIcon(const ActivityInfo& event) {
    switch (event.static_activity()->sub_type()) {
        case GameLevel::kCombos:
            return 160003;
        case GameLevel::kCustomers:
            return event.static_activity()->element_res_id();
        case GameLevel::kDishes:
            return 160005;
        case GameLevel::kDrinks:
            return 160006;
        case GameLevel::kDriveIns:
            return 160007;
        case GameLevel::kSmiles:
            return 160041;
        default:
            return 160009;
    }
}

}  // namespace

std::vector<CollectedGoods> GoodsOfThisPlay() {
    std::vector<CollectedGoods> goods;
    for (const ActivityKind& kind : ActivityKind::All()) {
        const EventRules& rules = EventRules::Of(kind.type);
        if (const int count = rules.CollectedGoods(); count > 0)
            goods.push_back({GoodsIcon(*rules.Event()), count});
    }
    return goods;
}

std::map<int, int> GoodsByIcon() {
    std::map<int, int> counts;
    for (const CollectedGoods& goods : GoodsOfThisPlay()) counts[goods.icon] += goods.count;
    return counts;
}
