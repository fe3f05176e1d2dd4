/*
 * Runs a Downloader against a local server and checks what it reports and what it leaves on disk.
 * Start only takes a task on; results come through the three callbacks while RunQueueUntil works
 * off the main thread's queue. The fixture notes each ending under the task's id, so a test can
 * wait for a number of endings and then compare texts.
 */
#include "engine/net/Downloader.h"

#include <future>

#include "engine/base/Files.h"
#include "tests/MainThread.h"
#include "tests/TempFolder.h"
#include "tests/engine/net/LoopbackServer.h"

namespace {

// downloader is declared last and so is destroyed first, before the maps its callbacks write to.
// It is optional so that a test can end it early.
class DownloaderTest : public testing::Test {
protected:
    DownloaderTest() {
        Files::Get().SetWritablePath(disk.Path());
        downloader.emplace();
        downloader->on_progress = [this](const DownloadTask& task, int64_t got, int64_t total) {
            progress[task.id] = {got, total};
        };
        downloader->on_success = [this](const DownloadTask& task, const std::string& data) {
            ended[task.id] = "ok " + data;
        };
        downloader->on_error = [this](const DownloadTask& task, int error, int internal, const std::string&) {
            // A second number other than 0 shows here that the server did answer, so "-3 answered"
            // differs from a bare "-3".
            ended[task.id] = std::to_string(error) + (internal ? " answered" : "");
        };
    }

    TempFolder disk;
    std::map<std::string, std::string> ended;
    std::map<std::string, std::pair<int64_t, int64_t>> progress;
    std::optional<Downloader> downloader;
};

TEST_F(DownloaderTest, AFileStandsUnderItsNameOnlyWhenItIsWhole) {
    const std::string body(300'000, 'x');
    LoopbackServer server([&](const std::string& request) {
        const std::string whole = LoopbackServer::Ok(body);
        // The head announces 300,000 bytes of body, but the cut answer ends after 200,000 with the
        // head counted in, so the transfer breaks off in the middle.
        return request.starts_with("GET /cut") ? whole.substr(0, 200'000) : whole;
    });
    disk.Put("b/cut", "old");
    downloader->Start({"whole", server / "whole", disk / "a/new/whole"});
    downloader->Start({"cut", server / "cut", "b/cut"});
    downloader->Start({"data", server / "data", ""});
    ASSERT_TRUE(RunQueueUntil([&] { return ended.size() == 3; }));

    // With a path the content goes to the file and the callback gets no data; without one the
    // callback gets all of it.
    EXPECT_EQ(ended["whole"], "ok ");
    EXPECT_EQ(disk.Get("a/new/whole"), body);
    EXPECT_EQ(progress["whole"], std::make_pair(int64_t{300'000}, int64_t{300'000}));
    EXPECT_EQ(ended["data"], "ok " + body);
    EXPECT_EQ(ended["cut"], "-3 answered");
    EXPECT_EQ(disk.Get("b/cut"), "old");
    EXPECT_FALSE(std::filesystem::exists(disk / "b/cut.tmp"));
}

TEST_F(DownloaderTest, ErrorsTellWhatFailed) {
    LoopbackServer server([](const std::string&) { return "HTTP/1.1 404 No\r\nContent-Length: 1\r\n\r\nx"; });
    // The server plays the proxy as well and answers its CONNECT with 404. That is no answer from
    // the host itself, so the last task ends with a bare "-3".
    setenv("https_proxy", (server / "").c_str(), 1);
    downloader->Start({"refused", "http://127.0.0.1:1/", "a"});
    downloader->Start({"missing", server / "x", "b"});
    downloader->Start({"outside", server / "x", "../c"});
    downloader->Start({"unreached by the proxy", "https://elsewhere.example/", "d"});
    EXPECT_TRUE(ended.empty()) << "never inside Start";
    ASSERT_TRUE(RunQueueUntil([&] { return ended.size() == 4; }));
    unsetenv("https_proxy");
    EXPECT_EQ(ended["refused"], "-3");
    EXPECT_EQ(ended["missing"], "-3 answered");
    // The path leaves the writable folder, which gives -1 and not the -3 of the network.
    EXPECT_EQ(ended["outside"], "-1");
    EXPECT_EQ(ended["unreached by the proxy"], "-3");
    EXPECT_TRUE(std::filesystem::is_empty(disk.Path()));
}

TEST_F(DownloaderTest, AServerThatSendsMoreThanTheFileIsLeft) {
    LoopbackServer server([](const std::string&) { return LoopbackServer::Ok("12345678"); });
    downloader->Start({"whole", server / "x", "whole", 8});
    // The last field is the expected size: the eighth byte is one too many for 7.
    downloader->Start({"longer", server / "x", "longer", 7});
    ASSERT_TRUE(RunQueueUntil([&] { return ended.size() == 2; }));
    EXPECT_EQ(ended["whole"], "ok ");
    EXPECT_EQ(ended["longer"], "-1") << "the network isn't to blame";
    EXPECT_FALSE(std::filesystem::exists(disk / "longer.tmp"));
}

TEST_F(DownloaderTest, AFailedTaskMayStartAgainInsideItsError) {
    std::atomic<int> asked{0};
    LoopbackServer server([&](const std::string&) {
        return ++asked < 3 ? std::string("HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n")
                           : LoopbackServer::Ok("x");
    });
    // Replaces the fixture's handler, so the two failures aren't noted and ended fills only on
    // success.
    downloader->on_error = [&](const DownloadTask& task, int, int, const std::string&) {
        downloader->Start(task);
    };
    downloader->Start({"a", server / "x", "a"});
    ASSERT_TRUE(RunQueueUntil([&] { return !ended.empty(); }));
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(disk.Get("a"), "x");
}

TEST_F(DownloaderTest, SixRunAtOnceAndTheEndOfTheDownloaderEndsThemSilently) {
    std::atomic<int> asked{0};
    std::promise<void> release;
    auto released = release.get_future().share();
    LoopbackServer server([&](const std::string& request) {
        asked++;
        // Slow requests stay open until the release, so asked counts how many were let through at
        // once. The server joins its threads when it ends, so the release has to come before that.
        if (!request.starts_with("GET /quick")) released.wait();
        return LoopbackServer::Ok("x");
    });
    for (int i = 0; i < 9; i++)
        downloader->Start({std::to_string(i), server / "slow", "file" + std::to_string(i)});
    ASSERT_TRUE(RunQueueUntil([&] { return asked == 6; }));
    downloader->Cancel("0");
    // 0 is running and gives its place to another; 8 still waits and is dropped without a request.
    downloader->Cancel("8");
    ASSERT_TRUE(RunQueueUntil([&] { return asked == 7; })) << "one ended, so the next begins";
    EXPECT_EQ(ended, (std::map<std::string, std::string>{{"0", "-2"}, {"8", "-2"}}));

    downloader.reset();
    release.set_value();
    downloader.emplace();
    bool done = false;
    downloader->on_success = [&](const DownloadTask&, const std::string&) { done = true; };
    downloader->Start({"after", server / "quick", ""});
    ASSERT_TRUE(RunQueueUntil([&] { return done; }));
    EXPECT_EQ(ended.size(), 2u);
    EXPECT_TRUE(RunQueueUntil([&] { return std::filesystem::is_empty(disk.Path()); }))
        << "no half file is left";
    // Seven slow requests and the quick one: the task still waiting went with the old downloader.
    EXPECT_EQ(asked, 8);
}

}  // namespace
