/*
 * Keeps the player's revenue from ads and from purchases as two running totals, read from one JSON
 * record and written back after each addition.
 */
#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/ZRJSONUtils.h"

REGISTER_BUILT(RevenueStatisticsList)

RevenueStatisticsList::RevenueStatisticsList() : StoredList(RecordId::kRevenueStatistics) {}

void RevenueStatisticsList::Load() {
    const Value stored = ZRJSONUtils::JSONStringToValueMap(Stored());
    ad_revenue_ = stored["ad_revenue"].AsDouble();
    iap_revenue_ = stored["iap_revenue"].AsDouble();
    Logger::Event("RevenueStatisticsList", "Load ad_revenue = %f, iap_revenue = %f", ad_revenue_,
                  iap_revenue_);
}

void RevenueStatisticsList::AddAdRevenue(double revenue) {
    ad_revenue_ += revenue;
    Save();
}

void RevenueStatisticsList::AddIAPRevenue(double price) {
    iap_revenue_ += price;
    Save();
}

// The record holds the totals in single precision.
void RevenueStatisticsList::Save() const {
    // A total of 0.1 is stored as about 0.100000001, while the one in memory keeps its double
    // precision until the next load.
    const auto stored = [](double total) { return double{static_cast<float>(total)}; };
    Store(ZRJSONUtils::ValueMapToJSONString(
        {{"ad_revenue", stored(ad_revenue_)}, {"iap_revenue", stored(iap_revenue_)}}));
}
