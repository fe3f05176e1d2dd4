// The gold and the silver month card: 30 days from their purchase, with a gift each day.
#pragma once

#include <string>

class RecordFields;

class MonthCards {
public:
    enum EMonthCardType { EMonthCardType_Gold = 1, EMonthCardType_Silver = 2 };
    static constexpr int kSilverPurchase = 59, kGoldPurchase = 60;

    void Fields(RecordFields& fields);  // reads or writes the record
    void ReadMonthCardInfo();
    void SaveMonthCardInfo();
    // The next three functions don't save. `time_text`: when the card was bought, in seconds since 1970;
    // empty: now. A purchase earlier than the stored one changes nothing.
    void UpdateMonthPayInfo(int type, const std::string& time_text);
    void UpdateGetMonthCardGiftInfo(int type);
    void AddMonthCard(int type);  // begins today, or when the current card ends

    bool HoldsMonthCard() const { return IsGoldMonthCardPurchased() || IsSilverMonthCardPurchased(); }
    bool IsGoldMonthCardPurchased() const;
    bool IsSilverMonthCardPurchased() const;
    bool CanGetGoldMonthCardGift() const;
    bool CanGetSilverMonthCardGift() const;
    int GetMonthCardDaysReamain(int type) const;
    int CardsLeft(int type) const;  // including the current card

    // Dates, see UtilsTime.h; empty: never.
    std::string gold_month_card_pay_date_, gold_month_card_gift_date_;
    std::string silver_month_card_pay_date_, silver_month_card_gift_date_;

private:
    std::string PayDate(int type) const;
};
