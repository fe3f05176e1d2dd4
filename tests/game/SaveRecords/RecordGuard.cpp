/*
 * Checks that guarded records keep their values through account changes, restarts, table updates
 * and failed writes, and that edited plain copies aren't taken. The cipher is tested by itself.
 * The other tests write through the manager, and several then reach past it into RecordInterface
 * to change or delete a stored copy before they read again. Restart drops what is held in memory,
 * so the reads after it show what was stored.
 */
#include "Implementary/SaveRecords/RecordGuard.h"

#include <sys/resource.h>

#include <csignal>

#include "Implementary/SaveRecords/RecordCipher.h"
#include "engine/base/Log.h"
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

class RecordGuardTest : public RecordFixture {};

TEST(RecordCipher, ReadsOnlyWhatItWroteWithTheSameSignAndKey) {
    const std::string text = RecordCipher::EncodeString("150", "gems", "u1001");
    ASSERT_EQ(text.substr(0, 1), "C");
    std::string other_marker = text, edited = text;
    // A different first character still decodes below, while a changed last one gives no value.
    other_marker[0] = 'X';
    edited.back() = edited.back() == 'A' ? 'B' : 'A';
    const std::optional<std::string> none;
    EXPECT_EQ(RecordCipher::DecodeString(text, "gems", "u1001"), "150");
    EXPECT_EQ(RecordCipher::DecodeString(other_marker, "gems", "u1001"), "150");
    EXPECT_EQ(RecordCipher::DecodeString(edited, "gems", "u1001"), none);
    EXPECT_EQ(RecordCipher::DecodeString(text, "coins", "u1001"), none);
    EXPECT_EQ(RecordCipher::DecodeString(text, "gems", "g1001"), none);
    EXPECT_EQ(RecordCipher::DecodeString(text.substr(0, 33), "gems", "u1001"), none);
    // An empty text decodes to an empty text, not to none, so callers can tell it from a damaged
    // one.
    EXPECT_EQ(RecordCipher::DecodeString("", "gems", "u1001"), "");
}

// The encoded text must stay the same, because older builds read it.
TEST(RecordCipher, KeepsItsForm) {
    EXPECT_EQ(RecordCipher::EncodeString("150", "gems", "u1001"),
              "C34b5d53ea1f6972f23d6ff2da8a944c7ElRdQ0QEADA");
}

TEST_F(RecordGuardTest, ANewAccountChangesNoValue) {
    Guard().SetCurrentXorKey("u1001");
    Records().SetIntRecord(kGems, 150);
    Records().SetStringRecord(kNotes, "a note");
    Guard().SetCurrentXorKey("u1002");
    // Each round checks and then restarts, so the first reads the running manager and the second
    // what was stored.
    for (const char* when : {"at once", "after a restart"}) {
        EXPECT_EQ(Records().GetIntRecord(kGems), 150) << when;
        EXPECT_EQ(Records().GetStringRecord(kNotes), "a note") << when;
        Restart();
        Guard().CheckRecords();
    }
}

TEST_F(RecordGuardTest, PlayBeforeALateLoginCounts) {
    Records().SetIntRecord(kGems, 150);
    Records().SetStringRecord(kNotes, "before");
    Guard().SetCurrentXorKey("u1001");
    EXPECT_EQ(Records().GetStringRecord(kNotes), "before");
    Records().SetStringRecord(kNotes, "after");
    Restart();
    EXPECT_EQ(Records().GetStringRecord(kNotes), "after");
    EXPECT_EQ(Records().GetIntRecord(kGems), 150);
}

