#include "HotUpdate/ZRHotUpdaterController.h"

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

bool ZRHotUpdaterController::ExistChapter(int map, bool) const {
    if (IsEnabled()) NOT_BUILT("bundles of resources");
    return true;
}

void ZRHotUpdaterController::CheckInstalled() { NOT_BUILT("bundles of resources"); }

void ZRHotUpdaterController::CheckAutoContinueDownload() { NOT_BUILT("bundles of resources"); }

bool ZRHotUpdaterController::CheckChapterBundle(int chapter, bool download, bool show) {
    if (IsEnabled()) NOT_BUILT("bundles of resources");
    return true;
}
