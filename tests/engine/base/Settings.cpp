/*
 * Checks that stored settings survive restarts, killed processes, damaged files, full disks and
 * missing rights. Values are read through the object that wrote them and again after closing and
 * opening, since only the second reading proves that they reached the disk. Closing leaves a
 * backup beside the store, and several tests damage or remove one of the two to see that the other
 * is used. When a value cannot be written, the setter answers false, fault() gives the reason, and
 * the value can still be read from memory.
 */
#include "engine/base/Settings.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/base/Log.h"
#include "tests/FullDisk.h"
#include "tests/TempFolder.h"

namespace {

class SettingsTest : public testing::Test {
protected:
    // Closes first, so that later reads have to come from the disk. A failed ASSERT_TRUE leaves
    // only this method; the calling test goes on.
    void Reopen() {
        settings.Close();
        ASSERT_TRUE(settings.Open(path));
    }

    TempFolder disk;
    std::string path = disk / "settings.db";
    Settings settings;
};

TEST_F(SettingsTest, ValuesSurviveARestart) {
    ASSERT_TRUE(settings.Open(path));
    // The smallest int is written as a difference because 2147483648 doesn't fit an int.
    EXPECT_TRUE(settings.SetInt("int", -2147483647 - 1));
    EXPECT_TRUE(settings.SetFloat("float", 0.1f));
    EXPECT_TRUE(settings.SetBool("bool", true));
    // The length is given because the text holds a zero byte, at which a plain literal would end:
    // one byte for "a", one zero and two for "é" make 4.
    EXPECT_TRUE(settings.SetText("text", std::string("a\0é", 4)));
    EXPECT_TRUE(settings.SetText("empty", ""));
    EXPECT_TRUE(settings.SetInt("gone", 1));
    EXPECT_TRUE(settings.Delete("gone"));
    // Deleting a key that doesn't exist is no failure.
    EXPECT_TRUE(settings.Delete("never there"));
    // The first pass reads from the store that was written, the second after Reopen at the end of
    // the first.
    for (const char* when : {"before", "after"}) {
        EXPECT_EQ(settings.GetInt("int"), -2147483647 - 1) << when;
        EXPECT_EQ(settings.GetFloat("float"), 0.1f) << when;
        EXPECT_TRUE(settings.GetBool("bool")) << when;
        EXPECT_EQ(settings.GetText("bool"), "1") << when;
        EXPECT_EQ(settings.GetText("text"), std::string("a\0é", 4)) << when;
        // A stored empty text is a value, so the fallback isn't used.
        EXPECT_EQ(settings.GetText("empty", "fallback"), "") << when;
        EXPECT_EQ(settings.GetInt("gone", 7), 7) << when;
        Reopen();
    }
}

// The child tells what it has written through a pipe; a value counts once its write returned.
TEST_F(SettingsTest, AKilledProcessLosesNothingThatWasWritten) {
    int in_batches = 0;
    for (int round = 0; round < 12; round++) {
        int told[2];
        ASSERT_EQ(pipe(told), 0);
        // Each round goes on with the file the last child was killed over, so the store has to
        // recover up to twelve times in a row.
        const pid_t child = fork();
        if (child == 0) {
            Settings own;
            if (!own.Open(path)) _exit(1);
            for (int i = own.GetInt("count") + 1;; i++) {
                if (i % 50 == 0) {
                    // The batch ends with this block, before "count" is set, so a kill can hit it
                    // between the two values.
                    Settings::Batch batch(own);
                    own.SetInt("first", i);
                    own.SetInt("second", i);
                }
                // The number is told only after SetInt has returned true, so no told number may be
                // missing from the store later.
                if (!own.SetInt("count", i) || write(told[1], &i, sizeof i) != sizeof i) _exit(1);
            }
        }
        // While the parent holds this end open, the reading loop below would wait forever after
        // the child's death.
        close(told[1]);
        int count = 0;
        // Waits for the first number, so that the child is surely writing when the random pause of
        // up to 30 ms begins.
        ASSERT_EQ(read(told[0], &count, sizeof count), static_cast<ssize_t>(sizeof count));
        usleep(rand() % 30'000);
        kill(child, SIGKILL);
        // Numbers told before the kill are still in the pipe; the last whole one stays in count.
        while (read(told[0], &count, sizeof count) == sizeof count) {
        }
        close(told[0]);
        waitpid(child, nullptr, 0);

        Settings after;
        ASSERT_TRUE(after.Open(path));
        EXPECT_GE(after.GetInt("count"), count);
        // The child may die after storing a value but before telling it, which puts the store one
        // ahead.
        EXPECT_LE(after.GetInt("count"), count + 1);
        EXPECT_EQ(after.GetInt("first"), after.GetInt("second")) << "a batch lands whole or not at all";
        in_batches = after.GetInt("first");
    }
    // Without this check the comparison of "first" and "second" could pass with both at 0, no
    // batch ever having been stored.
    EXPECT_GT(in_batches, 0);
}

TEST_F(SettingsTest, ABatchIsStoredWhole) {
    ASSERT_TRUE(settings.Open(path));
    Settings other;
    {
        Settings::Batch outer(settings);
        settings.SetInt("a", 1);
        {
            // The end of an inner batch stores nothing by itself; the outer one decides for both.
            Settings::Batch inner(settings);
            settings.SetInt("b", 2);
        }
        // The object that holds the batch sees its own values at once, while a second one on the
        // same file doesn't until the commit.
        EXPECT_EQ(settings.GetInt("b"), 2);
        ASSERT_TRUE(other.Open(path));
        EXPECT_FALSE(other.Has("b")) << "the outer batch is still open";
        other.Close();
        EXPECT_TRUE(outer.Commit());
    }
    ASSERT_TRUE(other.Open(path));
    EXPECT_EQ(other.GetInt("a") + other.GetInt("b"), 3);
}

// One kind of damage: harm changes the bytes of the closed store in place, and name becomes part
// of the test's name.
struct Damage {
    const char* name;
    std::function<void(std::string& bytes)> harm;
};

class SettingsDamage : public SettingsTest, public testing::WithParamInterface<Damage> {};

// The store is damaged after it was closed, which has left a backup of all values.
TEST_P(SettingsDamage, LosesNoOlderValue) {
    ASSERT_TRUE(settings.Open(path));
    {
        Settings::Batch batch(settings);
        // The letter changes from key to key, so a value restored under the wrong key would be
        // noticed: key27 holds fifty times "b".
        for (int i = 0; i < 3000; i++)
            settings.SetText("key" + std::to_string(i), std::string(50, 'a' + i % 26));
    }
    settings.Close();
    std::string bytes = disk.Get("settings.db");
    // The damage farthest into the file ends at byte 81920 + 8192 = 90112, so the store has to be
    // larger than that to be hit.
    ASSERT_GT(bytes.size(), 100'000u);
    GetParam().harm(bytes);
    disk.Put("settings.db", bytes);

    std::vector<std::string> log;
    SetLogSink([&](std::string_view line) { log.emplace_back(line); });
    EXPECT_TRUE(settings.Open(path));
    SetLogSink({});
    // The repair is reported in exactly one line, which names the store.
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr(path)));
    // The second pass shows that the repaired store was itself written to disk and takes new
    // values.
    for (const char* when : {"at once", "after a restart"}) {
        for (int i = 0; i < 3000; i++)
            ASSERT_EQ(settings.GetText("key" + std::to_string(i)), std::string(50, 'a' + i % 26))
                << i << when;
        EXPECT_TRUE(settings.SetInt("new", 1));
        Reopen();
    }
}

// The empty first argument means no prefix, and the function at the end names each case after its
// damage.
INSTANTIATE_TEST_SUITE_P(
    , SettingsDamage,
    testing::Values(Damage{"CutToHalf", [](std::string& b) { b.resize(b.size() / 2 + 100); }},
                    Damage{"CutToNothing", [](std::string& b) { b.clear(); }},
                    Damage{"CutInTheHeader", [](std::string& b) { b.resize(50); }},
                    Damage{"HeaderOverwritten", [](std::string& b) { b.replace(0, 100, 100, 'x'); }},
                    Damage{"TwoPagesEmpty", [](std::string& b) { b.replace(81920, 8192, 8192, '\0'); }}),
    [](const auto& info) { return info.param.name; });

// A killed device can leave a backup of any length.
TEST_F(SettingsTest, ACutBackupHindersNoStart) {
    ASSERT_TRUE(settings.Open(path));
    {
        Settings::Batch batch(settings);
        // 7919 and 400 have no common factor, so each of the 400 keys is written once but in
        // scattered order: 0, 319, 238 and so on.
        for (int i = 0; i < 400; i++)
            settings.SetText("key" + std::to_string(i * 7919 % 400), std::string(30, 'a'));
    }
    settings.Close();
    const std::string store = disk.Get("settings.db"), backup = disk.Get("settings.db-backup");
    ASSERT_GT(backup.size(), 20'000u);
    SetLogSink([](std::string_view) {});
    // The odd step makes the cuts fall at ever different places within a page, beginning with an
    // empty backup.
    for (size_t size = 0; size < backup.size(); size += 1021)
        for (const bool has_store : {true, false}) {
            // Both files are laid out anew each time, because the Close of the last round has left
            // its own backup.
            disk.Put("settings.db-backup", backup.substr(0, size));
            if (has_store)
                disk.Put("settings.db", store);
            else
                std::filesystem::remove(path);
            ASSERT_TRUE(settings.Open(path)) << size;
            // With the store present no value may be lost. With only a cut backup, opening has to
            // succeed and nothing is asked of the values.
            for (int i = 0; has_store && i < 400; i++)
                ASSERT_EQ(settings.GetText("key" + std::to_string(i)), std::string(30, 'a')) << size;
            settings.Close();
        }
    SetLogSink({});
}

// Values that the backup lacks are read from what is left of the store itself.
TEST_F(SettingsTest, ValuesNewerThanTheBackupAreSavedFromACutFile) {
    ASSERT_TRUE(settings.Open(path));
    {
        Settings::Batch batch(settings);
        for (int i = 0; i < 3000; i++) settings.SetText("key" + std::to_string(i), std::string(50, 'a'));
    }
    settings.Close();
    std::filesystem::remove(disk / "settings.db-backup");
    std::filesystem::resize_file(path, std::filesystem::file_size(path) / 2);

    ASSERT_TRUE(settings.Open(path));
    int found = 0;
    for (int i = 0; i < 3000; i++)
        found += settings.GetText("key" + std::to_string(i)) == std::string(50, 'a');
    // Half of the file is gone, so about half of the 3000 values can be expected; the limit leaves
    // room for how they are spread.
    EXPECT_GT(found, 1000);
}

TEST_F(SettingsTest, AFullDiskAnswersFalseAndTheValueIsStoredLater) {
    ASSERT_TRUE(settings.Open(path));
    ASSERT_TRUE(settings.SetInt("old", 1));
    // The text is larger than the room given, so it cannot be stored, yet it has to stay readable.
    OnAFullDisk(30'000, [&] { EXPECT_FALSE(settings.SetText("large", std::string(100'000, 'x'))); });
    EXPECT_EQ(settings.fault(), Settings::Fault::Unwritable);
    EXPECT_EQ(settings.GetText("large").size(), 100'000u);
    // The next write that succeeds also stores what failed before, which clears the fault and is
    // proved by Reopen.
    EXPECT_TRUE(settings.SetInt("next", 2));
    EXPECT_EQ(settings.fault(), Settings::Fault::None);
    Reopen();
    EXPECT_EQ(settings.GetText("large").size(), 100'000u);
    EXPECT_EQ(settings.GetInt("old") + settings.GetInt("next"), 3);
}

TEST_F(SettingsTest, AStartOnAFullDiskReadsWhatIsThere) {
    ASSERT_TRUE(settings.Open(path));
    ASSERT_TRUE(settings.SetInt("old", 1));
    settings.Close();
    OnAFullDisk(0, [&] {
        // The answer of Open isn't checked; what counts is that the old value can be read with no
        // room to write.
        settings.Open(path);
        EXPECT_EQ(settings.GetInt("old"), 1);
        EXPECT_FALSE(settings.SetInt("old", 2));
        settings.Close();
    });
    Reopen();
    // The refused 2 lived only in memory and went with Close, so the stored 1 is back.
    EXPECT_EQ(settings.GetInt("old"), 1);
}

// When a game is killed, most of what it has written lies in the log.
TEST_F(SettingsTest, AGameKilledOnAFullDiskGoesOnWhereItWas) {
    ASSERT_TRUE(settings.Open(path));
    ASSERT_TRUE(settings.SetInt("level", 7));
    const std::string killed = disk / "killed.db";
    // Both files are copied while the store is still open, which gives the state a kill leaves
    // behind: nothing was closed or tidied up.
    for (const char* file : {"", "-wal"}) std::filesystem::copy(path + file, killed + file);
    Settings next;
    OnAFullDisk(0, [&] {
        next.Open(killed);
        EXPECT_EQ(next.GetInt("level"), 7);
        EXPECT_FALSE(next.SetInt("level", 8));
    });
    // This write also carries the refused 8 to the disk, as the last line shows.
    EXPECT_TRUE(next.SetInt("coins", 5)) << "there is room again";
    next.Close();
    ASSERT_TRUE(next.Open(killed));
    EXPECT_EQ(next.GetInt("level"), 8);
}

TEST_F(SettingsTest, ADamagedStoreOnAFullDiskIsReadFromItsBackup) {
    ASSERT_TRUE(settings.Open(path));
    ASSERT_TRUE(settings.SetInt("level", 7));
    settings.Close();
    // Only 50 bytes of the store are left, so the 7 read below has to come from the backup that
    // Close has made.
    std::filesystem::resize_file(path, 50);
    OnAFullDisk(0, [&] {
        settings.Open(path);
        EXPECT_EQ(settings.GetInt("level"), 7);
        settings.Close();
    });
    Reopen();
    EXPECT_EQ(settings.GetInt("level"), 7);
}

TEST_F(SettingsTest, WithoutAFileValuesLiveInMemory) {
    SetLogSink([](std::string_view) {});
    EXPECT_FALSE(settings.Open(disk / "no/such/folder.db"));
    SetLogSink({});
    // The answer is false because nothing reaches a disk, but the value is kept for this run.
    EXPECT_FALSE(settings.SetInt("a", 1));
    EXPECT_EQ(settings.GetInt("a"), 1);
    EXPECT_EQ(settings.fault(), Settings::Fault::Unwritable);
}

// Makes the process an ordinary user for a while, since root can read every file.
class OrdinaryUser {
public:
    // is_root_ has its first value from geteuid before this runs. It stays true only if the switch
    // succeeded, so the destructor undoes just what was done.
    OrdinaryUser() { is_root_ &= seteuid(65534) == 0; }
    ~OrdinaryUser() {
        // Going on as the wrong user would spoil every later test in this process.
        if (is_root_ && seteuid(0) != 0) std::abort();
    }

private:
    bool is_root_ = geteuid() == 0;
};

TEST_F(SettingsTest, AStoreThatCannotBeReadIsNotBegunAnew) {
    ASSERT_TRUE(settings.Open(path));
    ASSERT_TRUE(settings.SetInt("level", 7));
    settings.Close();
    // The ordinary user must be able to enter the folder, so that a failure comes from the file's
    // own rights.
    std::filesystem::permissions(disk.Path(), std::filesystem::perms(0777));
    // The second time only the backup is left.
    for (const char* store : {"settings.db", "settings.db-backup"}) {
        std::filesystem::permissions(disk / store, std::filesystem::perms::none);
        SetLogSink([](std::string_view) {});
        {
            // This object has to be gone before the rights are changed back below, hence the block
            // around it.
            const OrdinaryUser user;
            EXPECT_FALSE(settings.Open(path)) << store;
            EXPECT_EQ(settings.fault(), Settings::Fault::Unreadable) << store;
            // The 1 must not be stored over the 7 that merely couldn't be read.
            EXPECT_FALSE(settings.SetInt("level", 1));
            settings.Close();
        }
        SetLogSink({});
        std::filesystem::permissions(disk / store, std::filesystem::perms(0600));
        Reopen();
        EXPECT_EQ(settings.GetInt("level"), 7) << store;
        settings.Close();
        // Leaves only the backup for the second round, in which a start with no store must not
        // pass for a first start.
        std::filesystem::remove(path);
    }
}

}  // namespace
