#include "Implementary/Data/Dynamic/User/MonthCards.h"

#include <algorithm>

#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace {

constexpr int kCardDays = 30;
const char kUnknownTime[] = "1620809567";  // stands for the unknown time of a restored purchase

bool IsActive(const std::string& pay_date) { return !pay_date.empty() && DaysSince(pay_date) <= kCardDays; }
bool CanTake(const std::string& pay_date, const std::string& gift_date) {
    return IsActive(pay_date) && (gift_date.empty() || DaysSince(gift_date) > 0);
}

// A time that a date text can't hold (milliseconds, say) counts as now.
std::string DateOf(const std::string& time_text) {
    const std::string now = Utils::getSystemTimeFormatForDay(0);
    if (time_text.empty() || time_text == kUnknownTime) return now;
    constexpr int64_t kYear9999 = 253370764800;  // the year's first second
    const int64_t seconds = Utils::ToLong(time_text);
    const std::tm time = Clock::Get().Local(std::clamp<int64_t>(seconds, 0, kYear9999));
    const bool fits = seconds >= 0 && seconds <= kYear9999 && time.tm_year >= 70;
    return fits ? Utils::getSystemTimeFormatForDay(&time, 0) : now;
}

}  // namespace

void MonthCards::Fields(RecordFields& fields) {
    fields.Text(gold_month_card_pay_date_).Text(gold_month_card_gift_date_);
    fields.Text(silver_month_card_pay_date_).Text(silver_month_card_gift_date_);
}
void MonthCards::ReadMonthCardInfo() {
    ReadFields(RecordId::kMonthCard, [this](RecordFields& fields) { Fields(fields); });
    for (std::string* gift_date : {&gold_month_card_gift_date_, &silver_month_card_gift_date_}) {
        if (!IsFarAhead(*gift_date)) continue;
        *gift_date = Utils::getSystemTimeFormatForDay(0);
        SaveMonthCardInfo();
    }
}
void MonthCards::SaveMonthCardInfo() {
    StoreFields(
        RecordId::kMonthCard, [this](RecordFields& fields) { Fields(fields); }, true);
}

void MonthCards::UpdateMonthPayInfo(int type, const std::string& time_text) {
    const std::string date = DateOf(time_text);
    if (!Utils::compareTwoSystemTime(date, PayDate(type))) return;
    if (type == EMonthCardType_Gold) gold_month_card_pay_date_ = date;
    if (type == EMonthCardType_Silver) silver_month_card_pay_date_ = date;
}
void MonthCards::AddMonthCard(int type) {
    constexpr int kSecs = kCardDays * 24 * 3600;
    std::string& date = type == EMonthCardType_Gold ? gold_month_card_pay_date_ : silver_month_card_pay_date_;
    date = IsActive(date) ? Utils::getSystemTimeFormatForDayAddSec(date, kSecs) : DateOf("");
}
void MonthCards::UpdateGetMonthCardGiftInfo(int type) {
    if (type == EMonthCardType_Gold) gold_month_card_gift_date_ = Utils::getSystemTimeFormatForDay(0);
    if (type == EMonthCardType_Silver) silver_month_card_gift_date_ = Utils::getSystemTimeFormatForDay(0);
}

bool MonthCards::IsGoldMonthCardPurchased() const { return IsActive(gold_month_card_pay_date_); }
bool MonthCards::IsSilverMonthCardPurchased() const { return IsActive(silver_month_card_pay_date_); }
bool MonthCards::CanGetGoldMonthCardGift() const {
    return CanTake(gold_month_card_pay_date_, gold_month_card_gift_date_);
}
bool MonthCards::CanGetSilverMonthCardGift() const {
    return CanTake(silver_month_card_pay_date_, silver_month_card_gift_date_);
}
std::string MonthCards::PayDate(int type) const {
    return type == EMonthCardType_Gold     ? gold_month_card_pay_date_
           : type == EMonthCardType_Silver ? silver_month_card_pay_date_
                                           : "";
}
int MonthCards::GetMonthCardDaysReamain(int type) const {
    const std::string date = PayDate(type);
    return IsActive(date) ? kCardDays - DaysSince(date) : 0;
}
int MonthCards::CardsLeft(int type) const {
    return IsActive(PayDate(type)) ? std::max((GetMonthCardDaysReamain(type) + kCardDays - 1) / kCardDays, 1)
                                   : 0;
}
