/*
 * Tells which strategies show ads, describes a strategy as text, and hands the group flag and the
 * online fields on to where they're needed. A strategy knows its solutions by row id, so the
 * solution table must be loaded before SetGroupFlag is called.
 */
#include "Implementary/Data/Static/Growth/GrowthStrategyTbl.h"

#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"
#include "Shared/Tools/RecordFields.h"

SHARED_TABLE(GrowthStrategyTbl)

namespace {

// Type 2 with a length of 24 gives "24 hours". Type 0 gives of_type_0, without the length, or "24
// times" if of_type_0 is null. A type outside the list gives an empty text.
std::string SpanText(int type, int length, const char* of_type_0) {
    // Indexed by type, so the order must match the numbers in the table.
    static const char* const kUnits[] = {" times", " days", " hours", " seconds", " levels", " logins"};
    if (type == 0 && of_type_0) return of_type_0;
    return type >= 0 && type < std::ssize(kUnits) ? std::to_string(length) + kUnits[type] : "";
}

}  // namespace

// True for strategies that show ads, except the videos in and before levels.
bool GrowthStrategy::is_ads_strategy() const {
    using namespace StrategyId;
    const int id = strategy_id_;
    // The range takes in each id between its ends: a strategy numbered in there counts as one with
    // ads.
    return (id >= kSignInVideo && id <= kReturnInterstitial) || id == kFreeGemDoubleVideo ||
           id == kFreeGiftVideo || id == kActivityEnergyVideo;
}

// Only the active type passes null, so its type 0 shows a number of times, while the other two
// show a fixed word.
std::string GrowthStrategy::GetConfigStrategyInfoStr() const {
    return name_ + "\n\nlife_count : " + std::to_string(life_count_) +
           "\nlife_protected : " + (life_protected_ ? "1" : "0") +
           "\nloop_count : " + std::to_string(loop_count_) +
           "\nactive_type : " + SpanText(active_type_, active_data_, nullptr) +
           "\ntrigger_type : " + SpanText(trigger_type_, trigger_data_, "moment") +
           "\ninverval_type : " + SpanText(interval_type_, interval_data_, "no_interval");
}

void GrowthStrategy::SetGroupFlag() {
    group_flag_ = true;
    // Solutions are the last level that the flag reaches; ids without a row are skipped.
    for (int id : solution_cls_ids_)
        if (GrowthSolution* row = GrowthSolutionTbl::SharedGrowthSolutionTbl()->growth_solution_modify(id))
            row->SetGroupFlag();
}

void GrowthStrategy::OnlineFields(RecordFields& fields) {
    int is_protected = life_protected_;  // stored as 1 if it's on; Flag would store 0
    ListField(fields, solution_cls_ids_);
    ListField(fields, solution_weights_);
    fields.Flag(is_open_.on).Int(life_count_).Int(is_protected).Int(loop_count_);
    fields.Int(active_type_).Int(active_data_).Int(trigger_type_).Int(trigger_data_);
    fields.Int(interval_type_).Int(interval_data_);
    ListField(fields, exclude_strategy_ids_);
    // Copied back last, because a record that's being read has filled only the local number by
    // then.
    life_protected_.on = is_protected != 0;
}
