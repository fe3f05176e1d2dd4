/*
 * Turns the results of the pack service and of downloads into growth reports. The public methods
 * pick the feature and its parameters; those for downloads share ReportEnd, and those with an id
 * reach it through ReportEndOf, which adds the id and who began the download.
 */
#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Platform/PlatformInterface.h"

namespace {

// Takes `values` by copy and adds the result to them, so callers pass only what is special to
// their report.
void ReportEnd(int feature, bool success, GrowthValues values = {}) {
    values[ParamId::kDownloadAction] = success;
    Growth().Report(feature, values);
}

void ReportEndOf(int feature, int param, int id, bool success, bool prompted) {
    // kOpenedBy is 0 after a question to the player and 1 for a download in the background.
    ReportEnd(feature, success, {{param, id}, {ParamId::kOpenedBy, prompted ? 0 : 1}});
}

}  // namespace

void HotContentManager::CollectInitResult(bool started) {
    Growth().Report(FeatureId::kHotContentInit, {{ParamId::kHotContentResult, started}});
}

void HotContentManager::CollectInitErrorCode(int code) {
    // A code of 0 means that the callback has left no error, so the platform is asked for its own.
    Growth().Report(FeatureId::kHotContentInitError,
                    {{ParamId::kHotContentError, code != 0 ? code : Platform().GetInitHotFixerErrorCode()}});
}

void HotContentManager::CollectInitTime(int seconds) {
    constexpr int kLastSecondOfBand[] = {4, 10, 20, 40, 60, 120, 180, 300};
    // Finds the first bound that isn't below `seconds`, so bounds are inclusive and must stay
    // sorted: 4 gives band 0, 5 gives 1, 300 gives 7, and 301 or more gives 8.
    const auto band = std::ranges::lower_bound(kLastSecondOfBand, seconds) - kLastSecondOfBand;
    Growth().Report(FeatureId::kHotContentInitTime, {{ParamId::kHotContentTime, static_cast<int>(band)}});
}

void HotContentManager::CollectChapterDownloadHandle(int id, bool success, bool prompted) {
    ReportEndOf(FeatureId::kChapterDownload, ParamId::kChapter, id, success, prompted);
}
void HotContentManager::CollectMapDownloadHandle(int id, bool success, bool prompted) {
    ReportEndOf(FeatureId::kMapDownload, ParamId::kMap, id, success, prompted);
}
void HotContentManager::CollectActivityDownloadHandle(int id, bool success, bool prompted) {
    ReportEndOf(FeatureId::kActivityDownload, ParamId::kActivity, id, success, prompted);
}
void HotContentManager::CollectDataDownloadHandle(bool success) {
    ReportEnd(FeatureId::kDataDownload, success);
}
void HotContentManager::CollectGlobalDownloadHandle(bool success) {
    ReportEnd(FeatureId::kGlobalDownload, success);
}
void HotContentManager::CollectForceDownloadHandle(bool success) {
    ReportEnd(FeatureId::kForcedDownload, success);
}
