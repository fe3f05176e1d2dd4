/*
 * These tests check which keys the record table gathers from its rows and reports to the host as a
 * JSON array, and when Load reads a file. Files come from FakeTableWorld, and each test has a
 * table of its own.
 */
#include "Implementary/Data/Static/Core/RecordTbl.h"

#include "engine/base/HostCalls.h"
#include "tests/game/Data/FakeTableWorld.h"

namespace {

using Keys = std::vector<std::string>;

TEST(RecordTbl, CollectsTheKeysThatTheCloudKeeps) {
    const FakeTableWorld world;
    std::string told;
    HostCalls::Get().Register("QZDatabaseManager", "RegistOstrelAllKeys", [&](const auto& arguments) {
        told = arguments[0].AsText();
        return Value();
    });
    world.Write("records.json",
                R"([{"ID": 158, "Type": 3, "Name": "mark", "OstrelKey": "m", "AllowUpload": 1},
                    {"ID": 5, "Name": "five", "OstrelKey": "a5", "ConfuseOstrelKey": "c5"},
                    {"ID": 6, "Name": "six", "OstrelKey": "a6", "ConfuseOstrelKey": "c6", "AllowUpload": 1},
                    {"ID": 0, "OstrelKey": "a0", "ConfuseOstrelKey": "null", "AllowUpload": 1}])");
    RecordTbl table;
    ASSERT_TRUE(table.Load("records.json"));
    HostCalls::Get().Remove("QZDatabaseManager", "RegistOstrelAllKeys");

    // Row 5 gives both its keys and row 6, with AllowUpload, gives none, while "m" of row 158 is
    // listed in spite of it. The last two keys come from no row.
    EXPECT_EQ(told, R"(["a5","c5","m","xkx","xsx"])");
    EXPECT_EQ(table.records_allow_upload_count(), 5);
    Keys keys;
    table.GetOstrelKeys(keys, true);
    // "m" comes a second time here, so the list may hold duplicates.
    EXPECT_EQ(keys, (Keys{"a5", "c5", "m", "xkx", "xsx", "m"}));

    EXPECT_FALSE(table.record(0));
    EXPECT_EQ(table.record(5)->name(), "five");
    EXPECT_EQ(table.record_from_ostrel("m"), table.record(158));
    EXPECT_FALSE(table.record_from_ostrel(""));
    // Row 0 can't be found by id but can by its key, and the text "null" counts as no key.
    EXPECT_EQ(table.record_from_ostrel("a0")->confuse_ostrel_key(), "");
}

// A failed read leaves the table open for another try. After a good one Load returns true without
// looking at the file, until Clear.
TEST(RecordTbl, IsLoadedOnlyOnceAGoodFileWasRead) {
    const FakeTableWorld world;
    world.Write("broken.json", R"([{"ID": 5,)");
    world.Write("records.json", R"([{"ID": 5, "OstrelKey": "a5"}])");
    RecordTbl table;
    EXPECT_FALSE(table.Load("broken.json"));
    EXPECT_TRUE(table.Load("records.json"));
    EXPECT_EQ(table.records_size(), 1);
    EXPECT_TRUE(table.Load("broken.json")) << "not read again";
    table.Clear();
    EXPECT_FALSE(table.record_from_ostrel("a5"));
    EXPECT_FALSE(table.Load("broken.json"));
}

}  // namespace
