// The host's content servers, and the publisher's downloader that fetches from them.
#include <arpa/inet.h>
#include <unistd.h>

#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "Platform/Native/QOROstrelDownloader.h"
#include "engine/base/Files.h"
#include "host/Answers.h"
#include "tests/MainThread.h"
#include "tests/TempFolder.h"

namespace {

using Sdk = QOROstrelDownloader;

// Runs the downloader against servers that TellHost can disturb, and writes down what it reports:
// "A200 " is a failure of the first server with code 200, "A done" a success.
class HostDownloader : public testing::Test {
protected:
    HostDownloader() {
        // Numbered lines make each stretch of the file different, so a transfer continued at the
        // wrong place can't yield the right content.
        for (int line = 0; content.size() < 200000; ++line) content += std::to_string(line) + "\n";
        served.Put("cn/a.zip", content);
        Files::Get().SetWritablePath(device.Path());
        Restart();
    }
    ~HostDownloader() override { ReleaseHost(); }

    // Stands for a new start of the game: the host and the callbacks are set up afresh, while the
    // device folder keeps what was half loaded.
    void Restart() {
        RegisterHost({.headless = true, .served_folder = served.Path()});
        Sdk::initSDK(2, 0,
                     {.progress = [this](auto&, int64_t, int64_t bytes) { loaded = bytes; },
                      .success =
                          [this](auto&, auto&, const std::string& cdn, int64_t) {
                              events += NameOf(cdn) + " done";
                              has_ended = true;
                          },
                      .fail =
                          [this](auto&, const Sdk::DownloaderError& error) {
                              events += NameOf(error.cdn) + std::to_string(error.code) + " ";
                              // Only 202 ends a download; after the other codes the downloader
                              // goes on by itself.
                              has_ended = error.code == 202;
                          }});
        ConfigBundleTbl table;
        ASSERT_TRUE(table.Load("data/config_bundle_tbl.json"));
        servers = table.config_bundle("cn")->remotes();
    }
    std::string NameOf(const std::string& server) const {
        // An error that belongs to no server gets no letter, which is why a missing network reads
        // just "202 ".
        return server == servers[0] ? "A" : server == servers[1] ? "B" : server == servers[2] ? "C" : "";
    }
    void Begin(const std::string& resource = "cn/a.zip") {
        events.clear();
        has_ended = false;
        // The first server may be tried twice, the others once. The output path is the same for
        // each resource, and one test relies on that.
        Sdk::createDownloadTaskWithOutputDir(resource, {{servers[0], 2}, {servers[1], 1}, {servers[2], 1}},
                                             device / "tmp/a.zip");
    }
    std::string End() {
        EXPECT_TRUE(RunQueueUntil([this] { return has_ended; }));
        return events;
    }

    TempFolder served, device;
    std::string content, events;
    TextList servers;
    int64_t loaded = 0;
    bool has_ended = false;
};

TEST_F(HostDownloader, TriesEachServerAsOftenAsItWasTold) {
    const struct {
        std::vector<const char*> lines;
        const char* events;
    } cases[] = {{{}, "A done"},
                 {{"server 1 down"}, "A200 A203 B done"},
                 {{"server all down", "server 1 normal"}, "A done"},
                 {{"server 1 missing", "server 2 down"}, "A200 A203 B203 C done"},
                 {{"server all cut 45000"}, "A200 A203 B203 C201 A done"},
                 {{"server all missing"}, "A200 A203 B203 C201 A200 A203 B203 C202 "},
                 {{"network off"}, "202 "}};
    for (const auto& c : cases) {
        // The file of the case before would otherwise still lie at the output path.
        Files::Get().RemoveFile("tmp/a.zip");
        Restart();
        for (const char* line : c.lines) ASSERT_EQ(TellHost(line), "");
        Begin();
        EXPECT_EQ(End(), c.events);
        // A failed download must leave nothing at its final path. The contents are compared inside
        // EXPECT_TRUE so that a mismatch doesn't print 200000 bytes.
        EXPECT_TRUE(device.Get("tmp/a.zip") == (events.ends_with("done") ? content : "")) << c.events;
    }
}

TEST_F(HostDownloader, TheNextRunGoesOnWhereASlowTransferWasKilled) {
    TellHost("server 1 slow 50");
    Begin();
    ASSERT_TRUE(RunQueueUntil([] { return TellHost("called server1").empty(); }));
    // Time moves in small steps until the first bytes are reported and then stands still, so the
    // transfer can't finish before it is cut off.
    ASSERT_TRUE(RunQueueUntil([this] { return Scheduler::Get().Tick(loaded == 0 ? 0.01f : 0), loaded > 0; }));
    ASSERT_FALSE(has_ended);

    Restart();
    Begin();
    EXPECT_EQ(End(), "A done");
    // The request must have asked for a range of bytes; a download from the start would end with
    // the same file and hide the difference.
    EXPECT_EQ(TellHost("called server1 bytes="), "");
    EXPECT_TRUE(device.Get("tmp/a.zip") == content);
}

TEST_F(HostDownloader, AServerThatIsDownKeepsItsPort) {
    TellHost("server 1 down");
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // The port is what follows the last colon of the server's address.
    address.sin_port = htons(std::stoi(servers[0].substr(servers[0].rfind(':') + 1)));
    const int other = socket(AF_INET, SOCK_STREAM, 0);
    // The bind has to fail because the port is still taken. If it were free, another program could
    // answer in place of the server that is down.
    EXPECT_NE(bind(other, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    close(other);
}

TEST_F(HostDownloader, AnotherEditionDoesNotContinueTheOldOne) {
    // Two rounds of four tries leave up to 800 bytes of the old file. The new one is longer and
    // consists of "b" alone, so a continued download would show old digits at its start.
    TellHost("server all cut 100");
    Begin();
    ASSERT_TRUE(End().ends_with("202 "));

    const std::string edition(5000, 'b');
    served.Put("cn/b.zip", edition);
    TellHost("server all normal");
    Begin("cn/b.zip");
    EXPECT_EQ(End(), "A done");
    EXPECT_EQ(device.Get("tmp/a.zip"), edition);
}

TEST_F(HostDownloader, AWrongServerSendsOtherBytesWithAStraightFace) {
    TellHost("server 1 wrong");
    Begin();
    // The downloader reports success although the bytes differ: with the size as expected it has
    // nothing to notice, so whoever uses the file has to compare its sum.
    EXPECT_EQ(End(), "A done");
    EXPECT_EQ(device.Get("tmp/a.zip").size(), content.size());
    EXPECT_FALSE(device.Get("tmp/a.zip") == content);

    served.Put("other.zip", "other");
    // With a path the server sends that file instead, whatever was asked for.
    TellHost("server 1 wrong " + served / "other.zip");
    Begin();
    End();
    EXPECT_EQ(device.Get("tmp/a.zip"), "other");
}

}  // namespace
