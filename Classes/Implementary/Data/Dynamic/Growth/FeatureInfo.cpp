/*
 * Keeps a feature's events from oldest to newest and answers questions about them. Values and
 * Amounts filter the history down to plain numbers, which Sum, CountIn and Percent reduce to one
 * result; other queries walk the entries directly. Read and Save make the same cut, so the stored
 * text holds only the newest events while memory keeps the whole run. No result is cached, so each
 * query scans the history again.
 */
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <set>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// The position at which the last `kept` of `count` entries begin.
size_t FirstKept(size_t count, int kept) { return count - std::min<size_t>(count, std::max(kept, 0)); }

int Sum(const std::vector<int>& numbers) {
    // Adds in 64 bits and clamps afterwards: twice 2,000,000,000 gives 2,147,483,647 instead of
    // overflowing.
    const int64_t sum = std::accumulate(numbers.begin(), numbers.end(), int64_t{0});
    return static_cast<int>(std::clamp<int64_t>(sum, INT32_MIN, INT32_MAX));
}

int CountIn(const std::vector<int>& numbers, ValueRange range) {
    return static_cast<int>(
        std::ranges::count_if(numbers, [=](int number) { return range.Contains(number); }));
}

// In single precision, where 53 of 100 gives 52 percent: the thresholds were set with such results.
int Percent(int64_t part, int64_t whole) {
    // No events at all give 0 percent. Fractions are cut, not rounded: 2 of 3 gives 66.
    return whole == 0 ? 0 : static_cast<int>(static_cast<float>(part) / static_cast<float>(whole) * 100.f);
}

}  // namespace

void FeatureInfo::Read(const std::string& text) {
    TextList texts;
    Utils::SplitString(text, texts);
    // With five stored events and a limit of 3, reading starts at index 2. The events are
    // appended, so a second Read would add to the first.
    for (size_t i = FirstKept(texts.size(), row_->save_entry_max()); i < texts.size(); ++i)
        entries_.emplace_back().ReadParamData(*row_, texts[i]);
}

std::string FeatureInfo::Save() const {
    TextList texts;
    // A limit of 0 or less stores no events.
    for (size_t i = FirstKept(entries_.size(), row_->save_entry_max()); i < entries_.size(); ++i)
        texts.push_back(entries_[i].SaveParamData());
    return Utils::ToStringFromStringArray(texts);
}

std::string FeatureInfo::GetFeatureDataStr() const {
    int64_t sum = 0;
    // Each amount loses its fraction before it is added: 1.5 and 1.5 show a sum of 2.
    for (const GrowthFeatureData& entry : entries_) sum += static_cast<int64_t>(entry.sum_);
    return row_->name() + "\nCount : " + std::to_string(entries_.size()) + "\nSum : " + std::to_string(sum);
}

// --- Filters

std::vector<int> FeatureInfo::Values(ValueRange days, int param) const {
    std::vector<int> values;
    for (const GrowthFeatureData& entry : entries_)
        if (const GrowthParamData* data = entry.GetParamData(param);
            data && days.Contains(entry.cur_game_days_))
            values.push_back(data->value);
    return values;
}

// Matches lets an event pass that lacks the parameter, so GetParamData is asked as well to leave
// such events out. The amounts are cut to whole numbers here, before any sum or mean.
std::vector<int> FeatureInfo::Amounts(ValueRange days, int param, int value) const {
    std::vector<int> amounts;
    if (!row_->is_sum()) return amounts;
    for (const GrowthFeatureData& entry : entries_)
        if (days.Contains(entry.cur_game_days_) && entry.GetParamData(param) &&
            entry.Matches({{param, value}}))
            amounts.push_back(static_cast<int>(entry.sum_));
    return amounts;
}

// --- Events

int FeatureInfo::GetFeatureDataCount(int days_ago) const {
    const int today = User().game_login_days_;
    // On game day 10, a `days_ago` of 2 covers days 8 to 10, and 0 covers today alone.
    return GetFeatureDataParamCount({today - days_ago, today}, {});
}

