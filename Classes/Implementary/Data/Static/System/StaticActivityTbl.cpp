/*
 * Answers questions about timed events: their dates, the state of their objectives for a given
 * progress, their pictures, and the rota they share. The objective list is read in two ways, as
 * fixed thresholds or as steps that add up; callers must use the group that fits the event's kind.
 * The step methods all rest on `StepAt()`. While loading, the table also closes surplus ranked
 * parties, after the base class has read the rows.
 */
#include "Implementary/Data/Static/System/StaticActivityTbl.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <map>
#include <numeric>
#include <set>

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

SHARED_TABLE(StaticActivityTbl)

using namespace ActivityKinds;

namespace {

constexpr int kCountedRepeats = 999, kFilledRepeats = 9998;

// Single parties take turns only with those that have as many objectives; the other listed kinds
// take turns within their own type. A row of a kind not listed here shares no rota, not even with
// itself.
bool SharesRota(const StaticActivity& row, const StaticActivity& other) {
    if (row.is(kSingleParties))
        return other.is(kSingleParties) && other.objectives_size() == row.objectives_size();
    return row.is({kActivities, kPropStreaks, kCityTea}) && other.type() == row.type();
}

}  // namespace

// "3|15" gives 3, 15, -1.
std::array<int, 3> StaticActivity::date_numbers() const {
    std::array<int, 3> numbers = {-1, -1, -1};
    std::string_view rest = date_;
    for (int& number : numbers) {
        if (rest.empty()) break;
        // Gets the whole rest, later numbers included, so the conversion has to stop at the bar.
        number = Utils::ToInt(rest);
        const size_t bar = rest.find('|');
        rest = bar == rest.npos ? std::string_view() : rest.substr(bar + 1);
    }
    return numbers;
}

int StaticActivity::reward_id(int index) const { return EntryAt(reward_ids_, index, "reward_id"); }
int StaticActivity::value(int index) const { return EntryAt(values_, index, "value"); }
int StaticActivity::gift_id(int index) const { return EntryOr0(gift_ids_, index); }
int StaticActivity::role_id(int index) const { return EntryAt(role_ids_, index, "role_id"); }
int StaticActivity::date_notify_id() const { return EntryOr0(notify_ids_, 0); }
int StaticActivity::reward_notify_id() const { return EntryOr0(notify_ids_, 1); }

// --- Thresholds

int StaticActivity::objective(int index) const { return EntryOr0(objectives_, index); }

// Searches from the end and expects ascending objectives: with 10, 20, 30 a progress of 25 gives
// 1, and 5 gives -1.
int StaticActivity::objective_index(int progress) const {
    int index = objectives_size() - 1;
    while (index >= 0 && objectives_[index] > progress) --index;
    return index;
}

int StaticActivity::objective_index_equal(int progress) const {
    int index = objectives_size() - 1;
    while (index >= 0 && objectives_[index] != progress) --index;
    return index;
}

int StaticActivity::objective_fufil_index(int progress) const {
    if (kind().fulfil == ActivityKind::kNotByProgress) return -1;
    return kind().fulfil == ActivityKind::kExactly ? objective_index_equal(progress)
                                                   : objective_index(progress);
}

int StaticActivity::objective_pre_index(int progress) const {
    // With 10, 20, 30 a progress of 10 gives 1, and 30 stays at 2. An empty list gives -1. A
    // progress of 35 gives 3, one past the last index.
    if (objectives_.empty() || progress == objective_final()) return objectives_size() - 1;
    return objective_index(progress) + 1;
}

bool StaticActivity::is_objective_fufil(int index, int progress) const {
    // The first test rejects an index outside the list, whose objective of 0 would otherwise count
    // as reached.
    return objective(index) > 0 && progress >= objective(index);
}

// --- Steps

int StaticActivity::objectives_accumulate_count(int steps) const {
    // Each step counts once here, without repeats: with steps of 5 and 10, two or more steps give
    // 15.
    return std::accumulate(objectives_.begin(), objectives_.begin() + std::clamp(steps, 0, objectives_size()),
                           0);
}

