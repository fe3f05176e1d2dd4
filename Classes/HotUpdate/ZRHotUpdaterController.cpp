#include "HotUpdate/ZRHotUpdaterController.h"

#include "HotUpdate/ZRHotUpdater.h"
#include "engine/base/Log.h"

ZRHotUpdaterController* ZRHotUpdaterController::SharedController() {
    static ZRHotUpdaterController controller;
    return &controller;
}

bool ZRHotUpdaterController::IsEnabled() const {
    NOT_BUILT("bundles of resources");
    return false;
}

void ZRHotUpdaterController::Launch(std::function<void()> done) {
    if (done) done();
}

ZRHotUpdater& ZRHotUpdaterController::Updater() { return *ZRHotUpdater::SharedUpdater(); }

void ZRHotUpdaterController::ShowDownloadStatus(const DownloaderSet&, const Callback&) {
    NOT_BUILT("download dialogs");
}

void ZRHotUpdaterController::ShowDownloadStatusWithChapterId(int map, const Callback& started) {
    ShowDownloadStatus(GetBundleDownloadersWithChapterId(map), started);
}

void ZRHotUpdaterController::CheckInstalled() { NOT_BUILT("bundles of resources"); }

void ZRHotUpdaterController::CheckAutoContinueDownload() { NOT_BUILT("bundles of resources"); }

bool ZRHotUpdaterController::CheckChapterBundle(int chapter, bool download, bool show) {
    if (IsEnabled()) NOT_BUILT("bundles of resources");
    return true;
}
