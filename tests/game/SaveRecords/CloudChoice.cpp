/*
 * Tests what becomes of two different saves of one account, on the device and in the cloud. Check
 * asks the service to compare them and plays its result, Choose lets the selector decide whether
 * to ask the player, and take or keep on the screen makes the choice. A save is replaced only
 * after the service has confirmed the choice, so the calls must come in this order. The state of
 * the check, kept in Records(), links the steps: until it is complete, saves that the game makes
 * by itself stay on the device.
 */
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "tests/game/SaveRecords/FakeLists.h"
#include "tests/game/SaveRecords/FakeScreen.h"
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

class CloudChoice : public RecordFixture {
protected:
    // This device is at level 3, another one has brought the cloud to level 5.
    CloudChoice() {
        LogIn("u1001");
        SaveInCloud("5", "cloud");
        // Written last and not uploaded, so the cloud keeps level 5 while the device falls back to
        // level 3.
        Write("3", "local");
    }

    static void Write(const std::string& level, const std::string& notes) {
        // Ten gems per level, so "5 cloud 50" and "3 local 30" show at a glance whose records were
        // read, and a mixture such as "3 cloud 50" stands out.
        Records().SetIntRecord(kGems, Value(level).AsInt() * 10);
        Records().SetStringRecord(kLevels, level);
        Records().SetStringRecord(kNotes, notes);
    }
    void SaveInCloud(const std::string& level, const std::string& notes) {
        Write(level, notes);
        Records().ForceUploadLocalRecordsToOstrelCloud({}, {});
        cloud_.Answer("SaveOstrelsStorageSuccessCallBack");
        // Later checks of what was asked must not find this upload. The restart then ends the
        // session that made it, so each test begins with saves that nobody has compared yet.
        cloud_.requests.clear();
        Restart();
        LogIn("u1001");
    }
    void Check(int result) {
        Records().CheckOstrelRecords({});
        // The three values are the result, a code and a message.
        cloud_.Answer("CheckOstrelRecordCallback", {result, 0, ""});
    }
    // True if the player is asked. begun_ and ended_ count the callbacks, and stay 0 if there is
    // no question.
    bool Choose() {
        return selector_.SelectSDKOnlineAndLocal([this] { ++begun_; }, [this] { ++ended_; });
    }
    // Gives level, notes and gems in the same order as Here, so that both sides can be compared
    // with the same text.
    std::string InCloud() const {
        return Guard().GetOstrelRecord(kLevels, "", true).AsText() + " " +
               Guard().GetOstrelRecord(kNotes, "", true).AsText() + " " +
               Guard().GetOstrelRecord(kGems, 0, true).AsText();
    }
    static std::string Here() {
        return Records().GetStringRecord(kLevels) + " " + Records().GetStringRecord(kNotes) + " " +
               std::to_string(Records().GetIntRecord(kGems));
    }

    FakeLists lists_;
    FakeScreen screen_;
    GameRecordSelector selector_{screen_};
    int begun_ = 0, ended_ = 0;
};

TEST_F(CloudChoice, TheCloudsSaveTakesThePlaceOfTheLocalOne) {
    Check(ECheckRecordResultType_Online);
    ASSERT_TRUE(Choose());
    EXPECT_EQ(screen_.theirs.level_id_, 5);
    const Value::Map cloud = cloud_.records;
    screen_.take();
    cloud_.records = cloud;  // the cloud sends its save again: take() dropped the device's copy
    EXPECT_TRUE(screen_.waiting);
    cloud_.Answer("UpdateOstrelRecordSuccessCallBack");
    screen_.Pass(0);
    EXPECT_FALSE(screen_.waiting);
    EXPECT_EQ(Here(), "5 cloud 50");
    // The lists are cleared once when the save changes. The 11 below means that each callback ran
    // exactly once.
    EXPECT_EQ(lists_.cleared, 1);
    EXPECT_EQ(begun_ * 10 + ended_, 11);

    // The next upload must send the save that was taken and not bring back the one it replaced.
    Records().UploadLocalRecordsToOstrelRecords();
    EXPECT_EQ(InCloud(), "5 cloud 50");
    Restart();
    EXPECT_EQ(Here(), "5 cloud 50");
}

