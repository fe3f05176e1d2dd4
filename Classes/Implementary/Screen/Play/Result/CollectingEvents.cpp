/*
 * Builds a map from icon id to the number of goods by asking the rules of every activity kind.
 * Both public functions run the same loop and differ only in the EventRules method they pass to it
 * as a member pointer.
 */
#include "Implementary/Screen/Play/Result/CollectingEvents.h"

#include <algorithm>

#include "Core/Names/PictureIds.h"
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
            // Customers have no fixed icon; the id comes from the activity's own data.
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
            return PictureId::kKey;
    }
}

std::map<int, int> ByIcon(int (EventRules::*count_of)() const) {
    std::map<int, int> goods;
    for (const ActivityKind& kind : ActivityKind::All()) {
        const EventRules& rules = EventRules::Of(kind.type);
        const int count = (rules.*count_of)();
        // This check stands before Event() is dereferenced, so a kind without goods never needs an
        // event.
        if (count < 1) continue;
        // A new icon starts at 0 and the larger count wins: two events with 3 and 5 under the same
        // icon give 5, not 8.
        int& shown = goods[GoodsIcon(*rules.Event())];
        shown = std::max(shown, count);
    }
    return goods;
}

}  // namespace

std::map<int, int> GoodsOfThisPlay() { return ByIcon(&EventRules::CollectedGoods); }
std::map<int, int> GoodsAtStake() { return ByIcon(&EventRules::GoodsAtStake); }
