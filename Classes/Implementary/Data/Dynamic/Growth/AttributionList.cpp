/*
 * Matches the player's events against a table and sends the codes of the rows that fit. A simple
 * row is sent at once when its feature and parameters match, and may pass the event on to a linked
 * feature. A composite row gathers counts per feature in progress_, which is stored, and is sent
 * once its counts suffice. CheckUsedInfos must run after loading, since Attribute counts only for
 * the composite rows listed in used_.
 */
#include "Implementary/Data/Dynamic/Growth/AttributionList.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthFeatureData.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

bool IsTooLate(const AttributionEvent& row) {
    const std::string& first_login = User().first_game_date_;
    const int64_t hours = first_login.empty() ? 0 : Utils::getHoursDistanceDate(first_login);
    // With a period of 24, an event after 23 hours still counts and one after 24 doesn't. A
    // distance of 0, also used when no first login is known, is never too late.
    return hours != 0 && hours >= row.behavior_period();
}

bool PassesTests(const AttributionEvent& row, size_t position, const GrowthFeatureData& event) {
    // The lists run parallel to feature_ids: `position` is the feature's place there. A feature
    // without a parameter list has nothing to test and passes, but a listed parameter that the
    // event lacks, or that has no test, fails.
    if (position >= row.group_param_ids().size()) return true;
    const IntList& ids = row.group_param_ids()[position];
    const ParamTests& tests = row.group_param_tests();
    for (size_t i = 0; i < ids.size(); ++i) {
        const GrowthParamData* param = event.GetParamData(ids[i]);
        if (!param || position >= tests.size() || i >= tests[position].size()) return false;
        if (!tests[position][i].Passes(param->value)) return false;
    }
    return true;
}

bool HasCountedEnough(const AttributionEvent& row, const std::map<int, int>& counts) {
    for (size_t i = 0; i < std::min(row.trigger_counts().size(), row.feature_ids().size()); ++i) {
        const auto count = counts.find(row.feature_ids()[i]);
        // A feature that hasn't occurred yet has no entry and counts as 0. If 25 is needed 3 times
        // and 180 once, counts of 5 and 0 aren't enough.
        if ((count == counts.end() ? 0 : count->second) < row.trigger_counts()[i]) return false;
    }
    return true;
}

int IntOf(const rapidjson::Value& value) { return value.IsInt() ? value.GetInt() : 0; }

}  // namespace

// Stored by event: {"12":{"report_count":1,"feature_trigger_count":{"25":3,"180":1}}}
void AttributionList::Load() {
    rapidjson::Document stored;
    if (!ParseJsonText(stored, Stored()) || !stored.IsObject()) return;
    for (const auto& member : stored.GetObject()) {
        const AttributionEvent* row = table_->events().Find(Utils::ToInt(member.name.GetString()));
        // Progress of events that are no longer in the table is dropped here, and the next Save
        // removes it from the record.
        if (!row || !member.value.IsObject()) continue;
        Progress& progress = progress_[row->id()];
        for (const auto& field : member.value.GetObject()) {
            if (field.name == "report_count") progress.report_count = IntOf(field.value);
            if (field.name != "feature_trigger_count" || !field.value.IsObject()) continue;
            for (const auto& count : field.value.GetObject())
                progress.trigger_counts[Utils::ToInt(count.name.GetString())] = IntOf(count.value);
        }
        // This isn't stored but worked out from the table's current limit, so raising report_count
        // in the table reopens a finished event.
        progress.is_done = progress.report_count >= row->report_count();
    }
}

void AttributionList::Forget() {
    progress_.clear();
    used_.clear();
}

void AttributionList::Save() const {
    const auto key = [](int id) { return '"' + std::to_string(id) + "\":"; };
    TextList events;
    for (const auto& [id, progress] : progress_) {
        TextList counts;
        for (const auto& [feature, count] : progress.trigger_counts)
            counts.push_back(key(feature) + std::to_string(count));
        events.push_back(key(id) + R"({"report_count":)" + std::to_string(progress.report_count) +
                         R"(,"feature_trigger_count":)" + Utils::ToStringFromStringArray(counts) + "}");
    }
    Store(Utils::ToStringFromStringArray(events));
}

void AttributionList::CheckUsedInfos() {
    used_.clear();
    for (const auto& [id, row] : table_->events()) {
        if (!row->is_composite() || !IsForPlayer(*row)) continue;
        used_.insert(id);
        // Loaded progress stays as it is; only events without any get an empty entry. Rows that
        // don't apply to the player keep their progress but aren't counted.
        progress_.try_emplace(id);
    }
}

void AttributionList::Attribute(int feature, const GrowthFeatureData& event) {
    for (const auto& [id, row] : table_->events())
        if (row->feature_id() == feature && (!row->is_composite() || IsForPlayer(*row)) &&
            event.HasValues(row->param_ids(), row->param_values()))
            SendSimple(*row, feature, event.sum_);

    bool has_counted = false;
    for (int id : used_) {
        const AttributionEvent* row = table_->events().Find(id);
        // A row without a usable code is skipped before counting, so it gathers no progress.
        if (!row || row->event_code().empty() || row->event_code() == "null") continue;
        for (int listed : row->feature_ids())
            if (listed == feature) has_counted |= Count(*row, feature, event);
    }
    // One save after the loop covers all the rows that this event has changed.
    if (has_counted) Save();
}

void AttributionList::SendSimple(const AttributionEvent& row, int feature, double amount) {
    Send(row.event_code());
    const int link = row.firebase_link();
    // Stops links that run in a circle. If 25 links to 180 and 180 back to 25, then 25 is in
    // linking_ while its link is followed, so an event for 180 that arrives meanwhile doesn't
    // start 25 again.
    if (link == 0 || link == feature || linking_.contains(link)) return;
    linking_.insert(feature);
    Growth().Collect(link, {}, amount, false, true);
    // The mark lasts only while the link is followed; left in place, it would block later links to
    // this feature.
    linking_.erase(feature);
}

bool AttributionList::Count(const AttributionEvent& row, int feature, const GrowthFeatureData& event) {
    Progress& progress = progress_[row.id()];
    const size_t position = std::ranges::find(row.feature_ids(), feature) - row.feature_ids().begin();
    // Returning before the count changes tells Attribute that there is nothing to save.
    if (progress.is_done || IsTooLate(row) || !PassesTests(row, position, event)) return false;
    ++progress.trigger_counts[feature];
    if (HasCountedEnough(row, progress.trigger_counts)) {
        Send(row.event_code());
        // Counts aren't reset after a report. With 3 occurrences needed and a report_count of 2,
        // the third and the fourth occurrence each send the code, and then the event is done.
        progress.is_done = ++progress.report_count >= row.report_count();
    }
    // True even if nothing was sent, because the new count has to be saved.
    return true;
}
