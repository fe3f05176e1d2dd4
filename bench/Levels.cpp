// Measures how many times faster 3,000 levels load from their binary form than from JSON. At least 3.
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "bench/Timing.h"
#include "engine/base/Files.h"

namespace {

// ChapterID and LevelID are made from the id in steps of 40, so level 3,000 gets ChapterID 75 and
// LevelID 0. The first number of Objective is the id itself, which SecondsToLoad reads back to
// check the last row.
constexpr int kLevels = 3'000, kRounds = 25;

void WriteLevels(const std::string& name) {
    std::string text = "[\n";
    for (int id = 1; id <= kLevels; ++id) {
        // snprintf cuts a row off after 1,199 characters without stopping the program, so a row
        // that grows needs a larger buffer.
        char row[1200];
        std::snprintf(
            row, sizeof row,
            R"(  {"ID": %d, "ChapterID": %d, "LevelID": %d, "FeeWaitingWeight": 60, "FeeRatio": 10, )"
            R"("GetKey": "{1,0,0}", "GetPhoto": "{0,0,0}", "GetExp": "{5,8,12}", "StartTime": "{1,1,1}", )"
            R"("WaitingTime": "{40,35,30}", "RecoverTime": "{5,5,4}", "ObjectiveType": "{1,3,1}", )"
            R"("Objective": "{%d,7,60}", "LimitType": "{2,2,1}", "Limit": "{5,6,60}", )"
            R"("ConditionType": "{0,0,4}", "RoleIds": "[{}.{}.{}]", "Incomes": "{34,55,68}", )"
            R"("PrefabIncomes": "{34,54,66}", "FoodsSize": "{5,8,10}", "MissionsSize": "{5,6,7}", )"
            R"("CellMaxSize": "{1,2,2}", "SrcIds": "[{}.{}.{}]", "SrcAddIds": "[{}.{}.{}]", )"
            R"("TargetsIds": "[{51022}.{51022,53012}.{51022,53012,51052}]", "PreferIds": "[{}.{}.{}]", )"
            R"("MoveTime": "{2,2,2}", "MissionTime": "{4,4,3}", "Appear": "{3,3,2}", "ReviveTimes": "{0,0,1}", )"
            R"("FailedReference": "{3,3,3}", "KeepTimeOffsets": "{0,0,0}", "LevelReward": "{0,0,0}", )"
            R"("LevelsFlowParams": "[{}.{}.{}]", "LevelsKParams": "[{}.{}.{}]", "DifficultyMinus": "[{}.{}.{}]"},)",
            id, id / 40, id % 40, id);
        text.append(row).append("\n");
    }
    // The last row leaves ",\n" at the end of the text. Those two characters become "\n]", as JSON
    // allows no comma after the last element.
    text.replace(text.size() - 2, 2, "\n]");
    if (!Files::Get().Write(name, text)) std::abort();
}

double SecondsToLoad(const std::string& name) {
    double best = 1e9;  // the best round, as other programs run beside
    for (int round = 0; round < kRounds; ++round) {
        // Each round fills a table of its own, made before the clock starts, so no round finds
        // rows of an earlier one.
        StaticLevelTbl table;
        best = std::min(best, SecondsOf([&] {
                            if (!table.Load(name)) std::abort();
                        }));
        const StaticLevel* last = table.static_level(kLevels);
        // A load that loses rows ends the program instead of passing for a fast one. The size is
        // compared first, so the last level is read only when the count is right.
        if (table.static_levels_size() != kLevels || last->level_objective(1) != kLevels) std::abort();
    }
    return best;
}

}  // namespace

int main() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "larderfell-levels";
    std::filesystem::create_directories(folder);
    Files::Get().SetWritablePath(folder.string() + "/");
    // The writable folder is also the only search path, so the bare file names used for writing
    // are found again when loading.
    Files::Get().SetSearchPaths({folder.string()});
    Logger::SetEnabled(false);
    WriteLevels("levels.json");
    // The converter's path is relative, so this must run from the project's folder, with node on
    // the path.
    const std::string convert = "node tools/level-binary.mjs " + (folder / "levels.json").string() + " " +
                                (folder / "levels.bin").string();
    if (std::system(convert.c_str()) != 0) return 1;
    Files::Get().ForgetLookups();

    const double json = SecondsToLoad("levels.json"), binary = SecondsToLoad("levels.bin");
    std::filesystem::remove_all(folder);
    std::printf("%d levels: JSON %.2f ms, binary %.2f ms\n%.2f\n", kLevels, json * 1e3, binary * 1e3,
                json / binary);
    return json / binary >= 3 ? 0 : 1;
}
