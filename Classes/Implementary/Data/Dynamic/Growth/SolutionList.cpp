/*
 * Keeps one SolutionInfo for each solution whose table row has the group flag, with the stored
 * online values laid over them. Tags and strategies look solutions up here, either by solution id
 * or by the id of a table row.
 */
#include "Implementary/Data/Dynamic/Growth/SolutionList.h"

#include "Core/Built.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"

REGISTER_BUILT(SolutionList)

namespace {

const OverrideForm kSolutionRows{.record = RecordId::kOnlineSolutions,
                                 .id_key = "SolutionID",
                                 .keys = {"Conditions", "Data", "IntervalType", "IntervalData"},
                                 .blank = "+[]*0*0*0-"};

const GrowthSolutionTbl& SolutionTable() { return *GrowthSolutionTbl::SharedGrowthSolutionTbl(); }

}  // namespace

void SolutionList::Initialize() {
    Clear();
    // The key is the solution id, not the row's id, and a tag's record stores that same id.
    for (const auto& [id, row] : SolutionTable().growth_solutions())
        if (row->group_flag())
            solutions_.Put(row->solution_id(),
                           Make<SolutionInfo>(SolutionTable().GetUsedGrowthSolution(row->solution_id())));
    // Needs the filled list, since the override is applied to the entries in it.
    Overrides(kSolutionRows, solutions_).Apply(Overrides::OnlineTable(OnlineId::kSolutions));
}

void SolutionList::ClearOnlineInfo() { Overrides::ClearStored(kSolutionRows.record); }

// Translates a row's id into its solution id first, so ids of different rows can lead to one
// solution.
SolutionInfo* SolutionList::solution_for_clsid(int id) const {
    const GrowthSolution* row = SolutionTable().growth_solution(id);
    return row ? solution(row->solution_id()) : nullptr;
}
