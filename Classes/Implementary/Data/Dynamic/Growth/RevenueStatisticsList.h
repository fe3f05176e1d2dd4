// The revenue from this player so far, in dollars.
#pragma once

#include "Implementary/Data/Dynamic/Core/StoredList.h"

class RevenueStatisticsList : public StoredList {
public:
    RevenueStatisticsList();

    double ad_revenue() const { return ad_revenue_; }
    double iap_revenue() const { return iap_revenue_; }
    void AddAdRevenue(double revenue);
    void AddIAPRevenue(double price);

private:
    void Load() override;
    // Clears only the totals in memory; the record stays as it is.
    void Forget() override { ad_revenue_ = iap_revenue_ = 0; }
    // Writes both totals together, so an addition made before Load would replace the stored ones.
    void Save() const;

    double ad_revenue_ = 0, iap_revenue_ = 0;
};
