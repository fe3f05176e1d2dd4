/*
 * Compares a player's running totals with lists of thresholds and sends an attribution event for
 * those reached soon enough after the first game. AfterAd and AfterPurchase both start with
 * ReportTopPercent, which loads the regional thresholds from the remote config, and then go on to
 * the fixed lists. All of them end in Send, which keeps the event codes already sent in a saved
 * record, so a total that is passed in again doesn't send its event twice.
 */
#include "Services/RevenueMilestones.h"

#include <span>

#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AnalyticController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/QOROstrelRemoteConfig.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

struct Milestone {
    double threshold;
    int event;  // a row of the attribution events
};

// Must stay in descending order, because AfterAd takes the first threshold that is reached: ads of
// 0.16 give 0.15, event 656.
constexpr Milestone kFirstDayAds[] = {{0.24, 659}, {0.20, 658}, {0.17, 657}, {0.15, 656}, {0.09, 650},
                                      {0.07, 652}, {0.06, 654}, {0.05, 651}, {0.01, 655}};
constexpr Milestone kThreeDays[] = {{0.1, 837}, {0.06, 838}, {0.02, 839}};
// Each begins 16 rows of the attribution events: eight for ads, then eight for ads and purchases together.
constexpr int kTopOfFirstDay = 676, kTopOfSecondDay = 660;
constexpr int kTopSteps = 8;

bool IsWithin(int hours) {
    // A player without a first game date counts as new. With 24, hour 23 is still inside and hour
    // 24 is not.
    return User().first_game_date_.empty() || Utils::getHoursDistanceDate(User().first_game_date_) < hours;
}

// Sends the milestones that `total` has reached and `record` doesn't name yet.
void Send(std::span<const Milestone> milestones, double total, ERecordId record) {
    Value::Map sent = ZRJSONUtils::JSONStringToValueMap(Records().GetStringRecord(record));
    const size_t before = sent.size();
    for (const auto& [threshold, event] : milestones) {
        const auto* row = GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->growth_adjust_event(event);
        // The total is checked before emplace, so a milestone that isn't reached yet isn't marked
        // as sent. emplace reports false for a code that the record already holds.
        if (total >= threshold && row && sent.emplace(row->event_code(), true).second)
            AnalyticController::SharedAnalyticController()->AnalyticForAdjust(row->event_code());
    }
    if (sent.size() != before) Records().SetStringRecord(record, ZRJSONUtils::ValueMapToJSONString(sent));
}

void SendThreeDays(double total) {
    // AfterAd passes the ads and AfterPurchase the purchases, and the two aren't added up: 0.05 of
    // each reaches 0.02 but not 0.1. They share one record, so a milestone reached by both is sent
    // once.
    if (Channel().IsGooglePlayChannel() && IsWithin(72)) Send(kThreeDays, total, RecordId::kAdValueReported);
}

// Returns the thresholds by region. Empty if there are none, or one region's are incomplete.
Value::Map FetchThresholds(EOnlineParamId id) {
    const OnlineParam* param = OnlineParams().online_param(id);
    if (!param) return {};
    Value::Map regions;
    for (const Value& region :
         ZRJSONUtils::JSONStringToValueVector(QOROstrelRemoteConfig::GetConfigValue(param->name()))) {
        if (region["reg"].IsNone() || region["ad"].GetKind() != Value::Kind::List ||
            region["adiap"].GetKind() != Value::Kind::List)
            return {};
        regions[region["reg"].AsText()] = region;
    }
    return regions;
}

void SendTop(const Value& regions, int first_event, double ads, double purchases) {
    std::string area = User().GetUserAreaCode();
    if (area == "jp" || area == "tw") area = "jp|tw";
    // A region without thresholds of its own uses those under "no-us".
    const Value& region = regions[regions[area].IsNone() ? "no-us" : area];
    for (const auto& [key, total] : {std::pair{"ad", ads}, {"adiap", ads + purchases}}) {
        std::vector<Milestone> steps;
        // A threshold's place in the list picks its event, so the order in the config matters.
        // From 676, "ad" takes rows 676 to 683 and "adiap" 684 to 691.
        for (const Value& threshold : region[key].AsList())
            steps.push_back({threshold.AsDouble(), first_event + static_cast<int>(steps.size())});
        // A list of any other length is skipped as a whole, but first_event still moves on, so
        // "adiap" keeps its own rows.
        if (steps.size() == kTopSteps) Send(steps, total, RecordId::kReportedEvents);
        first_event += kTopSteps;
    }
}

}  // namespace

void RevenueMilestones::AfterAd(double ads, double purchases) {
    ReportTopPercent(ads, purchases);
    // On purpose: only the highest tier counts, and tiers that an ad jumps over are never sent.
    const auto tier =
        std::ranges::find_if(kFirstDayAds, [&](const Milestone& one) { return ads >= one.threshold; });
    if (tier != std::end(kFirstDayAds) && IsWithin(24)) Send({tier, 1}, ads, RecordId::kReportedRevenue);
    SendThreeDays(ads);
}

void RevenueMilestones::AfterPurchase(double ads, double purchases) {
    ReportTopPercent(ads, purchases);
    SendThreeDays(purchases);
}

void RevenueMilestones::ReportTopPercent(double ads, double purchases) {
    const bool ios = ChannelInterface::IsIosChannel();
    // An empty map means that nothing usable was loaded, so the next ad or purchase tries again. A
    // filled map is kept and not fetched anew.
    if (first_day_.empty())
        first_day_ = FetchThresholds(ios ? OnlineId::kRevenueTiersDayIos : OnlineId::kRevenueTiersDayAndroid);
    if (second_day_.empty())
        second_day_ =
            FetchThresholds(ios ? OnlineId::kRevenueTiersTwoDaysIos : OnlineId::kRevenueTiersTwoDaysAndroid);
    if (first_day_.empty() || second_day_.empty()) return;
    if (IsWithin(24)) SendTop(first_day_, kTopOfFirstDay, ads, purchases);
    if (IsWithin(48)) SendTop(second_day_, kTopOfSecondDay, ads, purchases);
}
