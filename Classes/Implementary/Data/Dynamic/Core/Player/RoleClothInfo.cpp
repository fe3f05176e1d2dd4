/*
 * Keeps the player's state for one piece of clothing: ownership, the mark for new clothes, chips
 * and the remaining priority turns. The static row supplies what doesn't change, such as the role,
 * the skin and the way to get it. Fields passes the state to and from the stored row, while the
 * methods that change it call SaveClothes, which stores the whole list again.
 */
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Shared/Tools/RecordFields.h"

namespace {

void SaveClothes() { Clothes().SaveRoleClothInfo(); }

}  // namespace

// IsDefault reads row_, so row_ has to stay declared before the flags in the class.
RoleClothInfo::RoleClothInfo(const StaticCloth* row)
    : row_(row), is_owned_(IsDefault()), is_new_(!IsDefault()) {}

void RoleClothInfo::Fields(RecordFields& fields) {
    // The role is written along with the state, but on reading it lands in this local and is
    // dropped: the static row decides whose clothes these are.
    int role = row_->role_id();
    fields.Int(role).Flag(is_owned_).Flag(is_new_).Int(chips_).Int(new_priority_);
    // Puts the default clothes back into the player's hands, even if the stored flag says
    // otherwise.
    SetOwned(is_owned_);
}

const std::string& RoleClothInfo::skin_name() const { return row_->skin_name(); }
const StaticRes* RoleClothInfo::GetIconRes() const { return FindRes(row_->icon_id()); }
RoleInfo* RoleClothInfo::GetRoleInfo() const { return PlayerLists::GetRoleList()->role(row_->role_id()); }

int RoleClothInfo::GetClothIndexInRole() const {
    const RoleInfo* role = GetRoleInfo();
    // GetClothIndex gives -1 for clothes that aren't in the role's list; here that becomes place
    // 0.
    return role ? std::max(role->GetClothIndex(this), 0) : 0;
}

// --- Getting it

void RoleClothInfo::PurchaseCloth(int source) {
    constexpr int kClothes = 1, kTimesFirst = 3;
    // Clothes that are already owned get no new priority turns and no second report.
    if (is_owned_) return;
    is_owned_ = true;
    new_priority_ = kTimesFirst;
    SaveClothes();
    if (source >= 0) EconomyList::CollectSpecialRewardFeature(kClothes, row_->id(), 1, source, 1);
}

ShopItemInfo* RoleClothInfo::GetShopItemInfo() const {
    return ShopItems().shopitem_info(row_->shop_item_id());
}

void RoleClothInfo::AddClothChips(int chips) {
    chips_ += chips;
    SaveClothes();
}

ObtainWay RoleClothInfo::Way() const { return {row_->open_data(), row_->obtain_type(), row_->obtain_way()}; }

bool RoleClothInfo::IsObtainWayOpening() const {
    const ActivityInfo* event = Way().EventInWindow();
    return event && event->IsRunning();
}

// --- While it is new

void RoleClothInfo::SetClothRedMark(bool is_new) {
    if (is_new_ == is_new) return;
    is_new_ = is_new;
    SaveClothes();
}

bool RoleClothInfo::UseNewClothPriorityNum() {
    // After a purchase sets the counter to 3, this answers true three times and then false,
    // without saving again.
    if (new_priority_ <= 0) return false;
    --new_priority_;
    SaveClothes();
    return true;
}
