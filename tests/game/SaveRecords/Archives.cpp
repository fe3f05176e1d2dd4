/*
 * Tests how the save of one account takes the place of another's, on the device and in the cloud.
 * SaveOf makes the other player's save, Answer wraps it as a reply, and cloud_ delivers that reply
 * to a request which the selector must have made before. The selector then asks through screen_,
 * where the test takes or keeps, and its end is written to ended_. The last tests cover the move
 * of old records to the cloud, the exported file and the order in which two saves are ranked.
 */
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/SaveRecords/RecordCipher.h"
#include "engine/base/Clock.h"
#include "tests/game/SaveRecords/FakeLists.h"
#include "tests/game/SaveRecords/FakeScreen.h"
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

// Each test begins as u1001. A test that needs a second player uses x2002, whose save SaveOf makes
// before it logs the first one in again.
class Archives : public RecordFixture {
protected:
    Archives() { LogIn("u1001"); }

    // The save of a player with this id, in the form in which the cloud answers it.
    Value::Map SaveOf(const std::string& user, int gems, const std::string& notes) {
        const std::string mine = AuthManager::SharedAuthManager()->ostrel_user_id_;
        Value::Map local;
        Records().GetRecordsValueMap(local);
        // The login comes before the writes, because texts are encoded with the key of the account
        // that is logged in.
        LogIn(user);
        Records().SetIntRecord(kGems, gems);
        Records().SetStringRecord(kNotes, notes);
        // The level follows from the gems: 50 gems give level 5, which is further than the level 3
        // that tests set on the device.
        Records().SetStringRecord(kLevels, std::to_string(gems / 10));
        // Emptied first, so that the save holds only what this upload writes. The exchange below
        // leaves the cloud empty again for the test.
        cloud_.records.clear();
        Records().UploadLocalRecordsToOstrelRecords();
        const Value::Map save = std::exchange(cloud_.records, {});
        LogIn(mine);
        return save;
    }
    // Answer({}) is a success that brings no records, which is a case of its own below.
    Value::Map Answer(const Value::Map& save) const {
        return {{"is_success", true}, {"timestamp", 7}, {"vm", save}};
    }
    // Missing notes leave only the blank before the gems, as in " 50".
    static std::string Here() {
        return Records().GetStringRecord(kNotes) + " " + std::to_string(Records().GetIntRecord(kGems));
    }
    // Each call is appended, so ended_ shows how often and in which order the selector ended. It
    // stays empty if the selector never called back.
    GameRecordSelector::End Ended() {
        return [this](bool success, bool local) {
            ended_ += std::string(success ? "read" : "failed") + (local ? " local;" : " theirs;");
        };
    }
    // The player has chosen an account whose save is further, and is asked which save to keep.
    void BindAnAccountWithASave() {
        const Value::Map theirs = SaveOf("x2002", 50, "theirs");
        // Written after SaveOf, which has set level 5 through the same records. At level 3 the
        // device is behind, so there is something to ask.
        Records().SetStringRecord(kLevels, "3");
        Records().SetSyncSocialArchiveFlag(true);
        AuthManager::SharedAuthManager()->temp_user_id_ = "x2002";
        // A failed ASSERT leaves only this helper, and the test that called it goes on.
        ASSERT_TRUE(selector_.SureArchive({}, Ended()));
        cloud_.AnswerTo("GetArchive", Answer(theirs));
    }

    FakeLists lists_;
    FakeScreen screen_;
    GameRecordSelector selector_{screen_};
    std::string ended_;
};

TEST_F(Archives, AnotherAccountsSaveIsReadableHereAndInTheCloud) {
    const Value::Map theirs = SaveOf("x2002", 50, "theirs, and long enough");
    Records().SetIntRecord(kGems, 30);
    // A record that the other save lacks. It must go from the device, where the default "gone" is
    // then read, and from the cloud too.
    Records().SetStringRecord(kInfo, "only here");
    Records().UploadLocalRecordsToOstrelRecords();
    ASSERT_TRUE(Records().CopyArchiveToLocal(theirs, {}));
    EXPECT_EQ(Here(), "theirs, and long enough 50");
    EXPECT_EQ(Records().GetStringRecord(kInfo, "gone"), "gone");
    EXPECT_FALSE(cloud_.records.contains("i"));
    EXPECT_EQ(Guard().GetOstrelRecord(kNotes, "", true), Value("theirs, and long enough"));
    // The save came with the key of x2002, but what is in the cloud now must be encoded for the
    // account that plays here.
    EXPECT_EQ(Guard().GetXORKeyFromValueMap(cloud_.records, true), "u1001");
    Restart();
    EXPECT_EQ(Here(), "theirs, and long enough 50");
}

TEST_F(Archives, WhatCannotBeReadIsNoValue) {
    Value::Map theirs = SaveOf("x2002", 50, "theirs");
    theirs.erase("gi");  // the guard's record, which holds the key to encoded values
    ASSERT_TRUE(Records().CopyArchiveToLocal(theirs, {}));
    // The gems are stored plainly and still read as 50. The notes are encoded, so without the key
    // they read as empty and not as garbled text.
    EXPECT_EQ(Here(), " 50");
}

