// Kills the running game at random moments, many times. Every write that had returned has to be on disk.
#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <atomic>
#include <random>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/run/App.h"
#include "engine/run/Runner.h"
#include "tests/TempFolder.h"
#include "tests/game/SaveRecords/FakeCloud.h"
#include "tests/game/SaveRecords/FakeLists.h"

namespace {

// Numbers and texts, with and without a guard. Record 20 is stored in its encoded form only.
constexpr ERecordId kRecords[] = {6, 7, 16, 18, 20, 22, 28};
constexpr int kCount = std::size(kRecords), kKills = 40;
const char kFolder[] = "LARDERFELL_KILLED_GAME";

// The game's notes on its writes, in memory that outlives the game. Each write stores the next number.
struct Notes {
    std::atomic<int> frames{0};
    std::atomic<bool> swaps{false};  // an archive is taking the place of all records
    // begun goes up before a write and returned after it, so the disk must hold a number from
    // returned to begun. Killed with begun 12 and returned 11, a record may read 11 or 12.
    std::atomic<int> begun[kCount]{}, returned[kCount]{};
};

// Both processes map the same file, so the counts stay readable after the game is killed. A new
// file is filled with zeros by ftruncate; opening it again at the same size keeps its contents.
// Closing the descriptor doesn't end the mapping, which lasts as long as the process.
Notes& Share(const std::string& folder) {
    const int file = open((folder + "/notes").c_str(), O_RDWR | O_CREAT, 0600);
    if (ftruncate(file, sizeof(Notes)) != 0) std::abort();
    void* memory = mmap(nullptr, sizeof(Notes), PROT_READ | PROT_WRITE, MAP_SHARED, file, 0);
    close(file);
    return *static_cast<Notes*>(memory);
}

void LoadRows(const std::string& folder) {
    std::string rows = Files::Get().Read("data/record_tbl.json");
    const std::string name = R"("OstrelKey": "achievement")", guard = R"("Confuse": )";
    rows.at(rows.find(guard, rows.find(name)) + guard.size()) = '0';
    // The temporary stream closes at the end of this statement, so the file is complete before
    // Load reads it.
    std::ofstream(folder + "/records.json") << rows;
    RecordTbl::SharedRecordTbl()->Clear();
    RecordTbl::SharedRecordTbl()->Load(folder + "/records.json");
}

const Record& Row(int i) { return *RecordTbl::SharedRecordTbl()->record(kRecords[i]); }
// The length follows from the number, 3 giving "3xxx", so a text that is cut or mixed from two
// writes can be told from a whole one.
std::string TextOf(int number) { return std::to_string(number) + std::string(number % 700, 'x'); }

void Write(int i, int number) {
    if (Row(i).type() == Record::Int)
        Records().SetIntRecord(kRecords[i], number);
    else
        Records().SetStringRecord(kRecords[i], TextOf(number));
}

// The number in record `i`: 0 if the record is empty, -1 if it holds something that was never written.
int Read(int i) {
    if (Row(i).type() == Record::Int) return Records().GetIntRecord(kRecords[i]);
    const std::string text = Records().GetStringRecord(kRecords[i], "0");
    // The leading digits give the number, and the text rebuilt from it has to match: "12" with
    // only 11 x's gives -1, which then fails the check against returned.
    const int number = Value(text).AsInt();
    return text == "0" || text == TextOf(number) ? number : -1;
}

void TakeOver(Notes& notes) {
    Value::Map archive;
    int next[kCount];
    for (int i = 0; i < kCount; ++i) {
        next[i] = notes.returned[i] + 1;
        archive[Row(i).ostrel_key()] = Row(i).type() == Record::Int ? Value(next[i]) : Value(TextOf(next[i]));
    }
    // The flag goes up before the first begun number and comes down after the last returned one,
    // so a kill anywhere between leaves it set for the parent.
    notes.swaps = true;
    for (int i = 0; i < kCount; ++i) notes.begun[i] = next[i];
    Records().CopyArchiveToLocal(archive, {});
    for (int i = 0; i < kCount; ++i) notes.returned[i] = next[i];
    notes.swaps = false;
}

// The game that gets killed. Class Game starts it as a process of its own.
TEST(KilledGame, DISABLED_Plays) {
    const char* folder = std::getenv(kFolder);
    ASSERT_TRUE(folder);
    Notes& notes = Share(folder);
    FakeCloud cloud;
    FakeLists lists;
    LoadRows(folder);
    ASSERT_TRUE(Settings::Get().Open(std::string(folder) + "/settings"));
    Runner game(*CreateApp(), {.headless = true, .draws = false});
    ASSERT_TRUE(game.Start());
    while (game.Frame()) {
        const int frame = ++notes.frames;
        // A new key every fifth frame lets some kills fall around a change of key, when guarded
        // records have to stay readable.
        if (frame % 5 == 0) Records().record_guard().SetCurrentXorKey("user" + std::to_string(frame));
        if (frame % 7 == 0) TakeOver(notes);
        for (int i = 0; i < kCount; ++i) {
            const int number = ++notes.begun[i];
            Write(i, number);
            notes.returned[i] = number;
        }
    }
}

class Game {
public:
    explicit Game(const std::string& folder) {
        std::string filter = "--gtest_filter=KilledGame.DISABLED_Plays",
                    disabled = "--gtest_also_run_disabled_tests";
        std::string program = "/proc/self/exe", where = std::string(kFolder) + "=" + folder;
        std::string temporary = "TMPDIR=" + folder;  // a killed game can't remove what it made there
        char* arguments[] = {program.data(), filter.data(), disabled.data(), nullptr};
        char* environment[] = {where.data(), temporary.data(), nullptr};
        posix_spawn_file_actions_t silent;
        posix_spawn_file_actions_init(&silent);
        for (const int out : {1, 2}) posix_spawn_file_actions_addopen(&silent, out, "/dev/null", O_WRONLY, 0);
        posix_spawn(&process_, program.c_str(), &silent, nullptr, arguments, environment);
        posix_spawn_file_actions_destroy(&silent);
    }
    // waitpid gives 0 while the child runs. Once it has ended, the first call collects it and
    // later ones fail, and both make this false.
    bool IsRunning() const { return waitpid(process_, nullptr, WNOHANG) == 0; }
    void Kill() const {
        kill(process_, SIGKILL);
        // Waits for the process to be gone, so that the parent doesn't open the settings beside
        // it.
        waitpid(process_, nullptr, 0);
    }

private:
    pid_t process_ = 0;
};

TEST(KilledGame, KeepsWhateverAWriteReturnedFor) {
    const TempFolder disk;
    Notes& notes = Share(disk.Path());
    LoadRows(disk.Path());
    std::mt19937 random(static_cast<unsigned>(time(nullptr)));
    int in_flight = 0;
    for (int kill = 0; kill < kKills; ++kill) {
        const Game game(disk.Path());
        // frames goes on counting over all games, so a change from start shows that this game has
        // finished loading and begun a frame.
        const int start = notes.frames;
        while (notes.frames == start && game.IsRunning()) usleep(1000);
        ASSERT_TRUE(game.IsRunning()) << "the game ended by itself";
        usleep(random() % 60'000);
        game.Kill();

        ASSERT_TRUE(Settings::Get().Open(disk / "settings"));
        Records().Initialize();
        int taken = 0;
        for (int i = 0; i < kCount; ++i) {
            const int number = Read(i);
            EXPECT_GE(number, notes.returned[i]) << "record " << kRecords[i] << " after " << kill << " kills";
            EXPECT_LE(number, notes.begun[i]) << "record " << kRecords[i];
            in_flight += notes.begun[i] != notes.returned[i];
            // Counts the records whose write hadn't returned but reached the disk, such as
            // returned 11, begun 12 and 12 read.
            taken += number == notes.begun[i] && number != notes.returned[i];
            // The next game goes on from what the disk holds: a lost write 12 is tried again as
            // 12.
            notes.begun[i] = notes.returned[i] = number;
        }
        // The exchange also lowers the flag for the next game.
        if (notes.swaps.exchange(false)) {
            EXPECT_TRUE(taken == 0 || taken == kCount) << taken << " records of an archive";
        }
        GameRecordManager::PurgeGameRecordManager();
        // Closed before the next game opens the same file.
        Settings::Get().Close();
        if (HasFailure()) return;
    }
    RecordTbl::SharedRecordTbl()->Clear();
    std::printf("%d kills, %d frames, %d writes in flight\n", kKills, notes.frames.load(), in_flight);
}

}  // namespace