TEST_F(RecordGuardTest, AValueEditedByHandIsNotTaken) {
    Guard().SetCurrentXorKey("u1001");
    Records().SetIntRecord(kGems, 150);
    RecordInterface& store = *RecordInterface::SharedRecordInterface();
    // Goes past the guard and changes the plain copy only; the encoded one still says 150.
    store.SetInt("gems", 999);
    EXPECT_EQ(Records().GetIntRecord(kGems), 150);

    // Now only the plain copy is left, and it isn't taken either: the read gives the fallback -1.
    store.DeleteValueForKey(EncodedKey(kGems));
    for (const char* when : {"at once", "after a restart"}) {
        EXPECT_EQ(Records().GetIntRecord(kGems, -1), -1) << "with its encoded copy taken away, " << when;
        Restart();
        Guard().CheckRecords();
    }

    store.SetString(EncodedKey(kGems), "C0123");
    EXPECT_EQ(Records().GetIntRecord(kGems, -1), -1);
    // A change of key must not encode the plain copy anew, or an edited value would pass as a real
    // one.
    Guard().SetCurrentXorKey("u1002");
    EXPECT_EQ(Records().GetIntRecord(kGems, -1), -1) << "a new account makes no damaged value good";
    Records().SetIntRecord(kGems, 7);
    EXPECT_EQ(Records().GetIntRecord(kGems, -1), 7);
}

// An empty text is a value of its own: the read gives neither the fallback nor the "old" from
// before the login.
TEST_F(RecordGuardTest, AnEmptyTextStaysEmpty) {
    Records().SetStringRecord(kNotes, "old");
    Guard().SetCurrentXorKey("u1001");
    Records().SetStringRecord(kNotes, "");
    Restart();
    EXPECT_EQ(Records().GetStringRecord(kNotes, "fallback"), "");
}

// Plain copies are read if the live team switches that on, and from archives saved without the guard.
TEST_F(RecordGuardTest, ReadingPlainCopiesLosesNoTextThatHasNone) {
    Records().SetStringRecord(kNotes, "before the login");
    Guard().SetCurrentXorKey("u1001");
    Records().SetStringRecord(kNotes, "a note");
    Records().SetIntRecord(kGems, 150);
    RecordInterface::SharedRecordInterface()->SetInt("gems", 151);
    Guard().SetPlainRead(true);
    EXPECT_EQ(Records().GetStringRecord(kNotes), "a note");
    EXPECT_EQ(Records().GetIntRecord(kGems), 151);
    Guard().SetPlainRead(false);
    // With the switch off again, "plain" in the mark record has plain copies read, so gems still
    // gives 151.
    RecordInterface::SharedRecordInterface()->SetString("mark", "plain");
    EXPECT_EQ(Records().GetStringRecord(kNotes), "a note");
    EXPECT_EQ(Records().GetIntRecord(kGems), 151);
}

TEST_F(RecordGuardTest, TheAccountBringsBackALostKey) {
    AuthManager::SharedAuthManager()->ostrel_user_id_ = "u1001";
    AuthManager::SharedAuthManager()->Save();
    Guard().SetCurrentXorKey("u1001");
    Records().SetStringRecord(kNotes, "a note");
    // The guard's own record is damaged here and deleted further down; both times the key has to
    // come from the saved user id.
    RecordInterface::SharedRecordInterface()->SetString(EncodedKey(RecordGuard::kGuardInfoRecord), "damaged");
    Restart();
    EXPECT_EQ(Records().GetStringRecord(kNotes), "a note");

    Records().SetIntRecord(kGems, 150);
    RecordInterface::SharedRecordInterface()->SetInt("gems", 999);
    RecordInterface::SharedRecordInterface()->DeleteValueForKey(EncodedKey(RecordGuard::kGuardInfoRecord));
    Restart();
    EXPECT_EQ(Records().GetIntRecord(kGems), 150) << "an edited value";
}