TEST_F(Archives, WhatIsNoSaveReplacesNone) {
    Records().SetIntRecord(kGems, 30);
    Value::Map broken = SaveOf("x2002", 50, "theirs");
    // Set again because SaveOf has written its 50 through the same records, and the last check
    // needs the device's own 30.
    Records().SetIntRecord(kGems, 30);
    broken.erase("g");
    broken.erase("gc");
    // The save has to be judged before the first record is replaced, or a refusal would leave a
    // mixture of both.
    EXPECT_FALSE(Records().CopyArchiveToLocal(broken, {}));
    EXPECT_FALSE(Records().CopyArchiveToLocal({}, {}));
    EXPECT_EQ(Records().GetIntRecord(kGems), 30);
}

TEST_F(Archives, ThePlayerTakesTheSaveOfAnOlderAccount) {
    const Value::Map theirs = SaveOf("x2002", 50, "theirs");
    Records().SetStringRecord(kLevels, "3");
    Records().SetSyncOldArchiveSocialInfo("facebook", "f1");
    Restart();
    LogIn("u1001");
    ASSERT_TRUE(selector_.SelectArchives({}, Ended())) << "the wait outlives a restart";
    // The first reply only names the older account. Its save is fetched with a second request, so
    // the two answers must come in this order.
    cloud_.AnswerTo("getOldUserInfo", {{"is_success", true}, {"user_id", "x2002"}});
    cloud_.AnswerTo("GetOldArchiveWithOldUserId", Answer(theirs));
    ASSERT_TRUE(screen_.asked);
    // 50 gems make level 5, against the 3 of this device.
    EXPECT_EQ(screen_.theirs.level_id_, 5);
    screen_.take();
    screen_.Pass(2);
    EXPECT_EQ(ended_, "read theirs;");
    EXPECT_EQ(Here(), "theirs 50");
    EXPECT_FALSE(Records().IsNeedSyncOldArchive());
    EXPECT_FALSE(selector_.SelectArchives({}, Ended())) << "nothing waits any more";
}

TEST_F(Archives, AConfirmedBindingBringsItsAccountAndItsSave) {
    BindAnAccountWithASave();
    screen_.take();
    screen_.Pass(2);
    EXPECT_EQ(ended_, "read theirs;");
    EXPECT_TRUE(cloud_.enabled);
    // With the save the account changes too: the cloud's records now carry the key of x2002, and
    // the restart below shows that the new login was stored.
    EXPECT_EQ(Guard().GetXORKeyFromValueMap(cloud_.records, true), "x2002");
    Restart();
    EXPECT_EQ(AuthManager::SharedAuthManager()->GetOstrelUserID(), "x2002");
    EXPECT_EQ(Here(), "theirs 50");
}

TEST_F(Archives, ARefusedSocialSaveLeavesUploadsOn) {
    BindAnAccountWithASave();
    EXPECT_FALSE(cloud_.enabled) << "while the player thinks";
    screen_.keep();
    EXPECT_TRUE(cloud_.enabled);
    // Keeping the own save changes nothing that the caller would have to read again, so the end
    // isn't reported.
    EXPECT_EQ(ended_, "");
    EXPECT_FALSE(selector_.SelectArchives({}, Ended())) << "the next start has nothing to ask";
}

TEST_F(Archives, WhoseGameEndsAtTheQuestionIsNotAskedAboutHisOwnSave) {
    BindAnAccountWithASave();
    // Unlike the wait for an older account's save, an open binding must not outlive the restart.
    Restart();
    LogIn("u1001");
    EXPECT_FALSE(selector_.SelectArchives({}, Ended()));
}

// Without its records, a save would count as equal to a new player's.
TEST_F(Archives, ASaveThatComesWithoutItsRecordsIsNotReplaced) {
    Records().SetSyncSocialArchiveFlag(true);
    AuthManager::SharedAuthManager()->temp_user_id_ = "x2002";
    ASSERT_TRUE(selector_.SureArchive({}, Ended()));
    // The reply reports success but has no records. It must end as a failure, with the old account
    // still logged in and nothing sent up.
    cloud_.AnswerTo("GetArchive", Answer({}));
    EXPECT_EQ(ended_, "failed theirs;");
    EXPECT_EQ(AuthManager::SharedAuthManager()->GetOstrelUserID(), "u1001");
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage"));
}