// Takes off whole steps until the rest fits into one. With steps of 5 and 10, a progress of 18
// leaves 13, then 3, and gives index 2, done 3, size 10. A progress that just completes a step
// belongs to the next one, with done 0.
StaticActivity::Step StaticActivity::StepAt(int progress, int repeats) const {
    if (objectives_.empty()) return {};
    for (int index = 0; index < objectives_size() + repeats; ++index) {
        const int size = objective(std::min(index, objectives_size() - 1));
        if (progress < size) return {index, progress, size};
        progress -= size;
    }
    return {};
}

int StaticActivity::objective_award_level(int progress) const {
    // The index of the current step equals the number of complete ones before it.
    return StepAt(progress, kCountedRepeats).index;
}

int StaticActivity::objective_next_count(int progress) const {
    const Step step = StepAt(progress, kCountedRepeats);
    return step.index < 0 ? -1 : step.size - step.done;
}

int StaticActivity::objective_cur_progress(int progress, bool whole) const {
    // Asking for one point less keeps a completed step current: with steps of 5 and 10, a progress
    // of 15 finds 9 of 10 done, so the result is 10 with `whole` and 0 without. A progress of 0
    // gives 0.
    const Step step = StepAt(progress - 1, kCountedRepeats);  // the step that took the last point
    if (step.index < 0) return -1;
    return step.done + 1 == step.size && !whole ? 0 : step.done + 1;
}

bool StaticActivity::is_fill_next_obj(int progress) const {
    if (objectives_.empty()) return progress == 0;
    const Step step = StepAt(progress - 1, kFilledRepeats);
    return step.index >= 0 && step.done + 1 == step.size;
}

// --- Pictures and fonts

int StaticActivity::get_activity_ui_res(EActivityResIndex index) const { return EntryOr0(res_ids_, index); }

int StaticActivity::SheetRes(EActivityResIndex of_photo_party, EActivityResIndex of_others) const {
    return get_activity_ui_res(is(kPhotoParties) ? of_photo_party : of_others);
}

int StaticActivity::get_homepage_bg_res(bool alternative) const {
    const EActivityResIndex index = alternative ? 61 : 60;
    // -1 rather than 0 when the list is too short, so callers can tell that there is no picture.
    return is(kOwnScreenParties) && index < res_ids_size() ? res_ids_[index] : -1;
}

Color StaticActivity::font_outline_color_4b() const { return Utils::toColor3B(font_outline_color_); }

// --- The table

int StaticActivityTbl::GetWeekNumDayActivityCount(const StaticActivity* activity) const {
    if (activity && activity->date_type() != StaticActivity::kRota) return 0;
    std::set<int> slots;
    // Different slots are counted, not rows: slots 0, 1, 1 and 2 make a rota of three weeks.
    for (const auto& [id, row] : rows())
        if (row->date_type() == StaticActivity::kRota && (!activity || SharesRota(*activity, *row)))
            slots.insert(row->date_numbers()[0]);
    return static_cast<int>(slots.size());
}

void StaticActivityTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    // Must come first, since the pass below looks up the finished rows by id.
    RowTable::LoadTblFunc(rows, is_modify);
    std::map<EActivityType, StaticActivity*> newest;
    ForEachRow(rows, is_modify, [&](int id, const rapidjson::Value& json) {
        StaticActivity* row = Find(id);
        if (!row || !row->is(kSingleRanks) || !row->is_open()) return;
        // A modification takes part only if it sets both columns itself; one that changes just a
        // reward closes nothing.
        if (is_modify && !(json.HasMember("Type") && json.HasMember("IsOpen"))) return;
        StaticActivity*& kept = newest[row->type()];
        // After the swap `row` is the loser, or null if the type had no row yet. For the ids 12,
        // 15, 13 of one type, 15 displaces 12, and 13 loses at once.
        if (!kept || kept->id() < id) std::swap(kept, row);
        // The comparison with `kept` protects a row that occurs twice in the file from closing
        // itself.
        if (row && row != kept) row->is_open_.on = false;
    });
}
