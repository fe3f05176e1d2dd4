// The tables that the game is delivered with.
#include <rapidjson/document.h>

#include <filesystem>
#include <set>

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

TEST(Content, EveryTableLoadsWithoutAFault) {
    std::string faults;
    // Only lines with one of these phrases count as faults; a line that has two of them is added
    // twice. The sink writes to a local string, so it must be taken out before the test ends.
    SetLogSink([&](std::string_view line) {
        for (const char* fault : {"wrong kind", "no column reads", "did not load", ".json:"})
            if (line.find(fault) != line.npos) faults.append(line).append("\n");
    });
    SetDeveloperMode(true);
    ConfigManager* manager = ConfigManager::SharedConfigManager();
    // The manager is shared by the whole program, so the test empties it first and again when it
    // is done.
    manager->Clear();
    EXPECT_TRUE(manager->LoadConfig());
    manager->LoadGrowth();
    manager->LoadAreaOnline();
    manager->LoadGame(1);
    EXPECT_TRUE(manager->IsLoadGrowth());
    EXPECT_TRUE(manager->IsLoadGame());
    manager->Clear();
    BuildersDirector::PurgeBuildersDirector();
    SetDeveloperMode(false);
    SetLogSink({});
    EXPECT_EQ(faults, "");
}

// The later of two rows would silently take the place of the first.
TEST(Content, NoTableHasAnIdTwice) {
    for (const auto& entry : std::filesystem::directory_iterator(Files::Get().Root() + "data")) {
        const std::string file = entry.path().filename();
        rapidjson::Document json;
        json.Parse(Files::Get().Read("data/" + file).c_str());
        ASSERT_TRUE(json.IsArray()) << file;
        std::set<int> ids;
        for (const auto& row : json.GetArray()) {
            // A row's id is its ClassID where it has one, otherwise its ID; a row with both is
            // compared by ClassID alone.
            const char* key = row.IsObject() && row.HasMember("ClassID") ? "ClassID" : "ID";
            ASSERT_TRUE(row.IsObject() && row.HasMember(key) && row[key].IsInt()) << file;
            // insert reports false for an id that is already in the set.
            EXPECT_TRUE(ids.insert(row[key].GetInt()).second) << file << ": " << row[key].GetInt();
        }
    }
}

}  // namespace
