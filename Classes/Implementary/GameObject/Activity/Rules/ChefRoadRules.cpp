// The season pass: badges for main levels, and for a party's level that ends one of its stages.
#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

constexpr EShopItemId kBadges = 21023;

// A party's level earns badges only if its id is one of the party's stages. With a factor of 2 and
// stages 5, 12 and 20, level 12 gives 2 * 5 = 10 badges and level 13 gives none. The first stage
// sets the amount for all of them, and a match proves that the list isn't empty.
int PartyBadges() {
    const ActivityInfo* party = Level().IsZillionaireEndless() ? nullptr : Events().GetCurPlayParty();
    if (!party || !party->IsSingleParty()) return 0;
    const IntList& stages = party->static_activity()->objectives();
    return std::ranges::count(stages, Level().level_info()->GetLevelId()) == 0
               ? 0
               : ConstantValue(ConstantId::kPartyLevelBadgeFactor) * stages.front();
}

class ChefRoadRules : public EventRules {
    using EventRules::EventRules;

    // One class serves several kinds of road, so each object answers only for the road of its own
    // kind. Otherwise one road would be handled once per kind.
    ActivityInfo* Event() const override {
        ActivityInfo* road = Events().GetProgressChefRoadActivity();
        return road && road->Is(kind_) ? road : nullptr;
    }
    bool OnBegin(ActivityInfo&) const override {
        ShopItems().ResetStack(kBadges);
        return true;
    }
    void OnWin() const override {
        if (ActivityInfo* road = Event())
            road->AddProgress(ActivitySubType::kBadges, PartyBadges() + Level().GetChefRoadBadgeNum(), false);
    }
    // If the progress is 30 after a gain of 5, 25 is stored as the start. Later gains keep it
    // while it is above 0, so the menu can show several levels' badges in one go.
    void OnGain(ActivityInfo& road, int amount) const override {
        // custom_data2 is the progress from which the menu starts to fill the road.
        if (road.custom_data2() <= 0) road.SetCustomData2(road.progress() - amount);
        // Most of the work below is only for a new grade: if the stored grade already matches the
        // progress, nothing more happens.
        if (road.chef_road_grade() >= ChefRoadList::getGrade(&road, road.progress())) return;
        // The stored grade is brought up to date before the two handlers run.
        road.SynChefRoadCurGrade(false);
        road.HandleFeatureActivtyProgress();
        road.HandleFeatureActivtyChefRoadUpGrade();
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* road = at == Arrival::Ends ? Showable() : nullptr;
        if (!road) return false;
        const ChefRoadList& list = ChefRoad();
        const bool has_box = list.NextClaimableBox(road, -1) >= 0, is_over = road->IsTimeOut();
        // A box that can be claimed is always reason enough. Without one, a road that is over
        // needs rewards left to hand out, and a running road needs a grade above the last one
        // noted in the list.
        const bool is_due =
            has_box || (is_over ? list.GetRewardNums(1) > 0 : list.last_grade() < road->chef_road_grade());
        return is_due &&
               ActivityMenus::Open({.reason = is_over ? ActivityReason::Reward : ActivityReason::Info,
                                    .activity = road,
                                    .then = {ways.next}});
    }
};
REGISTER_EVENT_RULES(ChefRoadRules, ActivityKinds::kChefRoads)

}  // namespace
