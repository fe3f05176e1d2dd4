#include "Implementary/Data/Dynamic/User/MonthCards.h"

#include "engine/base/Log.h"

void MonthCards::ReadMonthCardInfo() { NOT_BUILT("MonthCards"); }

void MonthCards::SaveMonthCardInfo() { NOT_BUILT("MonthCards"); }

void MonthCards::UpdateMonthPayInfo(int type, const std::string& time_text) { NOT_BUILT("MonthCards"); }

void MonthCards::UpdateGetMonthCardGiftInfo(int type) { NOT_BUILT("MonthCards"); }

bool MonthCards::IsGoldMonthCardPurchased() const {
    NOT_BUILT("MonthCards");
    return false;
}

bool MonthCards::IsSilverMonthCardPurchased() const {
    NOT_BUILT("MonthCards");
    return false;
}

bool MonthCards::CanGetGoldMonthCardGift() const {
    NOT_BUILT("MonthCards");
    return false;
}

bool MonthCards::CanGetSilverMonthCardGift() const {
    NOT_BUILT("MonthCards");
    return false;
}

int MonthCards::GetMonthCardDaysReamain(int type) const {
    NOT_BUILT("MonthCards");
    return {};
}

void MonthCards::Fields(RecordFields& fields) { NOT_BUILT("MonthCards"); }
