/*
 * Restores, renews and stores the state of the subscribers' gift. The record holds the date, the
 * received flag and the changes left, in that order. A missing date or one at least a day old
 * starts a new gift with all changes; otherwise the stored values are taken over. Taking the gift
 * moves the date to today and saves.
 */
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"

REGISTER_BUILT(VipDaySignInfo)

VipDaySignInfo::VipDaySignInfo() : StoredList(RecordId::kVipDaySign) {}

void VipDaySignInfo::Forget() {
    gift_.Reset();
    changes_left_ = 0;
    collect_date_.clear();
}

void VipDaySignInfo::ReadDaySubInfo() {
    if (!is_loaded()) return;
    RecordFields fields(Stored());
    collect_date_ = fields.NextText();
    if (collect_date_.empty() || DaysSince(collect_date_) >= 1) return Reset();
    fields.Flag(gift_.is_received).Int(changes_left_);
    // The flag and the count are read before this, because saving the corrected date writes them
    // back too.
    if (IsFarAhead(collect_date_)) {
        collect_date_ = Utils::getSystemYearDayForWeek();
        SaveDaySubInfo();
    }
    UpdateDaySubInfo();
}

void VipDaySignInfo::SaveDaySubInfo() {
    // Until a first gift is taken there is no date, and nothing is stored.
    if (collect_date_.empty()) return;
    Store(RecordFields().Text(collect_date_).Flag(gift_.is_received).Int(changes_left_).Finish());
}

void VipDaySignInfo::Reset() {
    gift_.is_received = false;
    UpdateDaySubInfo();
}

void VipDaySignInfo::UpdateDaySubInfo() {
    gift_.is_active = !gift_.is_received;
    // A waiting gift refills the changes; a received one leaves the count alone.
    if (gift_.is_active) changes_left_ = ConstantValue(ConstantId::kSubscriberChanges);
}

bool VipDaySignInfo::GetCurSubActive() const { return gift_.is_active && Purchases().haveVaildSubPurchase(); }

const DaySignInfo* VipDaySignInfo::GetDaySubGift() {
    if (!is_loaded()) return nullptr;
    gift_.GetGift();
    collect_date_ = Utils::getSystemYearDayForWeek();
    SaveDaySubInfo();
    return &gift_;
}

void VipDaySignInfo::UpdateVipChangeDayWorkCount() {
    changes_left_ = std::max(changes_left_ - 1, 0);
    SaveDaySubInfo();
}
