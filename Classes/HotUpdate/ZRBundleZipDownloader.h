// Fetches a bundle as one archive. The publisher's downloader tries the servers by itself; with
// ZRDownloaderPool each failure moves on to the next server.
#pragma once

#include "HotUpdate/ZRBundleDownloader.h"

class ZRBundleZipDownloader final : public ZRBundleDownloader {
public:
    using ZRBundleDownloader::ZRBundleDownloader;

    void StartDownload(bool new_start) override;
    void CheckDeleteFile() override;  // marks for deletion what the bundle no longer lists
    int GetPendingBytes() const override { return bundle_.size; }
    void DumpInfo() const override;

    std::string GetTmpBundleZipPath() const;
    std::string GetRemoteZipPath() const;  // below a server's root

    bool prefers_pool = false;  // uses ZRDownloaderPool even if the publisher's downloader is enabled

private:
    // Counts since the last new start; those of failures choose the time-outs.
    struct Tries {
        int retry_count = 0, connect_fail_count = 0, response_fail_count = 0;
    };

    bool Check() override;
    void Fetch() override;
    bool Install() override;
    void OnShiftDone() override;
    void FetchFromPublisher();
    void FetchFromPool();
    void VerifyArchive(Callback on_damaged);
    void OnPoolError(int error, int internal, const std::string& text);
    void RestartAfter(float secs);

    Tries tries_;
};
