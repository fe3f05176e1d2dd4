// Creates and ends the controller, and looks for new content when the game starts.
#include "HotUpdate/ZRHotUpdaterController.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/OstrelDownloaderManager.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRKVStore.h"
#include "HotUpdate/ZRSystemUtils.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

namespace {

std::unique_ptr<ZRHotUpdaterController> s_controller;

}  // namespace

// Makes the controller on first use, and a new one after Purge, so don't keep the pointer beyond
// that. Init still has to be called.
ZRHotUpdaterController* ZRHotUpdaterController::SharedController() {
    if (!s_controller) s_controller = std::make_unique<ZRHotUpdaterController>();
    return s_controller.get();
}

void ZRHotUpdaterController::Purge() {
    if (s_controller) s_controller->Clear();
    s_controller.reset();
}

ZRHotUpdater& ZRHotUpdaterController::Updater() { return *ZRHotUpdater::SharedUpdater(); }

void ZRHotUpdaterController::Init() {
    Updater().Init();
    AddListeners();
}

// Ends the updater as well, so it must not run while the Check begun by Launch is still on its
// worker.
void ZRHotUpdaterController::Clear() {
    RemoveListeners();
    ZRHotUpdater::Purge();
}

bool ZRHotUpdaterController::IsEnabled() const { return Updater().is_enabled() && !is_closed_; }
std::string ZRHotUpdaterController::GetRemoteUrl() const { return Updater().GetRemoteUrl(); }
std::string ZRHotUpdaterController::GetCurrentChannel() const { return Updater().GetCurrentChannel(); }

void ZRHotUpdaterController::Launch(Callback done) {
    // Asks the updater, not IsEnabled, so a closed controller goes through the launch, too. When
    // the updater is disabled, `done` runs before Launch returns.
    if (!Updater().is_enabled()) {
        Logger::Event(kTag, "Launch not enabled");
        return Run(done);
    }
    Logger::Event(kTag, "Launch");
    // The pointer is taken here, on the main thread, so the worker doesn't ask for the singleton.
    const auto check = [updater = &Updater()] { updater->Check(); };
    ZRSystemUtils::RunOnWorker(check, [done] {
        if (OstrelDownloaderManager::Enabled()) {
            OstrelDownloaderManager::GetInstance()->Init();
            OstrelDownloaderManager::GetInstance()->FetchOnlineCDNList();
        }
        Updater().DetectRemoteOrigin();
        Updater().CheckSilentBundlesAutoDownload();
        Run(done);
    });
}

void ZRHotUpdaterController::CheckInstalled() {
    if (!Updater().is_enabled()) return;
    for (const auto& [id, map] : PlayerLists::GetMapList()->maps()) {
        // `false` keeps the digest check on: files alone don't make a city count as installed.
        map->bundle_installed = ExistChapter(map->id(), false);
        Logger::Dev(kTag, "CheckInstalled: chapter.id = %d%s", map->id(),
                    map->bundle_installed ? ", installed" : ", not installed");
    }
    Updater().ReleasePendingPings();
}

void ZRHotUpdaterController::CheckAutoContinueDownload() {
    for (ZRBundleDownloader* downloader : Updater().GetBundleDownloaders()) {
        const int id = downloader->bundle().id;
        // A value that isn't empty marks a download left unfinished; what it says doesn't matter
        // here.
        if (ZRKVStore::GetInstance()->GetValue(GetDownloadKey(id)).empty()) continue;
        const bool is_pending = downloader->is_pending();
        Logger::Dev(kTag, "CheckAutoContinueDownload: bundle.id = %d, handle %s", id,
                    is_pending ? "shift" : "download");
        // A pending bundle has arrived and is just installed. Any other goes on downloading, with
        // `is_auto_shift` set before the start so that it applies to this download.
        if (is_pending) {
            HandleDownloaderStartShift(id, {});
        } else {
            // A silent bundle may have failed on the title screen, where the network's return isn't noticed.
            if (downloader->is_error() || downloader->is_fatal_error()) downloader->ForceSetCheckDone();
            downloader->is_auto_shift = true;
            downloader->StartDownload(true);
        }
    }
}

// Bundle 12 gives "downloader_12". Stored keys outlast the run, so another format would hide the
// downloads that an earlier run left unfinished.
std::string ZRHotUpdaterController::GetDownloadKey(int bundle) {
    return "downloader_" + std::to_string(bundle);
}

// --- The repair

void ZRHotUpdaterController::ClearRecords() {
    Updater().ClearRecords();
    // Empties the whole store: besides the download keys it forgets the channel saved by
    // SetCurrentChannel, so the next launch starts with the package's channel.
    ZRKVStore::GetInstance()->Clear();
}

void ZRHotUpdaterController::CleanCacheData() {
    Updater().CleanCacheData();
    // Reset here so that one request leads to one cleaning.
    is_clear_requested_ = false;
}

void ZRHotUpdaterController::CollectClearProgress(ClearStage stage) {
    // The stage goes out as its place in the enum, from Confirmed as 0 to Quitting as 2, so new
    // stages belong at the end.
    Growth().Report(FeatureId::kHotUpdateClear, {{ParamId::kClearStage, static_cast<int>(stage)}});
}