TEST_F(RecordGuardTest, ARecordGuardedSinceAnUpdateKeepsItsValue) {
    const std::string rows = disk_.Get("records.json");
    const auto update = [this](const std::string& table) {
        disk_.Put("records.json", table);
        RecordTbl::SharedRecordTbl()->Clear();
        RecordTbl::SharedRecordTbl()->Load(disk_ / "records.json");
        Restart();
    };
    std::string earlier = rows;
    // The earlier table has one more field in the notes row, which makes notes a record that isn't
    // guarded yet.
    earlier.insert(earlier.find(R"("Name": "notes")"), R"("Confuse": 1, )");
    update(earlier);
    LogIn("u1001");
    Records().SetIntRecord(kGems, 150);
    Records().SetStringRecord(kNotes, "a mail");
    RecordInterface::SharedRecordInterface()->SetString("mark", "mark");
    Value::Map save;
    Records().GetRecordsValueMap(save);

    update(rows);
    EXPECT_EQ(Records().GetStringRecord(kNotes), "a mail");
    // Overwritten so that "a mail" can only come out of the save.
    Records().SetStringRecord(kNotes, "another");
    ASSERT_TRUE(Records().ReplaceRecords(save, false));
    EXPECT_EQ(Records().GetStringRecord(kNotes), "a mail") << "from a save of that time";
    EXPECT_EQ(Records().GetIntRecord(kGems), 150);
}

TEST_F(RecordGuardTest, ADeletedRecordLeavesNoCopy) {
    Guard().SetCurrentXorKey("u1001");
    // One guarded and one plain record, so both ways of storing are covered; a copy left behind
    // would show as "text".
    for (const ERecordId id : {kNotes, kInfo}) {
        Records().SetStringRecord(id, "text");
        Records().DeleteRecordForKey(id);
        EXPECT_EQ(Records().GetStringRecord(id, "none"), "none") << id;
    }
}

TEST_F(RecordGuardTest, WhatAFullDiskRefusedIsStoredOnceThereIsRoom) {
    Guard().SetCurrentXorKey("u1001");
    Records().SetStringRecord(kNotes, "before");
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    // Only the soft limit drops to 1 byte; keeping the hard one lets the test raise it again.
    const rlimit full{1, limit.rlim_max};
    // By default this signal ends the process. Ignored, it lets the write fail with an error
    // instead.
    signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    Records().SetIntRecord(kGems, 7);
    Records().SetStringRecord(kNotes, "after");
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_EQ(Records().GetStringRecord(kNotes), "after");

    const auto stored = [this] {  // what a process killed now would leave
        // The files are copied while the settings are open, because the log beside the main file
        // may hold writes that the main file doesn't have yet.
        std::filesystem::copy(disk_ / "settings", disk_ / "killed");
        std::filesystem::copy(disk_ / "settings-wal", disk_ / "killed-wal");
        Settings killed;
        killed.Open(disk_ / "killed");
        const std::string notes = killed.GetText(EncodedKey(kNotes));
        const int gems = killed.GetInt("gems");
        killed.Close();
        // The copy throws if its target exists, and this runs twice.
        for (const char* end : {"", "-wal", "-backup"}) std::filesystem::remove(disk_ / "killed" + end);
        return RecordCipher::DecodeString(notes, "notes", "u1001").value_or("?") + std::to_string(gems);
    };
    // Nothing of the two refused writes is on disk: the old text is there, and 0 for gems that
    // were never stored.
    EXPECT_EQ(stored(), "before0");
    // Ticking the record cache has to bring the refused values to disk without a new write.
    for (int frame = 0; frame < 6; ++frame) Records().TickRecordCache(1);
    EXPECT_EQ(stored(), "after7");
}

TEST_F(RecordGuardTest, AReadOrWriteOfAnotherKindDoesNothingAndDevelopersHearOfIt) {
    std::string log;
    SetLogSink([&](std::string_view line) { log.append(line); });
    GameRecordManager::EnableDev();
    Records().SetIntRecord(kGems, 5);
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("isn't written")));
    Records().SetStringRecord(kGems, "six");
    Records().SetIntRecord(99, 5);
    GameRecordManager::DisableDev();
    // The sink refers to the local log, so it is taken off before that goes.
    SetLogSink({});
    EXPECT_THAT(log, testing::AllOf(testing::HasSubstr("record 7 isn't written"),
                                    testing::HasSubstr("record 99 isn't written")));
    EXPECT_EQ(Records().GetIntRecord(kGems), 5);
    EXPECT_EQ(Records().GetStringRecord(kGems, "none"), "none");
    EXPECT_EQ(Records().GetIntRecord(99, 1), 1);
}

}  // namespace
