/*
 * Turns ad and purchase events into running totals and passes these on to the milestones and to
 * analytics. Init has to run first: it restores the partial sums and registers CalcAdRevenue and
 * CalcIAPRevenue as handlers. Both raise the total before they call milestones_, which compares
 * whole totals and not single amounts. The totals grow on every channel, while reports go out only
 * where IsReported is true.
 */
#include "Services/RevenueStatisticsController.h"

#include <cmath>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/QORAnalytics.h"
#include "Services/ADAnalyticsHelper.h"

namespace {

// Each sum is sent when it reaches `step`, and then starts again from 0.
const struct {
    // `key` names the sum inside the saved record, so renaming it makes that sum start again from
    // 0.
    const char *key, *event;
    double step;
} kSums[] = {{"revenue", "Total_Ads_Revenue_001", 0.01}, {"revenue002", "Total_Ads_Revenue_002", 0.02}};

bool IsReported() { return Channel().IsGooglePlayChannel() || ChannelInterface::IsIosChannel(); }

// The amount goes out as a whole number of millionths, so 0.25 becomes 250000. It isn't converted:
// the last parameter only tells whether the currency is the dollar.
void ReportAd(const Value& ad, double revenue) {
    const std::string currency = ad["currencyCode"].AsText();
    Growth().Report(
        FeatureId::kAdRevenue,
        {{ParamId::kAdNetwork,
          ADAnalyticsHelper::AdPlatformToGrowthParamValueIndexAdPlatform(ad["adPlatform"].AsText())},
         {ParamId::kAdFormat, ADAnalyticsHelper::AdTypeToGrowthParamValueIndexAdType(ad["adType"].AsText())},
         {ParamId::kAdRevenue, Value(revenue * 1e6).AsInt()},
         {ParamId::kAdRevenueInDollars, currency == "$" || currency == "USD" || currency == "usd"}});
}

}  // namespace

RevenueStatisticsController* RevenueStatisticsController::SharedInstance() {
    return Singleton<RevenueStatisticsController>::Get();
}
void RevenueStatisticsController::Purge() { Singleton<RevenueStatisticsController>::Purge(); }

void RevenueStatisticsController::Init() {
    sums_ = ZRJSONUtils::JSONStringToValueMap(Records().GetStringRecord(RecordId::kRevenueSums));
    // A second Init reloads the sums but stops here, as a second set of handlers would count each
    // ad twice.
    if (!events_.IsEmpty()) return;
    for (const char* shown : {"OSTREL_AD_SHOWED", "ADMOB_AD_SHOWED"})
        events_.OnText(shown, [this](const std::string& json) { CalcAdRevenue(json); });
    events_.On<int>("PURCHASE_SUCCESS", [this](int purchase) { CalcIAPRevenue(purchase); });
}

void RevenueStatisticsController::CalcAdRevenue(const std::string& json) {
    const auto document = ZRJSONUtils::CreateDocumentForObjectWithString(json);
    if (!document) return;
    const Value ad = ZRJSONUtils::RapidDocumentToValueMap(*document);
    // An infinite or NaN amount counts as 0, because once added it would spoil the total for good.
    const double revenue = std::isfinite(ad["revenue"].AsDouble()) ? ad["revenue"].AsDouble() : 0;
    if (revenue > 0) RevenueTotals().AddAdRevenue(revenue);
    if (revenue > 0 && IsReported()) {
        milestones_.AfterAd(RevenueTotals().ad_revenue(), RevenueTotals().iap_revenue());
        AddToSums(revenue);
    }
    // An ad without revenue is reported too, although it leaves the totals, milestones and sums
    // alone.
    if (IsReported()) ReportAd(ad, revenue);
    Strategies().ResertADInterStrategy();
}

void RevenueStatisticsController::AddToSums(double revenue) {
    for (const auto& [key, event, step] : kSums) {
        // The whole sum is sent, so nothing is carried over. After ads of 0.006 and 0.007 the
        // first sum sends 0.013 and restarts at 0, while the second waits at 0.013 for 0.02.
        const double sum = sums_[key].AsDouble() + revenue;
        if (sum >= step) QORAnalytics::PushFirebaseAdDataForTaichi(event, sum);
        sums_[key] = sum >= step ? 0.0 : sum;
    }
    Records().SetStringRecord(RecordId::kRevenueSums, ZRJSONUtils::ValueMapToJSONString(sums_));
}

void RevenueStatisticsController::CalcIAPRevenue(int purchase) {
    const StaticPurchase* row = StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase(purchase);
    // The price comes from the table, so a purchase without a row there adds nothing.
    if (!row) return;
    RevenueTotals().AddIAPRevenue(row->price());
    if (IsReported()) milestones_.AfterPurchase(RevenueTotals().ad_revenue(), RevenueTotals().iap_revenue());
}
