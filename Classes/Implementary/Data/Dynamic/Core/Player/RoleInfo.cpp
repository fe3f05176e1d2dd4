/*
 * Keeps the player's state for one guest: ownership, chips, presence on the stage and the clothes
 * it wears. Clothes are named by their place in the static row's list; GetClothInfo turns a place
 * into an id and fetches the object from RoleClothList, which owns it. Methods that change the
 * guest's own fields call SaveRoles, and RoleList then writes all guests as one record. Marks on
 * clothes are saved by the clothes themselves.
 */
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace {

void SaveRoles() { PlayerLists::GetRoleList()->SaveRoleInfo(); }

// Only owned clothes count: the wardrobe, which clears the marks, lists others only while they can be had.
bool IsNew(const RoleClothInfo* cloth) {
    // The null check matters, because IsHasNewCloth passes on whatever the list finds for an id.
    return cloth && cloth->is_status_purchase() && cloth->IsShowCloth() && cloth->is_new();
}

}  // namespace

// A guest without a shop item can't be bought, so it belongs to the player from the start.
RoleInfo::RoleInfo(const StaticRole* row) : row_(row), is_owned_(row->shop_item_id() <= 0) {}

void RoleInfo::Fields(RecordFields& fields) {
    // RoleList uses this one chain for reading and for writing, so its order is the layout of the
    // stored row. Moving a field would make existing records load into the wrong members.
    fields.Int(worn_cloth_)
        .Flag(is_owned_)
        .Int(chips_)
        .Flag(is_on_stage_)
        .Int(new_priority_)
        .Long(purchase_time_);
    is_owned_ |= row_->shop_item_id() <= 0;  // an update may give a guest to everybody
}

// --- Getting it

void RoleInfo::PurchaseRole(int source) {
    constexpr int kRole = 0, kTimesFirst = 3;
    // A repeated purchase keeps the first purchase time, grants no new priority turns and isn't
    // reported.
    if (is_owned_) return;
    is_owned_ = true;
    purchase_time_ = Clock::Get().Seconds();
    new_priority_ = kTimesFirst;
    SaveRoles();
    if (source >= 0) EconomyList::CollectSpecialRewardFeature(kRole, row_->id(), 1, source, 1);
}

ShopItemInfo* RoleInfo::GetShopItemInfo() const {
    return row_->shop_item_id() <= 0 ? nullptr : ShopItems().shopitem_info(row_->shop_item_id());
}

void RoleInfo::AddRoleChips(int num) {
    chips_ += num;
    SaveRoles();
}
void RoleInfo::ResetRoleChips() {
    chips_ = 0;
    SaveRoles();
}

bool RoleInfo::IsActivityObtainWay() const { return row_->obtain_type() == 1; }

bool RoleInfo::IsObtainWayOpening() const {
    // While the guest can't be dressed up yet, its events don't count, even if one is running.
    if (!IsOpenDressUp()) return false;
    const std::vector<int>& events = row_->obtain_way();
    // The row may list several events. Each id gets a temporary ObtainWay with the row's date and
    // type, and one running event is enough.
    return std::any_of(events.begin(), events.end(), [this](int id) {
        const ActivityInfo* event = ObtainWay{row_->open_data(), row_->obtain_type(), id}.EventInWindow();
        return event && event->IsRunning();
    });
}

// --- Coming to the restaurant

void RoleInfo::setComeStage(bool on_stage) {
    is_on_stage_ = on_stage;
    SaveRoles();
}

bool RoleInfo::UseNewRolePriorityNum() {
    if (new_priority_ <= 0) return false;
    --new_priority_;
    SaveRoles();
    return true;
}

bool RoleInfo::IsNeedMirror(bool left) const {
    return left ? row_->is_orientation_left() : row_->is_orientation_right();
}

// --- Clothes

bool RoleInfo::IsOpenDressUp() const {
    return row_->is_open_dress_up() && Utils::IsExceedData(row_->open_data().c_str());
}

void RoleInfo::SetCurRoleId(int place) {
    // The place isn't checked here. With one that has no clothes, GetCurClothInfo returns null and
    // ani_id uses the guest's own animations.
    worn_cloth_ = place;
    SaveRoles();
}

RoleClothInfo* RoleInfo::GetClothInfo(int place) const {
    // An id of 0 stands for no clothes, so it never reaches the list.
    const int id = EntryOr0(row_->cloth_ids(), place);
    return id == 0 ? nullptr : Clothes().role_cloth_infos(id);
}

int RoleInfo::GetClothIndex(const RoleClothInfo* cloth) const {
    const std::vector<int>& ids = row_->cloth_ids();
    // The reverse of GetClothInfo: with the ids 101, 102 and 105, the clothes 102 are at place 1.
    // `cloth` must not be null.
    const auto at = std::find(ids.begin(), ids.end(), cloth->static_cloth()->id());
    return at == ids.end() ? -1 : static_cast<int>(at - ids.begin());
}

bool RoleInfo::IsHasNewCloth(bool) const {
    const std::vector<int>& ids = row_->cloth_ids();
    return std::any_of(ids.begin(), ids.end(), [](int id) { return IsNew(Clothes().role_cloth_infos(id)); });
}

void RoleInfo::SetClothMark(int place) {
    // Saves only if the mark was still set, since SetClothRedMark ignores a value that doesn't
    // change.
    if (RoleClothInfo* cloth = GetClothInfo(place)) cloth->SetClothRedMark(false);
}

int RoleInfo::ani_id(int kind, int place) const {
    const RoleClothInfo* cloth = GetClothInfo(place);
    // Clothes may replace single animations. With the clothes' ids 0, 0 and 310, kind 2 gives 310,
    // while kind 0 falls back to the guest's own row.
    const int of_cloth = cloth ? EntryOr0(cloth->static_cloth()->cloth_ani_ids(), kind) : 0;
    return of_cloth > 0 ? of_cloth : row_->ani_id(kind);
}

const StaticRes* RoleInfo::GetHeadIconRes() const {
    return StaticResTbl::SharedStaticResTbl()->static_res(row_->head_icon_id());
}
