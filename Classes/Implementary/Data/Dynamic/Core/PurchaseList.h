// Purchases and transactions.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PurchaseList : public RuntimeList {
public:
    void ReadPurchaseCurrencyCode();
    void SetMissPurchase(const std::string& text, const std::string& product_id, const std::string& extra);
    void CheckLocaleCurrencyCodeInIOS() {}
    void SavePurchaseInfos();
    void SaveRecoverOrderInfos();
    int GetRewardId(int purchase) const;
    bool haveVaildSubPurchase() const;
};
