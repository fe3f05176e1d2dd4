/*
 * Writes records, closes the settings and opens them again, so that the values read come from the
 * disk.
 */
#include "Core/RecordInterface.h"

#include "engine/base/Settings.h"
#include "tests/TempFolder.h"

TEST(RecordInterface, ValuesOutliveTheGame) {
    TempFolder disk;
    RecordInterface& records = *RecordInterface::SharedRecordInterface();
    ASSERT_TRUE(Settings::Get().Open(disk / "records"));
    records.SetString("empty", "");
    records.SetInt("coins", -5);
    records.SetSafeString("safe", "text");
    records.SetSafeString("changed", "text");
    // A plain write over a safe value breaks it: GetSafeString then gives the default, not "more".
    records.SetString("changed", "more");
    Settings::Get().Close();

    ASSERT_TRUE(Settings::Get().Open(disk / "records"));
    // A stored empty text is not a missing one.
    EXPECT_EQ(records.GetString("empty", "default"), "");
    EXPECT_EQ(records.GetString("none", "default"), "default");
    EXPECT_EQ(records.GetInt("coins", 0), -5);
    EXPECT_EQ(records.GetSafeString("safe", "default"), "text");
    EXPECT_EQ(records.GetSafeString("changed", "default"), "default");
    records.DeleteValueForKey("coins");
    EXPECT_EQ(records.GetInt("coins", 7), 7);
    Settings::Get().Close();
}
