#include "HotUpdate/DownloaderSet.h"

#include "HotUpdate/ZRSystemUtils.h"
#include "engine/scene/Scheduler.h"

namespace {

int Sum(const DownloaderSet& set, int (ZRBundleDownloader::*bytes)() const) {
    unsigned sum = 0;
    for (const auto& downloader : set.downloaders) sum += std::invoke(bytes, downloader);
    return static_cast<int>(sum);
}

}  // namespace

int DownloaderSet::current_bytes() const { return Sum(*this, &ZRBundleDownloader::current_bytes); }
int DownloaderSet::total_bytes() const { return Sum(*this, &ZRBundleDownloader::total_bytes); }

float DownloaderSet::percentage() const {
    const int total = total_bytes();
    return total == 0 ? 0 : static_cast<float>(current_bytes()) / total * 100;
}

void DownloaderSet::set_is_auto_shift(bool on) const {
    for (const auto& downloader : downloaders) downloader->is_auto_shift = on;
}

void DownloaderSet::ForceSetCheckDone() const {
    for (const auto& downloader : downloaders)
        if (downloader->is_error() || downloader->is_fatal_error()) downloader->ForceSetCheckDone();
}

void DownloaderSet::StartDownload() const {
    // The most urgent first: a downloader waits only for more urgent ones that run already.
    auto in_order = downloaders;
    std::stable_sort(in_order.begin(), in_order.end(), [](const auto& a, const auto& b) {
        return a->bundle().priority > b->bundle().priority;
    });
    for (const auto& downloader : in_order) downloader->StartDownload(true);
}

void DownloaderSet::StartShift() const {
    for (const auto& downloader : downloaders) downloader->StartShift();
}

void DownloaderSet::ShiftOnWorker(Callback done) const {
    // Chosen before the worker runs: a bundle that arrives later may be meant to stay pending.
    DownloaderSet pending = *this;
    std::erase_if(pending.downloaders, [](const auto& downloader) { return !downloader->is_pending(); });
    ZRSystemUtils::RunOnWorker([pending] { pending.StartShift(); },
                               [done] {
                                   if (done) RunOnMainThread(done);
                               });
}
