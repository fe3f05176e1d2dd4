/*
 * Keeps whether a head is owned and new, and works out from its static row how it can be obtained.
 * Both setters skip values that are already set and otherwise save the whole list of heads.
 * Questions about release and events go through Way, which bundles three columns of the row.
 */
#include "Implementary/Data/Dynamic/Core/Player/HeadInfo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Shared/Tools/RecordFields.h"

namespace {

void SaveHeads() { Heads().SaveHeadInfo(); }

}  // namespace

// A head without a shop item is owned from the start.
HeadInfo::HeadInfo(const StaticHead* row) : row_(row), is_owned_(row->shop_item_id() == 0) {}

void HeadInfo::Fields(RecordFields& fields) {
    // A copy, so that reading a row can't change the head's id, which comes from the static row.
    // On writing, it puts the id in front of the flags.
    int stored_id = id();
    fields.Int(stored_id).Flag(is_owned_).Flag(is_new_);
    is_owned_ |= row_->shop_item_id() == 0;  // an update may give a head to everybody
}

int HeadInfo::id() const { return row_->id(); }
int HeadInfo::GetHeadIconId() const { return row_->icon_id(); }
const StaticRes* HeadInfo::GetIconRes() const { return FindRes(row_->icon_id()); }
bool HeadInfo::IsSpineHead() const { return row_->IsSpineHead(); }
bool HeadInfo::IsShowSpringFestivalHead() { return User().IsCnAreaUser(); }

void HeadInfo::PurchaseHead(int source) {
    constexpr int kHead = 2;
    if (is_owned_) return;
    is_owned_ = true;
    // Saved before the report, so ownership is already stored when the reward is collected.
    SaveHeads();
    if (source >= 0) EconomyList::CollectSpecialRewardFeature(kHead, id(), 1, source, 1);
}

ShopItemInfo* HeadInfo::GetShopItemInfo() const { return ShopItems().shopitem_info(row_->shop_item_id()); }

void HeadInfo::SetHeadRedMark(bool is_new) {
    if (is_new_ == is_new) return;
    is_new_ = is_new;
    SaveHeads();
}

// Made afresh on each call, so there is no copy to keep in step with the row.
ObtainWay HeadInfo::Way() const { return {row_->open_data(), row_->obtain_type(), row_->obtain_way()}; }

bool HeadInfo::IsInObtainWayOpening() const {
    const ActivityInfo* event = Way().EventInWindow();
    return event && event->IsOpen();
}

// The order matters: an unreleased head isn't past yet, while a released one without an event id
// is. With an id, both the opening date and the event's level limit have to rule it out, and an
// event that isn't found gives false.
bool HeadInfo::IsExceedObtainWay() const {
    if (!IsShowHead()) return false;
    if (!IsHeadHasObtainWay()) return true;
    const ActivityInfo* event = Way().Event();
    return event && event->IsExceedActivityOpenData(row_->open_data().c_str()) &&
           !event->CheckProgressLevelLimit();
}

bool HeadInfo::IsRankRewardHead() const {
    const ActivityInfo* event = Way().Event();
    return event && event->IsSingleRankActivity();
}
