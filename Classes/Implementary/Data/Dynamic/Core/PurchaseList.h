// Purchases and transactions.
#pragma once

#include <cstdint>
#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// The one place to ask about the player's payments, subscriptions and VIP state. The questions are
// const and answer with plain values, so callers hold no pointers into the list.
class PurchaseList : public RuntimeList {
public:
    void ReadPurchaseCurrencyCode();
    void SetMissPurchase(const std::string& text, const std::string& product_id, const std::string& extra);
    // Empty on purpose of its callers: it can be called on every platform, and leaves
    // `currency_code_` as it is.
    void CheckLocaleCurrencyCodeInIOS() {}
    void SavePurchaseInfos();
    void SaveRecoverOrderInfos();
    int GetRewardId(int purchase) const;
    bool haveVaildSubPurchase() const;
    bool IsNeverPurchase() const;
    int64_t EarliestPurchaseTime() const;
    float TotalPurchaseSum() const;
    float GetLastNPurchaseRecordPriceAvgSum() const;
    bool IsYearVip() const;
    bool IsMonthVip() const;
    bool IsWeekVip() const;

    std::string currency_code_;  // of the player's store; empty until it is known
    int GetVipTypeFeatureParamValueIndex() const;
};
