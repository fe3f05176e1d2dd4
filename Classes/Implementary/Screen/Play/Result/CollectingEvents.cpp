#include "Implementary/Screen/Play/Result/CollectingEvents.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

using namespace ActivityType;

constexpr EActivityType kCollecting[] = {kGoods,         kRankChef,   kDrinkMaster, kChefRace,
                                         kFastCooking,   kDriveIn,    kTennisPK,    kTopService,
                                         kColorfulParty, kDinnerRush, kCleanPlate};

int GoodsIcon(const ActivityInfo& event) {
    switch (event.static_activity()->sub_type()) {
        case GameLevel::kCombos:
            return 160003;
        case GameLevel::kCustomers:
            return event.Is(ActivityKinds::kLongCollects) ? event.static_activity()->element_res_id()
                                                          : 160011;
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
    for (EActivityType kind : kCollecting) {
        const ActivityInfo* event = PlayerLists::GetActivityList()->GetProgressActivity(kind);
        const int count = event ? Level().GetCurActivityGoodsNum(kind) : 0;
        if (count > 0) goods.push_back({GoodsIcon(*event), count});
    }
    return goods;
}