TEST_F(Archives, OnlyTheNewestRequestsAnswerCounts) {
    const Value::Map theirs = SaveOf("x2002", 50, "theirs");
    Records().SetStringRecord(kLevels, "3");
    Records().SetSyncSocialArchiveFlag(true);
    AuthManager::SharedAuthManager()->bound_social_type_ = {"facebook"};
    selector_.SelectArchives({}, Ended());
    // After the stop, the reply to the first request must neither ask the player nor end anything.
    selector_.StopSelectArchives();
    cloud_.AnswerTo("GetArchive", Answer(theirs));
    EXPECT_FALSE(screen_.asked);
    EXPECT_EQ(ended_, "");

    selector_.SelectArchives({}, Ended());
    // The second request gets no reply in time and ends by itself. The reply that follows is too
    // late to count.
    screen_.Pass(30);
    EXPECT_EQ(ended_, "failed local;") << "nobody waits for ever";
    EXPECT_FALSE(screen_.waiting);
    cloud_.AnswerTo("GetArchive", Answer(theirs));
    EXPECT_FALSE(screen_.asked);

    selector_.SelectArchives({}, Ended());
    // A failure that the service reports ends with "theirs", a timeout with "local". Neither
    // settles the matter, so the flag stays set.
    cloud_.AnswerTo("GetArchive", {{"is_success", false}});
    EXPECT_EQ(ended_, "failed local;failed theirs;");
    EXPECT_TRUE(Records().IsNeedSyncSocialArchive()) << "the next login asks again";
}

// An earlier version kept its records on the device only.
TEST_F(Archives, OldRecordsMoveToTheCloudOnlyWhereNoSaveIs) {
    Records().SetIntRecord(kGems, 30);
    Records().CheckOldLocalRecords();
    // Nothing may go up before the cloud has told whether it holds a save.
    EXPECT_TRUE(cloud_.records.empty());
    cloud_.AnswerTo("GetArchiveVersion", {{"is_success", false}});
    EXPECT_TRUE(Records().OnlyOldLocalRecords()) << "asked again at the next login";

    Records().CheckOldLocalRecords();
    // A timestamp other than 0 means that the cloud has a save. The old records stay on the
    // device, and the matter is settled without an upload.
    cloud_.AnswerTo("GetArchiveVersion", {{"is_success", true}, {"timestamp", 1700000000}});
    EXPECT_FALSE(cloud_.Asked("SaveOstrelsStorage"));
    EXPECT_FALSE(Records().OnlyOldLocalRecords());

    Records().SetBoolRecord(133, false);
    Records().CheckOldLocalRecords();
    // With a timestamp of 0 there is no save to lose, so the records go up. They count as moved
    // only after the upload has succeeded.
    cloud_.AnswerTo("GetArchiveVersion", {{"is_success", true}, {"timestamp", 0}});
    EXPECT_TRUE(cloud_.Asked("SaveOstrelsStorage"));
    cloud_.Answer("SaveOstrelsStorageSuccessCallBack");
    EXPECT_FALSE(Records().OnlyOldLocalRecords());
}

TEST_F(Archives, TheExportHoldsPlainAndEncodedValues) {
    std::string shared;
    // Takes the place of the host's share function and keeps its first argument, a JSON text with
    // the path of the file.
    HostCalls::Get().Register("com/orvane/tessmoor/bridge/androidnative/AndroidNativeShareBridge",
                              "shareFile", [&](const auto& is) { return shared = is[0].AsText(), Value(); });
    Files::Get().SetWritablePath(disk_.Path());
    // The file's name contains the time, so the clock stands still until the file is written.
    Clock::Get().Fix("2024-03-05 14:07:09");
    Records().SetIntRecord(kGems, 30);
    Records().SetStringRecord(kNotes, "a note");
    Records().ShareRecordsFile();
    Clock::Get().Release();
    const std::string name = "u1001-0_records_20240305140709.json";
    EXPECT_EQ(ZRJSONUtils::JSONStringToValueMap(shared)["filepath"], Value(disk_ / name));
    const Value file = ZRJSONUtils::JSONStringToValueMap(disk_.Get(name));
    const Value& records = file["userDefaultRoot"];
    EXPECT_EQ(records["gems"].AsInt(), 30);
    // The encoded value is stored under an encoded key, so its plain name must not appear.
    // Decoding needs the record's name and the user's id.
    EXPECT_TRUE(records["notes"].IsNone());
    EXPECT_EQ(RecordCipher::DecodeString(records[EncodedKey(kNotes)].AsText(), "notes", "u1001"), "a note");
}

// The result is seen from the changed save: 2 if it wins against base, 0 if base wins, 1 if
// neither does.
TEST(RecordSnapshots, TheFurtherSaveWinsThenTheLaterOne) {
    const RecordSnapshot base{.map_id_ = 2,
                              .map_coin_ = 5,
                              .gem_ = 5,
                              .coin_ = 5,
                              .level_id_ = 10,
                              .last_time_ = "2026|1|2|10|0|0"};
    const auto compare = [&](auto change) {
        RecordSnapshot other = base;
        change(other);
        return GameRecordManager::Compare(other, base);
    };
    // More coins alone decide nothing.
    EXPECT_EQ(compare([](auto& save) { save.coin_ = 99; }), 1);
    // Map 3 against 2 outweighs level 1 against 10.
    EXPECT_EQ(compare([](auto& save) { save.map_id_ = 3, save.level_id_ = 1; }), 2);
    // One gem fewer, 4 against 5, outweighs the four additional map coins.
    EXPECT_EQ(compare([](auto& save) { save.map_coin_ = 9, save.gem_ = 4; }), 0);
}

}  // namespace