TEST_F(CloudChoice, ACloudThatReadsEmptyReplacesNothing) {
    Check(ECheckRecordResultType_Online);
    ASSERT_TRUE(Choose());
    screen_.take();  // drops the device's copy of the cloud's save
    // The service reports success, yet there are no records to read. The device's save must stay,
    // the player is told of the failure, and nothing goes up.
    cloud_.Answer("UpdateOstrelRecordSuccessCallBack");
    EXPECT_EQ(Here(), "3 local 30");
    EXPECT_EQ(screen_.failures, 1);
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage")) << "over the save that the player chose";
}

TEST_F(CloudChoice, WhoIsNotLoggedInChangesNeitherSave) {
    Check(ECheckRecordResultType_Online);
    ASSERT_TRUE(Choose());
    // The login ends between the question and the choice, so the choice can't be passed on.
    AuthManager::SharedAuthManager()->turn_state_ostrel_unlogin();
    screen_.take();
    screen_.Pass(0);
    EXPECT_FALSE(cloud_.Asked("UpdateOstrelRecord")) << "it would take this device's next save";
    EXPECT_TRUE(Records().is_database_state_checking_error());
    EXPECT_EQ(Here(), "3 local 30");
    EXPECT_EQ(InCloud(), "5 cloud 50");
    // 11 stands for one failure shown and one end reported.
    EXPECT_EQ(screen_.failures * 10 + ended_, 11);
}

TEST_F(CloudChoice, WhatTheCloudsSaveLacksIsNotLeftOfTheLocalOne) {
    // Only this device has the text. A download replaces the whole save, so it must go and not mix
    // with the cloud's records.
    Records().SetStringRecord(kInfo, "local");
    // Written past Records(), so it is no part of the save and has to survive the download.
    RecordInterface::SharedRecordInterface()->SetString("account", "the device's own");
    ASSERT_TRUE(Records().DownloadDataFromOstrelRecords());
    EXPECT_EQ(Records().GetStringRecord(kInfo, "none"), "none");
    EXPECT_EQ(RecordInterface::SharedRecordInterface()->GetString("account", ""), "the device's own");
}

TEST_F(CloudChoice, OnlyTextsThatAreFitAreTakenOver) {
    cloud_.records["l"] = "";  // progress is never empty
    cloud_.records["i"] = "";
    Records().SetStringRecord(kInfo, "local");
    ASSERT_TRUE(Records().DownloadDataFromOstrelRecords());
    // The empty level is refused and 3 stays, but this doesn't hold up the others: the notes and
    // gems of the cloud are taken.
    EXPECT_EQ(Here(), "3 cloud 50");
    EXPECT_EQ(Records().GetStringRecord(kInfo, "none"), "");
    // A slash or two quotes in a row make a text unfit, and the empty one from before stays. A
    // single quote, tried after the loop, is accepted.
    for (const char* text : {"a/b", "a''b"}) {
        cloud_.records["i"] = text;
        Records().DownloadDataFromOstrelRecords();
        EXPECT_EQ(Records().GetStringRecord(kInfo), "");
    }
    cloud_.records["i"] = "a'b";
    Records().DownloadDataFromOstrelRecords();
    EXPECT_EQ(Records().GetStringRecord(kInfo), "a'b");
}

// A text that isn't taken over from the cloud doesn't stop the comparison of the saves.
TEST_F(CloudChoice, AnOddTextStopsNoSaves) {
    for (const char* text : {"a/b", "a''b"}) {
        // The upload leaves both sides at level 3 with 30 gems, so only the odd text could keep
        // the comparison from finding them equal.
        SaveInCloud("3", "cloud");
        cloud_.records["i"] = text;
        Check(ECheckRecordResultType_Online);
        EXPECT_FALSE(Choose());
        EXPECT_TRUE(Records().is_database_state_complete()) << text;
    }
}

