/*
 * Turns level rows into one line of JSON: a single level as an object, a chapter as an array of
 * such objects. The rows are the ones that LevelDraft changes, so the text carries the edits made
 * so far. Each value, ids included, goes out as a quoted string, and a graded column is written
 * with the values of all its grades.
 */
#include "Implementary/Screen/Editor/LevelExport.h"

#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Screen/Editor/LevelDraft.h"

namespace {

template <class T>
std::string Cell(const StaticLevel& level, const LevelColumn<T>& column) {
    const PerGrade<T>& values = (level.*column.values)();
    return LevelColumns::Spelled(std::vector<T>(values.begin(), values.end()));
}

}  // namespace

std::string LevelExport::GetLevelJsonStr(const StaticLevel& level) {
    using namespace LevelColumns;
    constexpr LevelColumn<int> kFailedReference{"FailedReference", &StaticLevel::failed_reference};
    std::string text;
    const auto add = [&text](const char* key, const std::string& value) {
        // The text is empty only before the first pair, so that pair opens the object and later
        // ones begin with a comma.
        text += (text.empty() ? "{\"" : ",\"") + std::string(key) + "\":\"" + value + "\"";
    };
    const auto cells = [&](const auto&... columns) { (add(columns.key, Cell(level, columns)), ...); };
    add("ChapterID", std::to_string(level.chapter_id()));
    add("LevelID", std::to_string(level.level_id()));
    cells(kCellMax, kTargets, kPreferred, kAddedDishes, kPrefabIncome, kIncome, kOrders, kFoods,
          kObjectiveKind, kObjective, kLimitKind, kCondition, kAppear, kRevives, kFailedReference);
    return text + "}";
}

std::string LevelExport::GetChapterLevelsJsonStr(const StaticChapter& chapter) {
    std::string text;
    for (const int id : chapter.level_ids())
        if (const StaticLevel* level = StaticLevelTbl::SharedStaticLevelTbl()->static_level(id))
            text += (text.empty() ? "" : ",") + GetLevelJsonStr(*level);
    return "[" + text + "]";
}
