// Times how long a table of 20,000 rows with 20 columns takes to load, and RapidJSON to parse the same file.
// The last line printed is the ratio of the two, which may be 1.5 at most.
#include <rapidjson/document.h>

#include <cstdio>
#include <filesystem>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "bench/Timing.h"
#include "engine/base/Files.h"

namespace {

// The fastest of these rounds counts, for RapidJSON and for the table separately.
constexpr int kRows = 20'000, kRounds = 15;

// A row that mixes numbers, texts and lists as the game's level table does.
class Level final : public Row<Level> {
    // The quoted names must match the keys that WriteTable writes. The columns cover whole
    // numbers, fractions, flags, texts, lists, and lists of lists, so that each kind of conversion
    // has its part in the time.
    COLUMN(int, id, "ID");
    COLUMN(int, chapter_id, "ChapterID");
    COLUMN(int, level_id, "LevelID");
    COLUMN(int, fee_waiting_weight, "FeeWaitingWeight");
    COLUMN(int, fee_ratio, "FeeRatio");
    COLUMN(int, view_id, "ViewID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, reward_id, "RewardID");
    COLUMN(int, condition_level_id, "ConditionLevelID");
    COLUMN(float, move_time, "MoveTime");
    COLUMN(float, keep_time, "KeepTime");
    COLUMN(float, recover_time, "RecoverTime");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(OnUnlessSet, is_shown, "IsShown");
    COLUMN(std::string, name, "Name");
    COLUMN(std::string, file, "File");
    COLUMN(IntList, objective, "Objective");
    COLUMN(IntList, incomes, "Incomes");
    COLUMN(IntList, role_ids, "RoleIds");
    COLUMN(IntLists, source_ids, "SrcIds");
};

class LevelTbl final : public RowTable<Level> {
public:
    LevelTbl() : RowTable({.tag = "LevelTbl"}) {}
    // The check after each round looks up the last row by its id with this.
    const Level* level(int id) const { return Find(id); }
    using RowTable::size;
};

// Most values follow from the id, so that rows differ: row 20,000 gets ChapterID 500, LevelID 0,
// IconID 21000, ConditionLevelID 19999 and the file of kitchen 8. SrcIds is the same in every row
// and has an empty list in the middle, which the check in main expects back.
void WriteTable(const std::string& name) {
    std::string text = "[\n";
    for (int id = 1; id <= kRows; ++id) {
        // A row of 700 characters or more would be cut off silently and spoil the JSON, so new
        // columns may need a larger buffer.
        char row[700];
        std::snprintf(
            row, sizeof row,
            R"(  {"ID": %d, "ChapterID": %d, "LevelID": %d, "FeeWaitingWeight": 60, "FeeRatio": 10, )"
            R"("ViewID": 24, "IconID": %d, "RewardID": 0, "ConditionLevelID": %d, "MoveTime": 2.5, )"
            R"("KeepTime": 12, "RecoverTime": 4.75, "IsOpen": 0, "IsShown": 1, "Name": "level %d", )"
            R"("File": "layout/kitchen_%d.json", "Objective": "{30,7,60}", "Incomes": "{%d,55,68}", )"
            R"("RoleIds": "{1,2,3,4}", "SrcIds": "[{201,202}.{}.{203}]"},)",
            id, id / 40, id % 40, 1000 + id, id - 1, id, id % 12, id);
        text.append(row).append("\n");
    }
    // Replaces the comma and line break after the last row with the closing bracket, as a comma
    // there would make the JSON invalid.
    text.replace(text.size() - 2, 2, "\n]");
    if (!Files::Get().Write(name, text)) std::abort();
}

}  // namespace

int main() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "larderfell-tables";
    std::filesystem::create_directories(folder);
    Files::Get().SetWritablePath(folder.string() + "/");
    // Files written to the writable folder are found again by name, since the same folder is the
    // search path.
    Files::Get().SetSearchPaths({folder.string()});
    Logger::SetEnabled(false);
    WriteTable("levels.json");

    double plain = 1e9, ours = 1e9;  // the best times, since other programs disturb some rounds
    for (int round = 0; round < kRounds; ++round) {
        // Reading the file is part of this time, because the table's Load starts from a file name
        // as well. The count makes sure that RapidJSON has parsed all rows.
        plain = std::min(plain, SecondsOf([] {
                             const std::string text = Files::Get().Read("levels.json");
                             rapidjson::Document document;
                             document.Parse(text.c_str(), text.size());
                             if (document.Size() != kRows) std::abort();
                         }));
        // A new table for every round, made outside the measured time, so that each load starts
        // without rows.
        LevelTbl table;
        ours = std::min(ours, SecondsOf([&] {
                            if (!table.Load("levels.json")) std::abort();
                        }));
        const Level* last = table.level(kRows);
        // Checked after the clock has stopped. "[{201,202}.{}.{203}]" must come back as three
        // lists, the middle one empty. The size is compared first, so the last row is looked into
        // only when all rows are there.
        if (table.size() != kRows || last->source_ids() != IntLists{{201, 202}, {}, {203}}) std::abort();
    }
    std::filesystem::remove_all(folder);
    const double ratio = ours / plain;
    std::printf("%d rows, 20 columns: RapidJSON %.1f ms, table %.1f ms\n%.2f\n", kRows, plain * 1e3,
                ours * 1e3, ratio);
    // If RapidJSON needs 100 ms, the table may take up to 150 ms.
    return ratio <= 1.5 ? 0 : 1;
}