TEST_F(CloudChoice, AForcedSaveThatFailsLeavesTheRecordsUnchecked) {
    Check(ECheckRecordResultType_Online);
    std::string heard;
    Records().ForceUploadLocalRecordsToOstrelCloud({}, [&](const std::string& message) { heard = message; });
    // The caller hears only the error_msg from the JSON, not the whole answer.
    cloud_.Answer("SaveOstrelsStorageFailedCallBack", {R"({"error_msg": "full"})"});
    EXPECT_EQ(heard, "full");
    // The forced save was to settle the question. As it failed, the records count as not compared,
    // and the game's own saves are held back again.
    EXPECT_TRUE(Records().is_database_state_discoverdata());
    cloud_.requests.clear();
    Records().SaveOstrelStorageToCloud({}, {}, false, false);
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage")) << "at the next pause";
}

TEST_F(CloudChoice, ASecondUploadAnswersTheFirstOneToo) {
    std::string heard;
    // The second upload begins before the first is answered. The single success must reach both
    // callbacks, in the order in which they came.
    for (const char* who : {"a", "b"})
        Records().ForceUploadLocalRecordsToOstrelCloud([&heard, who] { heard += who; }, {});
    cloud_.Answer("SaveOstrelsStorageSuccessCallBack");
    EXPECT_EQ(heard, "ab");
}

// The account may have changed since the save, but its records tell whose key they are encoded with.
TEST_F(CloudChoice, TheCloudsSaveIsReadWithItsOwnKey) {
    LogIn("x2002");
    EXPECT_EQ(InCloud(), "5 cloud 50");
}

TEST_F(CloudChoice, TheLocalSaveTakesThePlaceOfTheClouds) {
    Check(ECheckRecordResultType_Online);
    ASSERT_TRUE(Choose());
    screen_.keep();
    // The device's save goes up only now, after the service has accepted it as the chosen one.
    cloud_.Answer("UpdateOstrelRecordSuccessCallBack");
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
    EXPECT_EQ(Here(), "3 local 30");
    EXPECT_EQ(InCloud(), "3 local 30");
}

TEST_F(CloudChoice, AFailedOrMissingAnswerChangesNeitherSave) {
    const Value::Map cloud = cloud_.records;
    // One round gets a failure, the other no answer at all.
    for (const bool answers : {true, false}) {
        Check(ECheckRecordResultType_Online);
        ASSERT_TRUE(Choose());
        screen_.take();
        // take() drops the device's copy of the cloud's save. Putting it back lets the last check
        // see whether anything was written over it.
        cloud_.records = cloud;
        if (answers) cloud_.Answer("UpdateOstrelRecordFailedCallBack", {"no net"});
        // Ends the round that has no answer. In the round that failed already, it must not report
        // a second failure.
        screen_.Pass(30);
        screen_.Pass(0);
        cloud_.Answer("UpdateOstrelRecordSuccessCallBack");  // too late
        screen_.Pass(0);
        EXPECT_TRUE(Records().is_database_state_checking_error());
        EXPECT_EQ(Here(), "3 local 30");
        EXPECT_EQ(InCloud(), "5 cloud 50");
    }
    // One per round, so neither the timeout after a failure nor the late success has counted
    // again.
    EXPECT_EQ(screen_.failures, 2);
    EXPECT_EQ(ended_, 2);

    // The service now takes this device's save for the chosen one.
    Restart();
    LogIn("u1001");
    Check(ECheckRecordResultType_Local);
    // The service's result alone must not settle a choice that failed before the restart. The
    // player is asked once more, and only then does the same result complete the check.
    EXPECT_FALSE(Records().is_database_state_complete());
    ASSERT_TRUE(Choose());
    screen_.keep();
    cloud_.Answer("UpdateOstrelRecordSuccessCallBack");
    Check(ECheckRecordResultType_Local);
    EXPECT_TRUE(Records().is_database_state_complete());
}

