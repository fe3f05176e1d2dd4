// The event's ranking, and the player's rank level, which they keep from contest to contest.
#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/ChefRaceRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/ChefRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/DrinkMasterRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/RankGroupTbl.h"

using namespace ActivityKinds;

namespace {

// The result can be null, and both callers check for it before they read the bracket.
const RankGroup* BracketOf(int place, ERankGroup level) {
    return RankGroupTbl::SharedRankGroupTbl()->FindRankGroup(RankGroup::kContests, place, level);
}

}  // namespace

// Kinds without a ranking get null. Callers either check the kind first, as RankStop() does, or
// test the result, as IsRankActive() does.
Ranking* ActivityInfo::GetRanking() const {
    if (Is(kRankChef)) return PlayerLists::GetChefRankPlayerList();
    if (Is(kDrinkMaster)) return PlayerLists::GetDrinkMasterRankPlayerList();
    if (Is(kChefRace)) return PlayerLists::GetChefRaceRankPlayerList();
    if (Is(kSingleRanks)) return PlayerLists::GetSinglePlayerList();
    if (Is(kCookingSkill)) return &CookingRivals();
    if (Is(kTennisPK)) return &TennisRivals();
    return nullptr;
}

// --- State. The cooking and the tennis contest are opened by their menus; the tennis menu also ends its
// matches.

void ActivityInfo::StartClearRankInfo() {
    if (Is(kCommonRanks)) RankDispose();
}

void ActivityInfo::RankActive() {
    if (Is({kCommonRanks, kSingleRanks})) GetRanking()->RankActive(GetActivityID());
}

void ActivityInfo::RankStop() {
    if (Is(kRanks)) GetRanking()->RankStop();
}

void ActivityInfo::RankReward() {
    if (Is(kRanks)) GetRanking()->RankReward();
}

void ActivityInfo::RankDispose() {
    if (Is(kRanks)) GetRanking()->RankDispose();
}

void ActivityInfo::ResetCookingSkill() { CookingRivals().RankDispose(); }

bool ActivityInfo::IsRankActive() const { return GetRanking() && GetRanking()->IsRankActive(); }

bool ActivityInfo::IsRankStop() const { return Is(kRanks) && GetRanking()->IsRankStop(); }

void ActivityInfo::CheckForceRankActive() {
    if (Is(kCookingSkill) && IsRankActive()) GetRanking()->CheckForceActive();
}

// --- Places

int ActivityInfo::GetCurRankLevel(int promotions) {
    // Levels count down as promotions add up: with 10 levels, 3 promotions give level 7. The
    // result stops at 0.
    return std::max(ConstantValue(ConstantId::kRankLevels) - promotions, 0);
}

// Searches the brackets of any level, whereas GetCurRankGroup() looks within the level that the
// player's promotions give.
int ActivityInfo::GetCurRankGroupID() const {
    if (!Is(kWithRankLevel)) return 0;
    const RankGroup* bracket = BracketOf(GetRanking()->user_cur_ranking(), RankGroup::kAnyGroup);
    return bracket ? bracket->id() : 0;
}

// A standing of 0 or more is a line of the ranking, and a negative one means the player. A line
// that does not exist has no bracket, while the player without a line falls back on
// user_cur_ranking().
const RankGroup* ActivityInfo::GetCurRankGroup(int standing) const {
    if (!Is(kCommonRanks)) return nullptr;
    const RankingInfo* line = GetRanking()->GetRankingInfo(standing);
    if (standing >= 0 && !line) return nullptr;
    const int place = line ? static_cast<int>(line->rank) : GetRanking()->user_cur_ranking();
    return BracketOf(place, GetCurRankLevel(custom_data_));
}

RewardInfo* ActivityInfo::GetCurRankReward(int standing) const {
    const RewardList& rewards = *PlayerLists::GetRewardList();
    // Standings count from 0 but places from 1, so the player in place 1 takes the entry at index
    // 0.
    if (Is({kChefRace, kCookingSkill}))
        return rewards.reward(
            EntryOr0(row_->reward_ids(), standing < 0 ? GetRanking()->user_cur_ranking() - 1 : standing));
    // Just the first line wins here. A call with -1 for the player gets null, so
    // CanGetRankReward() is false for these kinds.
    if (Is(kSingleRanks)) return standing == 0 ? rewards.reward(EntryOr0(row_->custom_record(), 1)) : nullptr;
    const RankGroup* bracket = GetCurRankGroup(standing);
    return bracket ? rewards.reward(bracket->reward_id()) : nullptr;
}

// Sorts the place into stages: 0 for no place, 1 to 3 for those very places, 4 for the other
// promotion places, 5 for the middle and 6 from the demotion place on. If 10 places are promoted
// and demotion starts at 31, place 7 gives 4, place 20 gives 5 and place 31 gives 6.
int ActivityInfo::GetCurRankStage() const {
    // All kinds but kDrinkMaster report the player's stage in the chefs' ranking.
    const Ranking* ranking = Is(kDrinkMaster) ? GetRanking() : PlayerLists::GetChefRankPlayerList();
    const RankingInfo* user = ranking->GetRankingUserInfo();
    const int place = user ? static_cast<int>(user->rank) : 0;
    if (place <= 3) return std::max(place, 0);
    if (place <= ConstantValue(ConstantId::kRankPromotionPlaces)) return 4;
    return place < ConstantValue(ConstantId::kRankDemotionPlace) ? 5 : 6;
}

// The -1 asks GetCurRankReward() for the player's own reward. The ranking must be active or
// stopped.
bool ActivityInfo::CanGetRankReward() const {
    if (!IsRunningTimeOut() || !(IsRankStop() || IsRankActive())) return false;
    return GetRanking()->user_cur_ranking() > 0 && GetCurRankReward(-1);
}

// custom_data_ counts the player's promotions. A promotion place adds one, up to kRankLevels, and
// a place from the demotion place on takes one away, down to 0. With 10 promotion places, 3
// promotions and place 4 give 4.
int ActivityInfo::NextRankData() const {
    const int place = GetRanking()->GetRankingUserInfoIndex() + 1;  // 0: the player has no place
    if (place >= 1 && place <= ConstantValue(ConstantId::kRankPromotionPlaces))
        return std::min(custom_data_ + 1, ConstantValue(ConstantId::kRankLevels));
    return place >= ConstantValue(ConstantId::kRankDemotionPlace) ? std::max(custom_data_ - 1, 0)
                                                                  : custom_data_;
}

void ActivityInfo::UpdateChefRankData() {
    if (!Is(kCommonRanks)) return;
    // Both arguments are read before SetRankLevel() writes, so the old count ends up in
    // custom_data2_. Each call moves the count again from its new value, so one contest must lead
    // to a single call.
    SetRankLevel(NextRankData(), custom_data_);
    Save();
}

void ActivityInfo::SetRankLevel(int promotions, int promotions_before) {
    custom_data_ = promotions;
    custom_data2_ = promotions_before;
}
