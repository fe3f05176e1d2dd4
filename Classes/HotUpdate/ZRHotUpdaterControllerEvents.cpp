// Follows every download: reports it, notes where it stands for the next launch, and installs it.
#include <memory>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/ZREventDispatcher.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterCollect.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "HotUpdate/ZRKVStore.h"
#include "Platform/QORNativeReachability.h"

namespace {

using Event = ZREventDispatcher;

// Reports the values with the download's server and bundle as they are now: the report may have to wait.
void Report(int feature, const ZRBundleDownloader& download, GrowthValues numbers, GrowthTexts texts = {}) {
    ZRHotUpdaterCollect::ReportOnBundle(feature, download.server(), download.bundle().id, std::move(numbers),
                                        std::move(texts));
}

void ReportStep(int feature, const ZRBundleDownloader& download, bool failed) {
    Report(feature, download, {{ParamId::kBundleFailed, failed}});
}

void ReportFailure(const ZRBundleDownloader& download) {
    const std::string error = std::to_string(download.error_code()) + "_" +
                              std::to_string(download.internal_error_code()) + ":" + download.error_msg();
    Report(FeatureId::kBundleDownloadFailure, download, {{ParamId::kElapsedMs, download.elapsed_millisec()}},
           {{ParamId::kBundleError, error}});
}

void ReportPing(void* data) {
    const std::unique_ptr<Event::InternalPingParam> ping(static_cast<Event::InternalPingParam*>(data));
    if (!ping) return;
    ZRHotUpdaterCollect::Report(
        FeatureId::kBundlePing, ping->cdn_index,
        {{ParamId::kBundleFailed, ping->failed}, {ParamId::kElapsedMs, static_cast<int>(ping->elapsed_ms)}});
}

int KilobytesPerSecond(const ZRBundleDownloader& download) {
    const int64_t kilobytes = download.current_bytes() >> 10, millisecs = download.elapsed_millisec();
    return millisecs > 0 ? static_cast<int>(kilobytes * 1000 / millisecs) : 0;
}

// The values of a bundle's note. The next launch continues every bundle that has a note.
constexpr char kNotedStart[] = "1", kNotedFailure[] = "2";

void Note(const ZRBundleDownloader& download, const char* state) {
    ZRKVStore::GetInstance()->SetValue(ZRHotUpdaterController::GetDownloadKey(download.bundle().id), state,
                                       true);
}

void DropNote(const ZRBundleDownloader& download) {
    ZRKVStore::GetInstance()->DelValue(ZRHotUpdaterController::GetDownloadKey(download.bundle().id), true);
}

void OnStarted(ZRBundleDownloader& download) {
    Report(FeatureId::kBundleDownloadStart, download,
           {{ParamId::kCdnChanged, ZRHotUpdater::SharedUpdater()->remote_url_change_count() > 0},
            {ParamId::kDownloadResumed, !download.is_new_start()}});
    Note(download, kNotedStart);
}

void OnDownloaded(ZRBundleDownloader& download) {
    Report(FeatureId::kBundleDownloadSuccess, download,
           {{ParamId::kElapsedMs, download.elapsed_millisec()},
            {ParamId::kDownloadSpeed, KilobytesPerSecond(download)}});
    if (!download.is_auto_shift) return DropNote(download);
    // The note stays until the bundle is installed: the game may be killed during the installation.
    ZRHotUpdaterController::SharedController()->HandleDownloaderStartShift(download.bundle().id, {});
}

void OnInstalled(ZRBundleDownloader& download) {
    ReportStep(FeatureId::kBundleInstallDone, download, download.is_fatal_error());
    ZRHotUpdaterController::SharedController()->OnInstallDone(download.bundle());
    DropNote(download);
}

void OnFailed(ZRBundleDownloader& download) {
    ReportFailure(download);
    Note(download, kNotedFailure);
}

void OnFailedForGood(ZRBundleDownloader& download) {
    OnFailed(download);
    Report(FeatureId::kBundleDownloadFatal, download, {{ParamId::kElapsedMs, download.elapsed_millisec()}});
}

const struct {
    const char* event;
    void (*hear)(ZRBundleDownloader&);
} kListeners[] = {
    {Event::BUNDLE_INSTALL_DONE, OnInstalled},
    {Event::BUNDLE_DOWNLOAD_START, OnStarted},
    {Event::BUNDLE_DOWNLOAD_SUCCESS, OnDownloaded},
    {Event::BUNDLE_DOWNLOAD_FAILED, OnFailed},
    {Event::BUNDLE_DOWNLOAD_FAILURE_FATAL, OnFailedForGood},
    {Event::BUNDLE_UNCOMPRESS_SUCC, [](auto& it) { ReportStep(FeatureId::kBundleUncompress, it, false); }},
    {Event::BUNDLE_UNCOMPRESS_FAIL, [](auto& it) { ReportStep(FeatureId::kBundleUncompress, it, true); }},
    {Event::BUNDLE_DELETE_FILE,
     [](auto& it) { ReportStep(FeatureId::kBundleDeleteFile, it, it.error_code() != 0); }},
};

}  // namespace

void ZRHotUpdaterController::AddListeners() {
    RemoveListeners();
    if (!Updater().is_enabled()) return;
    const auto listen = [this](const char* event, EventDispatcher::Run hear) {
        listeners_.push_back(Event::AddEventListener(event, std::move(hear)));
    };
    listen(Event::BUNDLE_PING, ReportPing);
    for (const auto& listener : kListeners)
        listen(listener.event,
               [&listener](void* it) { listener.hear(*static_cast<ZRBundleDownloader*>(it)); });
    listen(QORNativeReachability::REACHABILITY_CHANGED, [](void* reachable) {
        if (reachable && *static_cast<bool*>(reachable)) RestartSilentDownloads();
    });
}

void ZRHotUpdaterController::RemoveListeners() {
    for (const auto& listener : std::exchange(listeners_, {})) Event::RemoveEventListener(listener);
}

// Failed downloads that aren't silent are left to the player.
void ZRHotUpdaterController::RestartSilentDownloads() {
    for (ZRBundleDownloader* download : Updater().GetBundleDownloaders()) {
        if (!download->bundle().isSilent || (!download->is_error() && !download->is_fatal_error())) continue;
        Logger::Event(kTag, "Network CHANGED: download bundle.id = %d", download->bundle().id);
        download->ForceSetCheckDone();
        download->StartDownload(false);
    }
}