// If the comparison fails, the cloud's save still counts as the newer one.
TEST_F(CloudChoice, ASaveThatCannotBeReadIsNotOverwritten) {
    cloud_.records["gc"] = "damaged";
    // The same level as on the device, so that only the damaged value stands between the two
    // saves.
    cloud_.records["l"] = "3";
    Check(ECheckRecordResultType_Online);
    EXPECT_FALSE(Choose());
    EXPECT_TRUE(Records().is_database_state_checking_error());
    // A changed record would normally be passed on. The damaged value must still be there
    // afterwards, since it may belong to the better save.
    Records().SetIntRecord(kGems, 31);
    EXPECT_EQ(cloud_.records["gc"], Value("damaged"));
}

TEST_F(CloudChoice, ASaveThatComesWithoutItsRecordsIsNotOverwritten) {
    cloud_.records.clear();
    // The service calls the cloud's save the newer one, but none can be read. That is an error and
    // not an empty save, so the upload below must be held back.
    Check(ECheckRecordResultType_Online);
    EXPECT_FALSE(Choose());
    EXPECT_TRUE(Records().is_database_state_checking_error());
    Records().SaveOstrelStorageToCloud({}, {}, false, false);
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage"));
}

TEST_F(CloudChoice, NobodyIsAskedWithoutNeed) {
    struct Case {
        const char* what;
        const char* cloud_level;
        bool in_level, has_view;
        EOstrelsDatabaseCheckState after;
    };
    // Where the cloud has nothing better, the check is complete without a question. Where the
    // player can't be asked now, it stays open, and so does the block on uploads.
    for (const Case& it :
         {Case{"equal saves", "3", false, true, EOstrelsDatabaseCheckState_Complete},
          Case{"the local one is ahead", "2", false, true, EOstrelsDatabaseCheckState_Complete},
          Case{"a level runs", "5", true, true, EOstrelsDatabaseCheckState_DiscoverData},
          Case{"no view", "5", false, false, EOstrelsDatabaseCheckState_DiscoverData}}) {
        // Without gc, the gems are read from g, where a plain number can be put. 30 equals the
        // device's gems, so the cases differ in level only.
        cloud_.records.erase("gc");
        cloud_.records["g"] = 30;
        cloud_.records["l"] = it.cloud_level;
        Check(ECheckRecordResultType_Online);
        screen_.in_level = it.in_level;
        screen_.has_view = it.has_view;
        EXPECT_FALSE(Choose()) << it.what;
        EXPECT_EQ(Records().is_database_state_complete(), it.after == EOstrelsDatabaseCheckState_Complete)
            << it.what;
        EXPECT_EQ(Records().is_database_state_discoverdata(),
                  it.after == EOstrelsDatabaseCheckState_DiscoverData)
            << it.what;
    }
    // Without a question, neither callback may run.
    EXPECT_EQ(begun_ + ended_, 0);
}

// This device is two levels ahead. That alone doesn't let its save win without a question.
TEST_F(CloudChoice, NothingThatOnlyTheCloudHasGoesWithoutAQuestion) {
    struct Case {
        const char* what;
        int gems;
        const char *orders, *stacks;
        bool asks;
    };
    Records().SetStringRecord(kStacks, "2");
    Records().SetStringRecord(kOrders, "[{t1,pack};{t2,pack}]");
    // The device has 30 gems, a stock of 2 and the orders t1 and t2. So 31 gems, the order t3 or a
    // stock of 3 would be lost and need a question. In the last case nothing would be, as the
    // sequence of the orders doesn't matter.
    for (const Case& it :
         {Case{"more gems", 31, "[{t1,pack}]", "2", true}, Case{"another order", 0, "[{t3,pack}]", "2", true},
          Case{"more in stock", 0, "[{t1,pack}]", "3", true},
          Case{"nothing that this device lacks", 20, "[{t2,pack};{t1,pack}]", "1", false}}) {
        cloud_.records["l"] = "1";
        cloud_.records.erase("gc");
        cloud_.records["g"] = it.gems;
        cloud_.records["o"] = it.orders;
        cloud_.records["st"] = it.stacks;
        Check(ECheckRecordResultType_Online);
        EXPECT_EQ(Choose(), it.asks) << it.what;
        EXPECT_EQ(Records().is_database_state_discoverdata(), it.asks) << it.what;
    }
}

