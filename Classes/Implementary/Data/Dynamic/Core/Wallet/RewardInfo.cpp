// What a reward is worth for this player.
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"

#include <algorithm>
#include <cstdint>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Growth/RewardKTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Shared/Tools/UtilsNumber.h"

RewardInfo::RewardInfo(const StaticReward* row) : row_(row) {}
RewardInfo::~RewardInfo() = default;

bool RewardInfo::IsSpecial() const {
    return row_->is_Reward_Type_Role() || row_->is_Reward_Type_Cloth() || row_->is_Reward_Type_Head() ||
           row_->is_Reward_Type_Head_Frame();
}

// --- Money

EconomyInfo* RewardInfo::GetRewardEconomy() const { return Wallet().GetEconomyInfo(row_->economy_id()); }
// Looks at the id alone. GetRewardEconomy can still return null when the price table lacks that
// id, so check its result as well.
bool RewardInfo::HasRewardEconomy() const { return row_->economy_id() != 0; }

int RewardInfo::Yield(EWealthType wealth) const {
    const EconomyInfo* economy = GetRewardEconomy();
    return economy ? economy->GetProduce(wealth) : 0;
}

int RewardInfo::GetEconomyRewardKValue() const {
    enum { kLeast, kMost };
    const int least = row_->reward_k_param(kLeast), most = row_->reward_k_param(kMost);
    // The two switches of RewardList come before the player's segment, and the minimum wins if
    // both are on. Otherwise the segment works out a value from the two bounds, and a player
    // without a segment gets no adjustment.
    if (RewardList::NeedMinEconomy()) return least;
    if (RewardList::NeedMaxEconomy()) return most;
    const RewardK* segment = UserInfo::SharedUserInfo()->GetCurRewardK();
    return segment ? segment->economy_value(least, most) : 0;
}

int RewardInfo::Adjusted(EWealthType wealth) const {
    const int yield = Yield(wealth);
    // A yield below 1 is returned as it is, so the adjustment can't create money that the row
    // doesn't give. A real yield can't be adjusted away either: 50 coins with an adjustment of -45
    // would be 5 and become 10, and 3 gems with -5 become 1.
    return yield < 1 ? yield : std::max(wealth == kWealthCoin ? 10 : 1, yield + GetEconomyRewardKValue());
}

int RewardInfo::GetRewardCoinByGemValue(int rate) const {
    const int yield = Yield(kWealthCoin);
    if (yield <= 0) return yield;
    // Multiplied in 64 bits, because yield times rate can exceed an int before ToAmount turns it
    // into an amount.
    return Utils::ToAmount(int64_t{yield} * rate);
}

int RewardInfo::GetDynamaicRewardCoin() const {
    const ChapterInfo* reached = PlayerLists::GetChapterList()->GetCurProgressChapter();
    const int rate = reached ? reached->static_chapter()->gem_value() : 0;
    // A rate of 1 leaves the plain yield when no chapter is reached or its rate isn't positive.
    return GetRewardCoinByGemValue(rate > 0 ? rate : 1);
}

// --- Props

int RewardInfo::Position(int index, bool skip_energy) const {
    if (index < 0) return -1;
    for (int at = 0; at < row_->reward_props_size(); ++at) {
        if (skip_energy && FunctionPropTbl::IsEnergyProp(row_->reward_prop_id(at))) continue;
        // `index` counts down over the props that aren't skipped. In a row of energy, A and B,
        // index 1 without energy passes over position 0, drops to 0 at A, and returns position 2
        // for B.
        if (index-- == 0) return at;
    }
    return -1;
}

// Tries index after index until Position finds none, so size and positions follow the same rule
// for skipping energy.
int RewardInfo::GetRewardPropsSize(bool skip_energy) const {
    int size = 0;
    while (Position(size, skip_energy) >= 0) ++size;
    return size;
}

int RewardInfo::GetRewardPropId(int index, bool skip_energy) const {
    // For an index out of range, Position hands -1 to the row; the 0 that callers expect then
    // depends on reward_prop_id accepting it.
    return row_->reward_prop_id(Position(index, skip_energy));
}

// With the same prop twice in a row, the first one is found. The result counts by `skip_energy`,
// so pass the same flag when using it with the other methods.
int RewardInfo::GetRewardPropIndex(int prop, bool skip_energy) const {
    for (int index = 0, size = GetRewardPropsSize(skip_energy); index < size; ++index)
        if (GetRewardPropId(index, skip_energy) == prop) return index;
    return -1;
}

int RewardInfo::GetRewardPropNum(int index, bool skip_energy) const {
    const int at = Position(index, skip_energy);
    return at < 0 ? 0 : FunctionPropInfo::GetNumAsGiven(row_->reward_prop_id(at), row_->reward_prop_num(at));
}

FunctionPropInfo* RewardInfo::GetRewardProp(int index, bool skip_energy) const {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(GetRewardPropId(index, skip_energy));
}

// The position of the first prop that passes `test`, energy included; -1: there is none.
template <class Test>
int RewardInfo::FirstProp(Test test) const {
    // Positions here include energy, so callers must pass false for `skip_energy` with the result,
    // or they would get another prop. Ids that the prop list doesn't know are passed over.
    for (int index = 0; index < row_->reward_props_size(); ++index)
        if (const FunctionPropInfo* prop = GetRewardProp(index, false); prop && test(*prop)) return index;
    return -1;
}

namespace {

bool IsEnergy(const FunctionPropInfo& prop) { return prop.IsEnergyProp(); }
bool IsMain(const FunctionPropInfo& prop) { return !prop.IsEnergyProp(); }

}  // namespace

FunctionPropInfo* RewardInfo::GetRewardEnergyProp() const {
    // If no prop passes, the -1 from FirstProp goes on as an index out of range, and the number in
    // GetRewardEnergyNum becomes 0 the same way.
    return GetRewardProp(FirstProp(IsEnergy), false);
}
int RewardInfo::GetRewardEnergyNum() const { return GetRewardPropNum(FirstProp(IsEnergy), false); }
// The parameter is ignored. A badge counts as a main prop too, since only energy is excluded.
FunctionPropInfo* RewardInfo::GetRewardMainProp(int) const { return GetRewardProp(FirstProp(IsMain), false); }
int RewardInfo::GetRewardMainPropNum(int) const { return GetRewardPropNum(FirstProp(IsMain), false); }
FunctionPropInfo* RewardInfo::GetRewardBadgeProp() const {
    return GetRewardProp(FirstProp([](const FunctionPropInfo& prop) { return prop.IsElementBadge(); }),
                         false);
}
