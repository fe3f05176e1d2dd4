/*
 * Counts the requests that reach a local server to tell real transfers from shared ones and from
 * files found on disk. Callbacks arrive through the main-thread queue, so a test starts its
 * requests first and then runs the queue until the expected answers have come.
 */
#include <gtest/gtest.h>

#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRRemoteAssetManager.h"
#include "engine/base/Files.h"
#include "tests/MainThread.h"
#include "tests/TempFolder.h"
#include "tests/engine/net/LoopbackServer.h"

namespace {

// The order of the members matters. old_path is read before the constructor body changes the
// writable path, and server comes last so that it is destroyed first, before the counter its
// handler increments.
class PooledTransfers : public testing::Test {
protected:
    PooledTransfers() { Files::Get().SetWritablePath(disk.Path()); }
    // The queue is emptied after both purges but before the path is restored, so callbacks that
    // are still waiting run while the temporary folder is in use.
    ~PooledTransfers() override {
        ZRRemoteAssetManager::Purge();
        ZRDownloaderPool::Purge();
        RunMainThreadQueue();
        Files::Get().SetWritablePath(old_path);
    }

    const std::string old_path = Files::Get().WritablePath();
    TempFolder disk;
    std::atomic<int> asked{0};
    LoopbackServer server{[this](const std::string& request) -> std::string {
        ++asked;
        return request.starts_with("GET /gone") ? "HTTP/1.1 404 No\r\nContent-Length: 1\r\n\r\nx"
                                                : LoopbackServer::Ok("body");
    }};
};

TEST_F(PooledTransfers, QueuedAndRepeatedRequestsAreAllAnsweredByOneTransferEach) {
    int answers = 0;
    // i % 10 names each of ten addresses twice, so 20 callbacks must be served by 10 requests.
    for (int i = 0; i < 20; ++i)
        ZRDownloaderPool::GetInstance()->DownloadData(server / std::to_string(i % 10))->on_data_success_ =
            [&](const std::string&, const std::string& bytes) { answers += bytes == "body"; };
    ASSERT_TRUE(RunQueueUntil([&] { return answers == 20; }));
    EXPECT_EQ(asked, 10);
}

TEST_F(PooledTransfers, EachListenerGrantsOneRetry) {
    std::string heard;
    for (const char name : {'a', 'b'})
        ZRDownloaderPool::GetInstance()->DownloadData(server / "gone")->on_error_ =
            [&heard, name](auto&&...) { heard += name; };
    // Two listeners share the address, so the server sees the first request and one retry for each
    // of them: 1 + 2 = 3.
    ASSERT_TRUE(RunQueueUntil([&] { return heard.ends_with('b'); }));
    EXPECT_EQ(heard, "aab");
    EXPECT_EQ(asked, 3);
}

TEST_F(PooledTransfers, APictureIsFetchedOnceOrFoundUnderItsOldName) {
    disk.Put("RemoteAssets/c0e397904c0136850f09c930433a8d87", "old");
    ZRRemoteAssetManager& assets = *ZRRemoteAssetManager::SharedRemoteAssetManager();
    std::string got;
    const auto read = [&](bool ok, const std::string& path) {
        got += ok ? Files::Get().Read(path) : "failed";
    };
    for (const std::string& url : {std::string("https://cdn.example/cook.png"), server / "a", server / "a"}) {
        const size_t before = got.size();
        // The first load is withdrawn at once and must stay silent, otherwise "old" would appear
        // twice in got. The second load may not call back before the queue runs, even when the
        // picture is already on disk.
        assets.UnloadImageAsset(assets.LoadImageAsset(url, read));
        assets.LoadImageAsset(url, read);
        EXPECT_EQ(got.size(), before);
        ASSERT_TRUE(RunQueueUntil([&] { return got.size() > before; }));
    }
    EXPECT_EQ(got, "oldbodybody");
    EXPECT_EQ(asked, 1);
}

}  // namespace
