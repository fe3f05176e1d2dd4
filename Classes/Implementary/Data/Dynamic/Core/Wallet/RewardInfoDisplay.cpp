// How a reward looks: amounts, texts and icons.
#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"

namespace {

const StaticRes* Res(int id) { return StaticResTbl::SharedStaticResTbl()->static_res(id); }

// Null at each step that is missing: no prop, or a prop without a shop item.
const StaticRes* ShopIcon(const FunctionPropInfo* prop) {
    const ShopItemInfo* item = prop ? prop->GetShopItemInfo() : nullptr;
    return item ? item->GetIconStaticRes() : nullptr;
}

}  // namespace

// --- Amounts

int RewardInfo::GetRewardItemSize() const {
    // Each comparison adds 1 or 0, so coins and gems count once each whatever their amount. Every
    // prop entry of the row counts, energy included: coins and two props make 3.
    return (GetRewardCoin() > 0) + (GetRewardGem() > 0) + static_cast<int>(row_->reward_prop_nums().size());
}

// Coins come before gems and gems before the first prop, the order that GetRewardItemIcon follows;
// change both together, or a number will stand beside the wrong icon.
int RewardInfo::GetRewardItemNum() const {
    if (const int coins = GetRewardCoin(); coins > 0) return coins;
    if (const int gems = GetRewardGem(); gems > 0) return gems;
    // A first prop that the prop list doesn't know counts as 0, even if the row gives a number for
    // it.
    return GetRewardProp(0, false) ? GetRewardPropNum(0, false) : 0;
}
std::string RewardInfo::GetRewardItemNumStr() const { return "x" + std::to_string(GetRewardItemNum()); }

int RewardInfo::getRewordNums(int index) const {
    // Checked before the money, so a head that also brings coins still shows 1.
    if (row_->is_Reward_Type_Head()) return 1;
    if (const int coins = GetRewardCoin(); coins > 0) return coins;
    if (const int gems = GetRewardGem(); gems > 0) return gems;
    return GetRewardPropNum(index, false);
}

std::string RewardInfo::GetRewardPropNumStr(int index, bool skip_energy) const {
    const FunctionPropInfo* prop = GetRewardProp(index, skip_energy);
    return prop ? prop->AmountStr(GetRewardPropNum(index, skip_energy)) : std::string();
}

std::string RewardInfo::GetRewardEnergyTimeStr() const {
    const FunctionPropInfo* energy = GetRewardEnergyProp();
    return energy ? energy->GetEnergyTimeStr(GetRewardEnergyNum()) : std::string();
}

// --- Icons

// Coins of any city have the last open city's icon.
const StaticRes* RewardInfo::GetCoinIcon() {
    const MapInfo* city = PlayerLists::GetMapList()->GetLastMap();
    // Null as long as no city is open, and GetCoinRes then has no icon either, even for a reward
    // with coins.
    return city ? city->GetMapIcon() : nullptr;
}
const StaticRes* RewardInfo::GetGemIcon() { return Res(PictureId::kGem); }
// The table's plain yield is enough here: the adjustment keeps a positive yield positive and
// leaves the others unchanged, so the icon agrees with GetRewardCoin. The same holds for gems.
const StaticRes* RewardInfo::GetCoinRes() const { return Yield(kWealthCoin) > 0 ? GetCoinIcon() : nullptr; }
const StaticRes* RewardInfo::GetGemRes() const {
    return Yield(kWealthGem) > 0 ? Res(PictureId::kGemItem) : nullptr;
}

const StaticRes* RewardInfo::GetRewardItemIcon(int index) const {
    if (const StaticRes* coins = GetCoinRes()) return coins;
    if (const StaticRes* gems = GetGemRes()) return gems;
    // -1 stands for the first prop. `index` matters only for rewards without a coin or gem icon.
    return ShopIcon(GetRewardProp(index == -1 ? 0 : index, false));
}

std::vector<const StaticRes*> RewardInfo::GetAllRewardItemIcon() const {
    // Missing icons go in as null and are erased together at the end. The list can therefore be
    // shorter than the reward, and a place in it is not a prop's position.
    std::vector<const StaticRes*> icons{GetCoinRes(), GetGemRes()};
    for (int id : row_->reward_prop_ids())
        icons.push_back(ShopIcon(PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id)));
    std::erase(icons, nullptr);
    return icons;
}

const StaticRes* RewardInfo::GetHeadRes() const {
    // The row's object_id is looked up as a head only for this type of reward, so the type has to
    // be checked first.
    if (!row_->is_Reward_Type_Head()) return nullptr;
    const StaticHead* head = StaticHeadTbl::SharedStaticHeadTbl()->static_head(row_->object_id());
    return head ? Res(head->icon_id()) : nullptr;
}

const StaticRes* RewardInfo::GetPropRes(int index) const {
    const FunctionPropInfo* prop = GetRewardProp(index, false);
    // This is the prop's own picture, whereas GetRewardItemIcon takes the icon of its shop item.
    return prop ? prop->GetPropRes() : nullptr;
}
