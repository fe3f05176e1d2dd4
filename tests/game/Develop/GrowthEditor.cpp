/*
 * Tests that conditions stored through a ConditionOwner can be read back from it and also reach
 * the saved growth table. The table is cleared and loaded first, then changed, then saved.
 */
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"
#include "Implementary/Screen/Editor/ConditionOwner.h"
#include "tests/game/Develop/DevMenus.h"

namespace {

TEST_F(DevMenus, ConditionsOfASolutionChangeInTheRowAndInTheDocument) {
    ASSERT_TRUE(StartToTitle());
    User().is_growth_sample_ = true;
    GrowthSolutionTbl& table = *GrowthSolutionTbl::SharedGrowthSolutionTbl();
    table.Clear();  // only rows loaded from now on can be saved
    ASSERT_TRUE(table.Load("data/growth_solution_tbl.json"));
    const int id = table.growth_solutions().begin()->first;
    const ConditionOwner owner(ConditionOwner::kSolution, id);
    owner.Store({{{1, 0, 7, -1, -1}}, {}});
    // The dot separates the two groups: the first holds one condition of five numbers, the second
    // is empty.
    EXPECT_EQ(owner.conditions().ToText(), "[{(1;0;7;-1;-1)}.{}]");

    ASSERT_TRUE(ConditionOwner::SaveTable(ConditionOwner::kSolution));
    const std::string saved = Files::Get().Read(GrowthSolutionTbl::GetEditorGrowthSolutionPath());
    EXPECT_NE(saved.find("\"Conditions\":\"[{(1;0;7;-1;-1)}.{}]\""), std::string::npos);
}

}  // namespace
