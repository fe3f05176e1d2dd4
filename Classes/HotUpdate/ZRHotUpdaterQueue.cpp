// The downloaders, and the order in which they run.
#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "HotUpdate/DownloaderSet.h"
#include "HotUpdate/ZRBundleFilesDownloader.h"
#include "HotUpdate/ZRBundleZipDownloader.h"
#include "HotUpdate/ZRDownloaderPool.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

// The set is empty without a manifest, because GetBundleDownloaders() then gives nothing.
DownloaderSet AllOf(const ZRHotUpdater& updater, bool silent_only = false) {
    DownloaderSet set;
    for (ZRBundleDownloader* downloader : updater.GetBundleDownloaders())
        if (!silent_only || downloader->bundle().isSilent) set.downloaders.push_back(downloader);
    return set;
}

// Only a strictly higher priority holds a download back, so bundles of equal priority run side by
// side: while a 5 is downloading, another 5 may start but a 3 has to wait.
bool IsHeldUp(const ZRHotUpdater& updater, const ZRBundleDownloader& downloader) {
    return std::ranges::any_of(updater.GetBundleDownloaders(), [&](const ZRBundleDownloader* other) {
        return other->is_downloading() && other->bundle().priority > downloader.bundle().priority;
    });
}

}  // namespace

void ZRHotUpdater::AppendBundleDownload(const ZRBundle& bundle) {
    // A new id gets an empty slot here. For an id that is already known, the assignment below
    // replaces the downloader in its slot.
    Ref<ZRBundleDownloader>& downloader = bundle_downloaders_[bundle.id];
    if (bundle.isCompress)
        downloader = Make<ZRBundleZipDownloader>(bundle, GetTmpPath(), GetLocalPath());
    else
        downloader = Make<ZRBundleFilesDownloader>(bundle, GetTmpPath(), GetLocalPath());
    downloader->StartCheck();
    downloader->DumpInfo();
    Logger::Event(LogTag::kDownloadQueue, "CheckLocAndTmp: bundle_download(%d)", bundle.id);
}

// Without a manifest the answer is null even for an id that the map still holds. The test with
// contains() keeps at() from throwing for an unknown id.
ZRBundleDownloader* ZRHotUpdater::GetBundleDownloader(int id) const {
    return bundles_manifest() && bundle_downloaders_.contains(id) ? bundle_downloaders_.at(id).get()
                                                                  : nullptr;
}

std::vector<ZRBundleDownloader*> ZRHotUpdater::GetBundleDownloaders() const {
    std::vector<ZRBundleDownloader*> downloaders;
    if (!bundles_manifest()) return downloaders;
    for (const auto& [id, downloader] : bundle_downloaders_) downloaders.push_back(downloader);
    return downloaders;
}

// A call is either ignored (null, check not finished, already waiting), begun at once, or put in
// the queue.
void ZRHotUpdater::StartDownload(ZRBundleDownloader* downloader) {
    if (!downloader || !downloader->is_check_done()) return;
    if (Utils::ExistVectorElement(waiting_downloaders_, downloader))
        return Logger::Dev(LogTag::kDownloadQueue,
                           "StartDownload already in waiting queue downloader.bundle_id = %d",
                           downloader->bundle().id);
    if (!IsHeldUp(*this, *downloader)) return downloader->BeginDownload();
    // The queue stays sorted from the highest priority down, and a newcomer goes behind its
    // equals: a 5 added to 7, 5, 3 gives 7, 5, 5, 3. ContinueDownload() depends on this order.
    const auto less_urgent = std::ranges::find_if(waiting_downloaders_, [&](const ZRBundleDownloader* other) {
        return other->bundle().priority < downloader->bundle().priority;
    });
    waiting_downloaders_.insert(less_urgent, downloader);
}

// Looking at the front is enough: whatever holds up the highest waiting priority also holds up the
// rest.
void ZRHotUpdater::ContinueDownload() {
    // One at a time: a download with nothing to fetch ends at once and calls this function again.
    while (!waiting_downloaders_.empty() && !IsHeldUp(*this, *waiting_downloaders_.front())) {
        ZRBundleDownloader* next = waiting_downloaders_.front();
        // Removed before it starts, since the start may call this function again, which would then
        // find the same entry still at the front.
        waiting_downloaders_.erase(waiting_downloaders_.begin());
        next->StartDownload(true);
    }
}

void ZRHotUpdater::CheckSilentBundlesAutoDownload() {
    const DownloaderSet silent = AllOf(*this, true);
    // Set before the start, because a download with nothing to fetch can end while StartDownload()
    // is still running.
    silent.set_is_auto_shift(true);
    // Pending bundles are already downloaded, so they are installed here, not at the end of a download.
    if (silent.is_any_pending()) silent.ShiftOnWorker({});
    silent.StartDownload();
}

// Without a manifest no event is sent, so a listener must not count on one for each call.
void ZRHotUpdater::ShiftAllPendingBundles() {
    if (!bundles_manifest()) return;
    AllOf(*this).ShiftOnWorker(
        [] { ZREventDispatcher::DispatchEvent(ZREventDispatcher::BUNDLE_SHIFT_ALL_PENDING_BUNDLES_DONE); });
}

int ZRHotUpdater::GetSilentBundlesPendingBytes() const {
    const DownloaderSet silent = AllOf(*this, true);
    // Zero therefore means either that nothing is pending or that a silent bundle is still
    // downloading.
    if (silent.is_any_downloading()) return 0;
    int bytes = 0;
    for (const auto& downloader : silent.downloaders)
        if (downloader->is_pending()) bytes += downloader->GetPendingBytes();
    return bytes;
}

bool ZRHotUpdater::IsAnyDownloaderDone() const { return AllOf(*this).is_any_done(); }
bool ZRHotUpdater::CheckAllBundlesInstalled() const { return AllOf(*this).is_all_done(); }

// A share from 0 to 1: 3 done out of 4 give 0.75. A missing manifest counts as nothing done, while
// a manifest without bundles counts as complete, which also avoids dividing by zero.
float ZRHotUpdater::GetDoneBundlesPercentage() const {
    if (!bundles_manifest()) return 0;
    const auto all = GetBundleDownloaders();
    if (all.empty()) return 1;
    return static_cast<float>(std::ranges::count_if(all, &ZRBundleDownloader::is_done)) / all.size();
}

// The pool also carries the picture downloads of ZRRemoteAssetManager, so this isn't limited to
// bundles.
void ZRHotUpdater::StopDownloads() { ZRDownloaderPool::Purge(); }
