/*
 * Gathers the rows of a group and adds up their weights.
 */
#include "Implementary/Data/Static/Function/ProbabilityTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(ProbabilityTbl)

std::vector<const Probability*> ProbabilityTbl::static_level_probabilitys(int group) const {
    std::vector<const Probability*> members;
    FindAll(&Probability::group, group, members);
    return members;
}

// Weights 10, 30 and 60 give 0, 10, 40, 100: each field lies between two neighbouring bounds. A
// group without rows gives just 0.
IntList ProbabilityTbl::GetProbabilityNumArea(int group) const {
    IntList bounds{0};
    for (const Probability* row : static_level_probabilitys(group))
        bounds.push_back(bounds.back() + row->probability());
    return bounds;
}