// The game stays open while another device brings the cloud to level 5, so its next upload is refused.
class Refused : public CloudChoice {
protected:
    Refused() {
        // This completes the check, so the game uploads by itself. Only then does the other
        // device's save appear in the cloud.
        Check(ECheckRecordResultType_Local);
        cloud_.records = {{"l", "5"}, {"g", 50}};
        Records().KeepInCloud();
        Refuse();
    }
    void Refuse() {
        // Cleared before the answer, so that what is asked from here on follows from the refusal.
        cloud_.requests.clear();
        cloud_.Answer("SaveOstrelsStorageFailedCallBack",
                      {R"({"error_code": 3, "error_msg": "please complete syncCompareStorage() first."})"});
    }
    // True if the cloud gets a save that the game makes by itself.
    bool ReachesTheCloud() {
        // A save can arrive by a request or directly in the records, so both are looked at. Each
        // call also adds one gem, which later checks have to allow for.
        const Value::Map before = cloud_.records;
        Records().SetIntRecord(kGems, Records().GetIntRecord(kGems) + 1);
        Records().KeepInCloud();
        return cloud_.Asked("SaveOstrelsStorage") || cloud_.records != before;
    }
};

TEST_F(Refused, NothingGoesUpBeforeTheSavesWereCompared) {
    // The refusal itself starts a new comparison. Until it is answered, and then until the player
    // has chosen, saves stay on the device.
    EXPECT_TRUE(cloud_.Asked("CheckOstrelRecord"));
    EXPECT_FALSE(ReachesTheCloud());
    cloud_.Answer("CheckOstrelRecordCallback", {int{ECheckRecordResultType_Online}, 0, ""});
    EXPECT_FALSE(ReachesTheCloud());
    ASSERT_TRUE(Choose());
    screen_.keep();
    cloud_.Answer("UpdateOstrelRecordSuccessCallBack");
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
    // 30 gems and one more for each of the two attempts above.
    EXPECT_EQ(InCloud(), "3 local 32");
}

TEST_F(Refused, TheNextStartAsksAgain) {
    for (const bool is_offline : {true, false}) {
        Restart();
        EXPECT_EQ(Here(), "3 local 30");
        EXPECT_EQ(cloud_.records["l"], Value("5"));
        if (is_offline) {
            EXPECT_FALSE(ReachesTheCloud());
            // Takes back the gem that the attempt added, since the next round expects 30 again.
            Records().SetIntRecord(kGems, 30);
        }
    }
    LogIn("u1001");
    Check(ECheckRecordResultType_Online);
    EXPECT_TRUE(Choose());
}

TEST_F(Refused, ASilentComparisonIsTriedAgain) {
    // 21 ticks of one second outlast the wait for the comparison's answer. The next save then
    // doesn't go up itself but starts a new comparison, whose result lets it through.
    for (int second = 0; second < 21; ++second) Scheduler::Get().Tick(1);
    cloud_.requests.clear();
    EXPECT_FALSE(ReachesTheCloud());
    EXPECT_TRUE(cloud_.Asked("CheckOstrelRecord"));
    cloud_.Answer("CheckOstrelRecordCallback", {int{ECheckRecordResultType_Local}, 0, ""});
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
}

