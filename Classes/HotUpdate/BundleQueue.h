// A bundle waits while a more urgent one is downloading. One that nobody started holds up nothing.
// Main thread only; outlives its downloaders' transfers.
#pragma once

#include <memory>
#include <vector>

class ZRBundleDownloader;

class BundleQueue {
public:
    void StartDownload(std::shared_ptr<ZRBundleDownloader> downloader);
    void ContinueDownload();  // after every end of a download, good or bad

private:
    std::vector<std::shared_ptr<ZRBundleDownloader>> asked_;  // waiting or running, the most urgent first
};
