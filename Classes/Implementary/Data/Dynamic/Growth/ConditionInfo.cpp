/*
 * Decides whether a condition holds by turning the asked days into game days, querying the
 * feature's history with the row's parameters and testing the resulting number against `judge`.
 * All logics but the one about recent purchases need the feature to exist. Both forms of
 * CheckCondition take `days` by value, so converting it in place doesn't reach the caller.
 */
#include "Implementary/Data/Dynamic/Growth/ConditionInfo.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

namespace {

// With (5, 9) the counts 5, 10 and 15 pass; with (0, 3) or (-1, 3) the second number takes over.
// If neither is set, any count passes, even 0. Otherwise 0 fails, although 0 is a multiple of
// everything.
bool IsEveryNth(int count, ValueRange judge) {
    const auto is_set = [](int number) { return number != -1 && number != 0; };
    const int nth = is_set(judge.first) ? judge.first : judge.second;
    return !is_set(nth) || (count > 0 && count % nth == 0);
}

}  // namespace

const FeatureInfo* ConditionInfo::GetFeatureInfo() const { return Growth().feature(row_->feature_id()); }

GrowthValues ConditionInfo::Wanted() const {
    GrowthValues wanted;
    const IntList& values = row_->param_values();
    // The row may list fewer values than ids; the ids left over get -1.
    for (size_t i = 0; i < row_->param_ids().size(); ++i)
        wanted[row_->param_ids()[i]] = i < values.size() ? values[i] : -1;
    return wanted;
}

bool ConditionInfo::GetRealGameDaysRange(ValueRange& days) {
    const int today = User().game_login_days_;
    // On game day 20, (7, 2) becomes (13, 18) and (7, -1) becomes (13, 20).
    if (days.first > days.second) {
        const int until_ago = days.second == -1 ? 0 : days.second;
        // On day 5, (9, 5) would end on day 0 and is refused. (9, 0) ends today and passes.
        if (until_ago != 0 && until_ago >= today) return false;
        days = {today - days.first, today - until_ago};
    }
    // On day 3, (7, 0) has become (-4, 3) by now and is cut to (0, 3).
    days.first = std::max(days.first, 0);
    if (days.second < 0)
        days.second = today;
    else if (days.first == 0 && days.second == 0)
        days = {today, today};
    return true;
}

bool ConditionInfo::CheckCondition(ValueRange days, ValueRange judge) const {
    if (!GetRealGameDaysRange(days)) return false;
    const int logic = row_->logic_type();
    // Purchases aren't limited to `days`, yet a range before the first day has already failed
    // above.
    if (logic == kRecentPrice) return judge.Contains(Purchases().GetLastNPurchaseRecordPriceAvgSum());

    const FeatureInfo* events = GetFeatureInfo();
    if (!events) return false;
    const GrowthValues wanted = Wanted();
    if (logic == kCount) return judge.Contains(events->GetFeatureDataParamCount(days, wanted));
    if (logic == kInARow) return judge.Contains(events->GetFeatureDataParamContinuousCount(days, wanted));
    if (logic == kEveryNth) return IsEveryNth(events->GetFeatureDataParamCount(days, wanted), judge);

    // The counts above accept a row without parameters; the queries below need one, and reading
    // the first of an empty map would be undefined.
    if (wanted.empty()) return false;
    const auto [param, value] = *wanted.begin();
    switch (logic) {
        case kShare:
            return judge.Contains(events->GetFeatureDataParamCountRatio(days, param, value));
        case kValueTotal:
            return judge.Contains(events->GetFeatureDataParamValueTotal(days, param, value));
        case kAnyValue:
            return events->ExsitFeatureDataParamValue(days, param, judge);
        case kAmountTotal:
            return judge.Contains(events->GetFeatureDataParamValueSum(days, param, value));
        case kValueCount:
            return judge.Contains(events->GetFeatureDataParamAloneCount(days, param));
        case kLastValue:
            return events->ExsitFeatureDataParamLastValue(days, param, judge);
        case kAmountMean:
            return judge.Contains(events->GetFeatureDataParamValueAvgSum(days, param, value));
    }
    // kAlways ends here, and so do the two logics that need `judge2`.
    return false;
}

bool ConditionInfo::CheckCondition(ValueRange days, ValueRange judge, ValueRange judge2) const {
    const FeatureInfo* events = GetFeatureInfo();
    const GrowthValues wanted = Wanted();
    if (!NeedJudge2() || !events || wanted.empty() || !GetRealGameDaysRange(days)) return false;
    const auto [param, value] = *wanted.begin();
    // `judge2` picks events by amount, `judge` tests how many there are. Of the amounts 100, 300
    // and 500, a `judge2` of (200, 600) picks two, so kAmountCount tests 2 and kAmountShare 66.
    return judge.Contains(row_->logic_type() == kAmountCount
                              ? events->GetFeatureDataParamValueSumCount(days, param, value, judge2)
                              : events->GetFeatureDataParamValueSumRatio(days, param, value, judge2));
}
