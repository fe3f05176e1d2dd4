// Lists that must be as long as another one, or have a fixed length.
#include "Content.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// The number of entries in the outer list.
int Length(const Json& cell) {
    IntLists lists;
    // A cell that opens with a bracket holds lists within a list, and the outer ones are counted.
    // Other cells are counted by their numbers.
    if (!cell.View().starts_with('[')) return static_cast<int>(Content::Numbers(cell).size());
    Utils::SplitStringTo2dInt(cell.View(), lists);
    return static_cast<int>(lists.size());
}

// A rule for every row of `table`: each of `columns` must have as many entries as `leader` has in
// the same row. CheckLists applies these rules by way of Length, so nested cells are compared by
// their outer lists only.
struct SameLength {
    const char* table;
    const char* leader;
    std::vector<const char*> columns;
};
const SameLength kSameLengths[] = {
    {"StaticMachineTbl", "GetExp", {"MakingTime", "MakingMaxNum", "ShopItemIds", "ResIds", "AniIds"}},
    {"StaticBaseFoodTbl", "GetExp", {"ShopItemIds", "ResIds", "AniIds"}},
    {"StaticChapterTbl", "OpenLevelsLimit", {"OpenLevelsNum", "ChapterReward"}},
    {"StaticChapterTbl", "HardLevelProgress", {"HardLevelRewards"}},
    {"StaticAchievementTbl", "Progress", {"RewardValue"}},
};

// A rule for a column whose number of entries doesn't depend on other cells. CheckFixed applies it
// to one cell at a time.
struct FixedLength {
    const char* table;
    const char* column;
    int length;
    bool is_inner = false;  // `length` is that of each inner list
};
const FixedLength kFixedLengths[] = {
    {"StaticMachineTbl", "AudioIds", 4},    {"StaticMachineTbl", "AniIds", 7, true},
    {"StaticRoleTbl", "AniIds", 10},        {"StaticRoleTbl", "AudioIds", 10},
    {"FunctionPropTbl", "AniIds", 3},       {"StaticChapterTbl", "TrashAniIds", 3},
    {"StaticMapTbl", "EconomyRangeIds", 2},
};

void CheckFixed(Content& content, const FixedLength& rule, int id, const Json& cell) {
    IntLists lists;
    if (rule.is_inner) {
        Utils::SplitStringTo2dInt(cell.View(), lists);
    } else {
        // Wrapped as the only list, a flat cell goes through the same loop as inner ones. So a
        // flat cell always has one list to measure, while a nested cell that yields no lists
        // passes.
        lists = {Content::Numbers(cell)};
    }
    for (const IntList& list : lists)
        if (static_cast<int>(list.size()) != rule.length)
            content.Fault(rule.table, id, "\"%s\" has %zu entries where %d are read", rule.column,
                          list.size(), rule.length);
}

}  // namespace

void CheckLists(Content& content) {
    for (const SameLength& rule : kSameLengths)
        for (const auto& [id, row] : content.Table(rule.table))
            for (const char* column : rule.columns)
                if (Length((*row)[column]) != Length((*row)[rule.leader]))
                    content.Fault(rule.table, id, "\"%s\" has %d entries, \"%s\" has %d", column,
                                  Length((*row)[column]), rule.leader, Length((*row)[rule.leader]));
    // Some columns have both kinds of rule. For a machine's "AniIds" the rules above compare the
    // outer list with "GetExp", and this one wants 7 entries in each inner list.
    for (const FixedLength& rule : kFixedLengths)
        for (const auto& [id, row] : content.Table(rule.table))
            CheckFixed(content, rule, id, (*row)[rule.column]);

    // Every list of a level has an entry for each grade.
    for (const auto& [id, level] : StaticLevelTbl::SharedStaticLevelTbl()->static_levels()) {
        // The columns are still compared after this fault, with the same number of grades.
        if (level->grade_num() < 1 || level->grade_num() > 3)
            content.Fault("StaticLevelTbl", id, "\"Incomes\" makes %d grades", level->grade_num());
        // The columns come from StaticLevel itself, so one that's added there is checked here
        // without a change.
        for (const Column& column : StaticLevel::Columns()) {
            const Json& cell = content.Row("StaticLevelTbl", id)[column.key];
            // Only text cells are measured, as other values aren't written as lists. The raw row
            // is read because the length of the cell as written is what counts.
            if (cell.IsText() && Length(cell) != level->grade_num())
                content.Fault("StaticLevelTbl", id, "\"%s\" has %d entries for %d grades",
                              std::string(column.key).c_str(), Length(cell), level->grade_num());
        }
    }
}
