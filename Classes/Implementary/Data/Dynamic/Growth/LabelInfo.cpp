/*
 * Finds the solution that a label pairs with one of its strategies.
 */
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"

SolutionInfo* LabelInfo::GetSolution(int position) const {
    const IntList &strategies = real().strategy_cls_ids(), &solutions = real().solution_indexes();
    // The two lists belong together by position, so a place that only one of them has gives null,
    // as does a negative one.
    if (position < 0 || position >= std::ssize(strategies) || position >= std::ssize(solutions))
        return nullptr;
    const StrategyInfo* strategy = Strategies().strategy_for_cls_id(strategies[position]);
    return strategy ? strategy->GetSolutionInfo(solutions[position]) : nullptr;
}