// If the service refuses even after a comparison, the game compares again only with its next save.
TEST_F(Refused, ASecondRefusalWaitsForTheNextTime) {
    cloud_.Answer("CheckOstrelRecordCallback", {int{ECheckRecordResultType_Local}, 0, ""});
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
    Refuse();
    // Comparing again at once could go on for ever: comparison, upload, refusal, comparison.
    EXPECT_FALSE(cloud_.Asked("CheckOstrelRecord"));
    EXPECT_FALSE(ReachesTheCloud());
    EXPECT_TRUE(cloud_.Asked("CheckOstrelRecord"));
}

TEST_F(CloudChoice, WhatWasWrittenBeforeTheCheckReachesTheCloudAfterIt) {
    EXPECT_EQ(InCloud(), "5 cloud 50");
    std::string heard;
    Records().CheckOstrelRecords([&](int result, int code, const std::string& message) {
        heard += std::to_string(result) + std::to_string(code) + message;
    });
    // The same answer comes twice. "14m" is the result 1, the code 4 and the message, heard once.
    for (int answer = 0; answer < 2; ++answer)
        cloud_.Answer("CheckOstrelRecordCallback", {int{ECheckRecordResultType_Local}, 4, "m"});
    EXPECT_EQ(heard, "14m") << "a repeated answer is none";
    EXPECT_EQ(InCloud(), "3 local 30");
    EXPECT_TRUE(cloud_.Asked("SetOstrelLabelToCloud"));
    RecordInterface::SharedRecordInterface()->SetInt("start", 177);  // edited by hand
    // The service refuses because the label is there already, which counts as done. So the mark is
    // set, and the later call doesn't ask for it again.
    cloud_.Answer("SetOstrelLabelToCloudFailedCallBack", {735, "labelled already"});
    EXPECT_TRUE(Records().CheckRecordGuardMark(GuardMark_Mark));
    EXPECT_EQ(Records().GetIntRecord(46), 0) << "the mark makes no edited value good";
    Records().SetOstrelLabelToCloudMark(false);
    EXPECT_FALSE(cloud_.Asked("SetOstrelLabelToCloud"));
}

// The save of another account may be further than this device's records.
TEST_F(CloudChoice, ACheckCountsForItsAccountOnly) {
    const auto reaches_the_cloud = [this] {
        // Emptied, so that any record found afterwards must have come from this attempt.
        cloud_.records.clear();
        Records().SetIntRecord(kGems, Records().GetIntRecord(kGems) + 1);
        Records().SaveOstrelStorageToCloud({}, {}, false, false);
        return cloud_.Asked("SaveOstrelsStorage") || !cloud_.records.empty();
    };
    Check(ECheckRecordResultType_Local);
    EXPECT_TRUE(reaches_the_cloud());
    LogIn("x2002");
    // The comparison was made for u1001 and says nothing about the save of x2002.
    EXPECT_FALSE(reaches_the_cloud());

    Records().CheckOstrelRecords({});
    LogIn("x3003");
    // Asked for x2002 but answered when x3003 is logged in, so the result must count for neither.
    // Only a check of its own opens the cloud to x3003.
    cloud_.Answer("CheckOstrelRecordCallback", {int{ECheckRecordResultType_Local}, 0, ""});
    EXPECT_FALSE(reaches_the_cloud()) << "after a late answer";
    Check(ECheckRecordResultType_Local);
    EXPECT_TRUE(reaches_the_cloud());
}

TEST_F(CloudChoice, ASaveIsRefusedUntilTheCheckIsThrough) {
    std::string messages;
    const auto failed = [&](const std::string& message) { messages += message + ";"; };
    Records().SaveOstrelStorageToCloud({}, failed, false, false);
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage"));
    // With true as the third argument the save goes up although nothing was compared.
    Records().SaveOstrelStorageToCloud({}, failed, true, false);
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
    cloud_.Answer("SaveOstrelsStorageFailedCallBack", {R"({"error_code": 5, "error_msg": "full"})"});
    // The first message is the game's own text, since that save never left the device. The second
    // is the error_msg of the service.
    EXPECT_EQ(messages, GameStringTbl::SharedGameStringTbl()->str(78) + ";full;");
}

}  // namespace
