/*
 * Reads a booster's kind and amounts from its static row, and its icon from the shop item that the
 * row names. The time texts multiply the minutes of one prop by the count and format them in
 * Minutes. While badges aren't shown, GetPropRes and GetNumAsGiven both switch to coins; they
 * share ShowsBadges so that icon and number agree.
 */
#include "Implementary/Data/Dynamic/Core/FunctionPropInfo.h"

#include "Implementary/Data/Dynamic/Core/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/ShopItemList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "engine/base/Log.h"

namespace {

// 0 minutes give an empty text instead of "0" with a unit, which is how props of another kind end
// up without a text.
std::string Minutes(int minutes) {
    constexpr EStringId kUnit = 502;
    return minutes ? std::to_string(minutes) + GameStringTbl::SharedGameStringTbl()->str(kUnit) : "";
}

bool ShowsBadges() { return RuntimeInfo::SharedRuntimeInfo()->CanShowChefRoadBadge(); }

}  // namespace

ShopItemInfo* FunctionPropInfo::GetShopItemInfo() const {
    return UserInfo::GetShopItemList()->shopitem_info(row_->shop_item_id());
}

bool FunctionPropInfo::CheckActive() const {
    NOT_BUILT("boosters");
    return false;
}

bool FunctionPropInfo::IsEnergyProp() const { return row_->is_energy_type(); }
bool FunctionPropInfo::IsAttachKeepProp() const { return row_->is_attach_keep_type(); }
bool FunctionPropInfo::IsElementBadge() const { return row_->is_element_badge_type(); }

// buy_num is read as minutes only for this kind: 3 props with a buy_num of 30 make 90 minutes in
// GetEnergyTimeStr.
int FunctionPropInfo::GetEnergyMinutes() const { return IsEnergyProp() ? row_->buy_num() : 0; }
int FunctionPropInfo::GetAttachKeepMinutes() const { return IsAttachKeepProp() ? row_->buy_num() : 0; }
std::string FunctionPropInfo::GetEnergyTimeStr(int count) const {
    return Minutes(count * GetEnergyMinutes());
}
std::string FunctionPropInfo::GetAttachKeepTimeStr(int count) const {
    return Minutes(count * GetAttachKeepMinutes());
}

const StaticRes* FunctionPropInfo::GetPropRes() const {
    if (IsElementBadge() && !ShowsBadges()) {
        const MapInfo* city = UserInfo::GetMapList()->GetLastMap();
        return city ? city->GetMapIcon() : nullptr;  // its coins
    }
    // The shop item may be missing, and then there is no icon.
    const ShopItemInfo* item = GetShopItemInfo();
    return item ? item->GetIconStaticRes() : nullptr;
}

int FunctionPropInfo::GetNumAsGiven(int prop_id, int count) {
    constexpr EConstantID kCoins = 82;  // for a badge
    if (!FunctionPropTbl::IsBadgeProp(prop_id) || ShowsBadges()) return count;
    // The cast comes before the multiplication: at 2.5 coins, 4 badges give 4 * 2 = 8.
    return count * static_cast<int>(ConstantTbl::SharedConstantTbl()->constant_value_float(kCoins));
}

void FunctionPropInfo::Unlock() { NOT_BUILT("boosters"); }
