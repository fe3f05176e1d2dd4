/*
 * Checks which messages reach the console sink, the crash reporter of the host and the log files,
 * and how those files are pruned and packed. The fixture points the writable path at a temporary
 * folder and collects the console lines. Sink, level, clock and host call are shared by the
 * process, so its destructor puts them back.
 */
#include "Core/Logger.h"

#include <spdlog/spdlog.h>
#include <zip.h>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Log.h"
#include "tests/MainThread.h"
#include "tests/TempFolder.h"

namespace {

constexpr const char* kReporter = "com/orvane/tessmoor/bridge/sdk/bugly/AndroidBridgeBugly";

class LoggerTest : public testing::Test {
protected:
    LoggerTest() {
        Files::Get().SetWritablePath(disk.Path());
        SetLogSink([this](std::string_view line) { lines.emplace_back(line); });
    }
    ~LoggerTest() override {
        // Comes first, so that no logger still writes while the sink and the folder go away.
        spdlog::shutdown();
        SetLogSink({});
        Logger::SetEnabled(true);
        // KeepsTheNewestFiles needs Dev messages, which level 3 holds back.
        Logger::level_ = 2;
        HostCalls::Get().Remove(kReporter, "log");
        Clock::Get().Release();
    }

    std::vector<std::string> LogFiles() const {
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(disk / "logs"))
            names.push_back(entry.path().filename());
        // The folder is listed in no fixed order; sorted by name, the dated files run from old to
        // new.
        std::sort(names.begin(), names.end());
        return names;
    }

    TempFolder disk;
    std::vector<std::string> lines;
};

}  // namespace

TEST_F(LoggerTest, GatesByKindAndLevel) {
    std::vector<std::string> reported;
    HostCalls::Get().Register(kReporter, "log", [&](const auto& arguments) {
        reported.push_back(arguments[0].AsText());
        return Value();
    });
    const auto log_all = [&] {
        lines.clear();
        Logger::Dev("Tag", "dev");
        Logger::Info("Tag", "%d%%", 5);
        // The argument looks like a format itself and must come out unchanged, so the text is
        // formatted just once.
        Logger::Event("Tag", "event %s", "%s");
        return lines;
    };
    using Lines = std::vector<std::string>;
    EXPECT_EQ(log_all(), (Lines{"[Tag]: dev", "[Tag]: 5%", "[Tag]: event %s"}));
    Logger::level_ = 3;
    EXPECT_EQ(log_all(), (Lines{"[Tag]: 5%", "[Tag]: event %s"}));
    Logger::SetEnabled(false);
    EXPECT_EQ(log_all(), Lines{});
    // Only events go to the reporter, whatever the level. Two of the three rounds report one; the
    // third is switched off.
    EXPECT_EQ(reported, (Lines{"[Tag]: event %s", "[Tag]: event %s"}));
}

TEST_F(LoggerTest, LongMessagesAreCut) {
    Logger::Info("Tag", "%s", std::string(2000, 'x').c_str());
    // The limit of 1024 holds for the message alone, without the tag in front.
    EXPECT_EQ(lines.at(0), "[Tag]: " + std::string(1024, 'x'));
}

TEST_F(LoggerTest, KeepsTheNewestFiles) {
    // Twelve old files, of the 10th to the 21st. With the new one there are 13, so the oldest five
    // go and the 15th becomes the first.
    for (int day = 10; day < 22; ++day) disk.Put("logs/202401" + std::to_string(day) + "-120000.log", "old");
    for (const bool asynchronous : {false, true}) {
        Logger::SetLogFile("20240201-120000.log", asynchronous, true);
        RunQueueUntil([this] { return LogFiles().size() <= 8; });
        RunMainThreadQueue();
        EXPECT_EQ(LogFiles().size(), 8u);
        EXPECT_EQ(LogFiles().front(), "20240115-120000.log");

        Logger::Dev("Tag", "kept");
        Logger::InfoToFile("from the host");
        // Asynchronous lines may still be queued; the shutdown gets them into the file before it
        // is read.
        spdlog::shutdown();
        const std::string text = disk.Get("logs/20240201-120000.log");
        EXPECT_THAT(text, testing::HasSubstr("[debug] [Tag]: kept\n"));
        EXPECT_THAT(text, testing::HasSubstr("[info] from the host\n"));
    }
    // Five in both rounds together: the second finds just eight files and deletes nothing.
    EXPECT_EQ(std::count_if(lines.begin(), lines.end(),
                            [](const std::string& line) { return line.find("==>> deleted") != line.npos; }),
              5);
}

TEST_F(LoggerTest, ExportsAllFilesInOneArchive) {
    EXPECT_EQ(Logger::GetAllLogFilesZip(), "") << "nothing to share";
    disk.Put("logs/a.log", "first");
    disk.Put("logs/b.log", "");
    disk.Put("logs/20240101-120000-log.zip", "an earlier export");

    const std::string path = Logger::GetAllLogFilesZip();
    zip_t* archive = zip_open(path.c_str(), ZIP_RDONLY, nullptr);
    ASSERT_TRUE(archive) << path;
    // The two logs, the empty one included, but not the earlier archive.
    EXPECT_EQ(zip_get_num_entries(archive, 0), 2);
    // One byte more than is read, so that the text ends with a zero.
    char text[6] = {};
    zip_file_t* file = zip_fopen(archive, "a.log", 0);
    ASSERT_TRUE(file);
    EXPECT_EQ(zip_fread(file, text, 5), 5);
    EXPECT_STREQ(text, "first");
    zip_fclose(file);
    zip_close(archive);
    EXPECT_EQ(LogFiles().size(), 3u) << "the earlier export is gone";

    // The fixed time makes the name of the archive known, and a folder of that name then blocks
    // it.
    Clock::Get().Fix("2024-02-01 12:00:00");
    std::filesystem::create_directory(disk / "logs/20240201-120000-log.zip");
    EXPECT_EQ(Logger::GetAllLogFilesZip(), "") << "the archive can't be written";
}
