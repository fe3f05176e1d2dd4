#include "HotUpdate/BundleQueue.h"

#include <algorithm>

#include "HotUpdate/ZRBundleDownloader.h"

void BundleQueue::StartDownload(std::shared_ptr<ZRBundleDownloader> downloader) {
    std::erase(asked_, downloader);
    const auto less_urgent = std::find_if(asked_.begin(), asked_.end(), [&](const auto& other) {
        return other->bundle().priority < downloader->bundle().priority;
    });
    asked_.insert(less_urgent, std::move(downloader));
    ContinueDownload();
}

void BundleQueue::ContinueDownload() {
    using State = ZRBundleDownloader::State;
    std::erase_if(asked_, [](const auto& one) {
        return one->state() != State::CheckDone && one->state() != State::Downloading;
    });
    // A copy: a download with nothing to fetch ends at once and comes back here.
    const auto asked = asked_;
    for (const auto& one : asked)
        if (one->bundle().priority == asked.front()->bundle().priority && one->state() == State::CheckDone)
            one->BeginDownload();
}
