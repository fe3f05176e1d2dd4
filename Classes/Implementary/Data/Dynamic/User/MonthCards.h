// The gold and the silver month card: 30 days from their purchase, with a gift on each.
#pragma once

#include <string>

class RecordFields;

class MonthCards {
public:
    enum EMonthCardType { EMonthCardType_Gold = 1, EMonthCardType_Silver = 2 };
    static constexpr int kSilverPurchase = 59, kGoldPurchase = 60;

    void Fields(RecordFields& fields);  // of the record
    void ReadMonthCardInfo();
    void SaveMonthCardInfo();
    // These three don't save. The time is in seconds since 1970; empty: now. A card that lasts longer stays.
    void UpdateMonthPayInfo(int type, const std::string& time_text);
    void UpdateGetMonthCardGiftInfo(int type);
    void AddMonthCard(int type);  // from today, or after the one that lasts

    bool HoldsMonthCard() const { return IsGoldMonthCardPurchased() || IsSilverMonthCardPurchased(); }
    bool IsGoldMonthCardPurchased() const;
    bool IsSilverMonthCardPurchased() const;
    bool CanGetGoldMonthCardGift() const;
    bool CanGetSilverMonthCardGift() const;
    int GetMonthCardDaysReamain(int type) const;
    int CardsLeft(int type) const;  // with the one that has begun

    // Dates, see UtilsTime.h; empty when there was none.
    std::string gold_month_card_pay_date_, gold_month_card_gift_date_;
    std::string silver_month_card_pay_date_, silver_month_card_gift_date_;

private:
    std::string PayDate(int type) const;
};
