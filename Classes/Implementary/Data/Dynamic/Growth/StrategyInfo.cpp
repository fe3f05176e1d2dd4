/*
 * Answers what a strategy needs to know about the player: which solution applies, whether its
 * conditions hold and whether another strategy stands in the way. StrategyList asks these
 * questions when it starts or continues a tag.
 */
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

SolutionInfo* StrategyInfo::GetSolutionInfo(int position) const {
    const IntList& ids = real().solution_cls_ids();
    // With 3 ids, positions 0 to 2 are valid; -1 and 3 give null.
    if (position < 0 || position >= std::ssize(ids)) return nullptr;
    return PlayerLists::GetGrowthSolutionList()->solution_for_clsid(ids[position]);
}

SolutionInfo* StrategyInfo::GetSampleSolutionInfo() const {
    // Searches by the row's own id, whereas id() returns the strategy id that area variants share.
    return row() ? GrowthSamples().FindSampleSolution(row()->id()) : nullptr;
}

bool StrategyInfo::IsCondition() const {
    const SolutionInfo* solution = GetSampleSolutionInfo();
    return solution && solution->SolutionConditionFulfil(false);
}

// Goes through this strategy's own list and asks only const questions. A call that settled the
// other strategy could come back here without end when two strategies exclude each other.
bool StrategyInfo::CheckExcludeCurStrategyIds() const {
    return std::ranges::any_of(real().exclude_strategy_ids(), [](int other) {
        return Strategies().ExistActiveStrategyTagForID(other) ||
               Strategies().CheckStrategyTagInCD(other, false);
    });
}

void StrategyInfo::WriteDevLog(const std::string& step, const std::string& detail) const {
    if (row() && User().is_dev_) User().WriteDevLogInfo(row()->name() + step, detail);
}
