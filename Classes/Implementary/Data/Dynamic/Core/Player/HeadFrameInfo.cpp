/*
 * Keeps a frame's ownership and red mark, and judges from its static row whether it's released and
 * whether an event can still give it. Changes go through the setters, which have the whole frame
 * list saved. The questions about events share GivingEvent, which looks the event up anew on each
 * call.
 */
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"

#include <utility>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

void SaveFrames() { HeadFrames().SaveHeadFrameInfo(); }

}  // namespace

const StaticRes* HeadFrameInfo::GetIconRes() const { return FindRes(row_->icon_id()); }

void HeadFrameInfo::Fields(RecordFields& fields) {
    fields.Flag(is_owned_).Flag(has_red_mark_);
    is_owned_ |= row_->shop_item_id() == 0;  // an update may give a frame to everybody
}

void HeadFrameInfo::PurchaseHeadFrame(int source) {
    constexpr int kFrame = 3;
    // Exchange returns the old value, so a frame that is already owned is neither saved nor
    // reported again.
    if (std::exchange(is_owned_, true)) return;
    SaveFrames();
    // A source of 0 is still reported; only negative ones are left out.
    if (source >= 0) EconomyList::CollectSpecialRewardFeature(kFrame, row_->id(), 1, source, 1);
}

ShopItemInfo* HeadFrameInfo::GetShopItemInfo() const {
    return row_->shop_item_id() > 0 ? ShopItems().shopitem_info(row_->shop_item_id()) : nullptr;
}

void HeadFrameInfo::SetHeadFrameRedMark(bool on) {
    // Setting the mark to the value it already has writes nothing.
    if (std::exchange(has_red_mark_, on) != on) SaveFrames();
}

bool HeadFrameInfo::IsShowHeadFrame() const {
    return row_->is_open() && Utils::IsExceedData(row_->open_data().c_str());
}

// obtain_way is taken as an event id only if the obtain type says so. The result is null for an
// unreleased frame, one without a way, one got by other means, or an event that Events doesn't
// find.
ActivityInfo* HeadFrameInfo::GivingEvent() const {
    if (!IsShowHeadFrame() || !IsHeadFrameHasObtainWay() || !IsActivityObtainWay()) return nullptr;
    return Events().activity(row_->obtain_way());
}

bool HeadFrameInfo::IsInObtainWayOpening() const {
    const ActivityInfo* event = GivingEvent();
    // The event must be running, and its duration, counted from the frame's own opening date, must
    // not have passed.
    return event && event->IsRunning() &&
           Utils::IsExceedData(row_->open_data().c_str(), event->GetDuration()) == 0;
}

bool HeadFrameInfo::IsExceedObtainWay() const {
    // A released frame with no way at all counts as past. One whose event isn't found does not,
    // since the last test needs an event.
    if (IsShowHeadFrame() && !IsHeadFrameHasObtainWay()) return true;
    const ActivityInfo* event = GivingEvent();
    return event && event->IsExceedActivityOpenData(row_->open_data().c_str()) &&
           !event->CheckProgressLevelLimit();
}
