/*
 * Checks which A/B test groups a player ends up in and how they last from one launch to the next.
 * Offer hands rows to the table, which keeps the groups whose conditions the player meets, and Ids
 * tells which were kept. Groups marked as worked are saved to a record and come back through Load,
 * which also asks the platform for its tests. The user, clock, host calls, settings and records
 * are shared by the whole process, so the fixture puts them back after each test.
 */
#include <rapidjson/document.h>

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Clock.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Settings.h"

namespace {

class TestGroups : public testing::Test {
protected:
    // The user is reset by assignment, so the shared object stays where it is and pointers to it
    // remain good. The host calls must go as well: the handler in the last test refers to a local
    // string that is gone once the test returns.
    ~TestGroups() override {
        *user_ = UserInfo();
        HostCalls::Get().Clear();
        Clock::Get().Release();
        Settings::Get().Delete("DYNAMIC_AB_TEST_GROUP_INFOS");
        GameRecordManager::SharedGameRecordManager()->SetStringRecord(117, "");
        BuildersDirector::PurgeBuildersDirector();
    }

    // A failed ASSERT leaves only this function, so the test that called it goes on with an
    // unfilled table.
    static void Offer(ABTestGroupTbl& table, const std::string& tests) {
        rapidjson::Document json;
        json.Parse(tests.c_str());
        ASSERT_FALSE(json.HasParseError()) << tests;
        table.LoadTblFunc(json, false);
    }
    IntList Ids(const ABTestGroupTbl& table) const {
        IntList ids;
        for (const auto& [id, group] : table.ab_test_group_infos()) ids.push_back(id);
        return ids;
    }

    UserInfo* user_ = UserInfo::SharedUserInfo();
};

TEST_F(TestGroups, OnlyContentAheadOfThePlayerChangesAndOnlyOnce) {
    user_->last_chapter_progress_id_ = 4;
    ABTestGroupTbl table;
    // With progress at chapter 4, group 14 is out because its chapter isn't ahead. Group 12 takes
    // chapter 7, so 13, which wants 7 and 8, comes too late even though 8 is free. Group 15 gets
    // chapter 9, and the row without an ID is skipped.
    Offer(table, R"([{"ID": 12, "ChapterIds": "{7}"}, {"ID": 13, "ChapterIds": "{7,8}"},
                     {"ID": 14, "ChapterIds": "{4}"}, {"ID": 15, "ChapterIds": "{9}"}, {"TestName": "no id"},
                     {"ID": 16, "ChapterIds": "{20}"}])");
    EXPECT_EQ(Ids(table), (IntList{12, 15})) << table.status_log();
}

TEST_F(TestGroups, APlayerStaysInAGroupWhoseContentWasApplied) {
    ABTestGroupTbl table;
    Offer(table, R"([{"ID": 12, "TestName": "[A]^<b>*", "ChapterIds": "{7,8}", "Language": "{all,x}"},
                     {"ID": 13, "ChapterIds": "{10}"}, {"ID": 15, "ChapterIds": "{9}"}])");
    // Group 13 is accepted but not marked as worked, and so it isn't among the groups that the
    // next table loads.
    for (int id : {12, 15}) table.ab_test_group_infos(id)->is_worked_ = true;
    table.SaveAbTestGroupInfo();

    ABTestGroupTbl later;
    later.Load("");
    EXPECT_EQ(Ids(later), (IntList{12, 15}));
    const ABTestGroup* group = later.ab_test_group_infos(12);
    EXPECT_TRUE(group->is_worked_);
    EXPECT_EQ(group->chapter_ids(), (IntList{7, 8}));
    EXPECT_EQ(group->langues(), (TextList{"all", "x"}));
    // The record uses brackets, angle brackets and "^" to part its fields, as the text below
    // shows. Such signs in a name, and "*" too, are replaced by spaces one for one, so "]^<"
    // becomes three spaces.
    EXPECT_EQ(group->test_name(), " A   b  ");

    GameRecordManager::SharedGameRecordManager()->SetStringRecord(117, "[<5^0^{}^{}^{}^{}^{}^{}^{}>]");
    later.Load("");
    EXPECT_EQ(later.ab_test_group_infos_size(), 0) << "a row that lacks its last field";
}

TEST_F(TestGroups, EachConditionPicksItsPlayers) {
    // The "Language" cases compare with this answer, and the "Area" cases with the developer's
    // area code set below.
    HostCalls::Get().Register("Common", "GetSystemLanguage", [](const auto&) { return Value("en"); });
    user_->user_properties_ = {"phone", "purchasers"};
    user_->is_dev_ = true;
    user_->dev_area_code_ = "de";
    // One hour before the end of 31 January shows that the last day counts in full: a range up to
    // 20260131 is still open, one up to 20260130 is over.
    ASSERT_TRUE(Clock::Get().Fix("2026-01-31 23:00:00"));
    struct Case {
        const char* condition;
        bool met;
    };
    // An empty list isn't the same for each condition: "Channel" takes it as no limit,
    // "UserProperty" as met by nobody. A single date is no range and fails, while "{all}" passes.
    const Case cases[] = {
        {R"("Channel": "{}")", true},
        {R"("Channel": "{elsewhere}")", false},
        {R"("Area": "{de,fr}")", true},
        {R"("Area": "{us}")", false},
        {R"("UserProperty": "{purchasers}")", true},
        {R"("UserProperty": "{}")", false},
        {R"("Language": "{de}")", false},
        {R"("Language": "{en}")", true},
        {R"("Time": "{20260101,20260131}")", true},
        {R"("Time": "{20260101,20260130}")", false},
        {R"("Time": "{20260101}")", false},
        {R"("Time": "{all}")", true},
        {R"("Version": "{99.1}")", false},
        {R"("ChapterIds": "{1}")", true},  // a new player's first chapter
    };
    // Each case gets its own table, so that a group kept in one can't affect the next.
    for (const Case& c : cases) {
        ABTestGroupTbl table;
        Offer(table, R"([{"ID": 1, )" + std::string(c.condition) + "}]");
        EXPECT_EQ(table.ab_test_group_infos_size() == 1, c.met) << c.condition << table.status_log();
    }

    // The chosen group wins in both directions: 12 is kept although its area "us" doesn't fit the
    // player, and 11 is left out although it has no condition.
    user_->dev_ab_test_group_ = 12;
    ABTestGroupTbl table;
    Offer(table, R"([{"ID": 11}, {"ID": 12, "Area": "{us}"}])");
    EXPECT_EQ(Ids(table), IntList{12}) << "a developer chooses the group";
}

TEST_F(TestGroups, ThePlatformsTestsAreKeptForLaunchesWithoutThem) {
    std::string told = R"([{"ID": 3}])";
    // The handler takes the string by reference, so each change of it below is the platform's
    // answer to the next Load.
    HostCalls::Get().Register("AppActivity", "getABTestData", [&](const auto&) { return Value(told); });
    ABTestGroupTbl table;
    table.Load("");
    EXPECT_EQ(Ids(table), IntList{3});
    // "0" means that there are no tests to tell, and the earlier ones stay. Broken JSON further
    // down is treated differently: it leaves no group at all.
    told = "0";
    table.Load("");
    EXPECT_EQ(Ids(table), IntList{3});
    told = "[{";
    table.Load("");
    EXPECT_EQ(Ids(table), IntList{});
}

}  // namespace