int FeatureInfo::GetFeatureDataParamCount(ValueRange days, const GrowthValues& values) const {
    return static_cast<int>(std::ranges::count_if(entries_, [&](const GrowthFeatureData& entry) {
        return days.Contains(entry.cur_game_days_) && entry.Matches(values);
    }));
}

int FeatureInfo::GetFeatureDataParamContinuousCount(ValueRange days, GrowthValues values) const {
    int count = 0;
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry) {
        // An event outside the days is passed over; it doesn't end the row as a mismatch does.
        if (!days.Contains(entry->cur_game_days_)) continue;
        if (!entry->Matches(values)) break;
        // Only the newest counted event fills in the open values. For a wanted -1 and the values
        // 2, 2, 5, newest first, -1 becomes 2 and the count ends at 2. `values` is a copy, so the
        // caller's stay as they were.
        if (++count > 1) continue;
        for (auto& [param, value] : values)
            if (const GrowthParamData* newest = entry->GetParamData(param)) value = newest->value;
    }
    return count;
}

int FeatureInfo::GetFeatureDataParamCountRatio(ValueRange days, int param, int value) const {
    // Events without the parameter still belong to the whole: with the values 1, 1, 2 and one
    // event that has none, value 1 gets 50 percent.
    return Percent(std::ranges::count(Values(days, param), value), GetFeatureDataParamCount(days, {}));
}

int FeatureInfo::GetFeatureDataParamAloneCount(ValueRange days, int param) const {
    const std::vector<int> values = Values(days, param);
    return static_cast<int>(std::set<int>(values.begin(), values.end()).size());
}

int FeatureInfo::GetFeatureDataParamValueTotal(ValueRange days, int param, int value) const {
    std::vector<int> values = Values(days, param);
    // For value 5, the values 5, 3, 5 total 10; for -1 they total 13.
    std::erase_if(values, [=](int other) { return value != -1 && other != value; });
    return Sum(values);
}

bool FeatureInfo::ExsitFeatureDataParamValue(ValueRange days, int param, ValueRange values) const {
    return CountIn(Values(days, param), values) > 0;
}

// The newest event that has the parameter decides alone. If its value is outside `values`, older
// ones aren't tried.
bool FeatureInfo::ExsitFeatureDataParamLastValue(ValueRange days, int param, ValueRange values) const {
    // Makes no copy of the values: most offers have this condition, and the HUD asks often.
    for (auto entry = entries_.rbegin(); entry != entries_.rend(); ++entry)
        if (const GrowthParamData* data = entry->GetParamData(param);
            data && days.Contains(entry->cur_game_days_))
            return values.Contains(data->value);
    return false;
}

// --- Amounts

int FeatureInfo::GetFeatureDataParamValueSum(ValueRange days, int param, int value) const {
    return Sum(Amounts(days, param, value));
}

int FeatureInfo::GetFeatureDataParamValueAvgSum(ValueRange days, int param, int value) const {
    const std::vector<int> amounts = Amounts(days, param, value);
    // Rounds to the nearest whole number, so 3 and 4 give 4; the factor 1.0 makes the division a
    // floating-point one.
    return amounts.empty() ? 0 : static_cast<int>(std::lround(1.0 * Sum(amounts) / amounts.size()));
}

int FeatureInfo::GetFeatureDataParamValueSumCount(ValueRange days, int param, int value,
                                                  ValueRange sums) const {
    return CountIn(Amounts(days, param, value), sums);
}

int FeatureInfo::GetFeatureDataParamValueSumRatio(ValueRange days, int param, int value,
                                                  ValueRange sums) const {
    // The whole is the events that match the parameter value, not all events of the days.
    const std::vector<int> amounts = Amounts(days, param, value);
    return Percent(CountIn(amounts, sums), std::ssize(amounts));
}
