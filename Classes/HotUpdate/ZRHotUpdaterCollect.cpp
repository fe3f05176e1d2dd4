/*
 * Turns what happens to a download into reports to the growth engine, and holds them back until
 * the game's data is loaded. The methods for single events choose a feature and its values; all
 * but the one for a created task pass through ReportOnBundle, which adds the bundle, and Report,
 * which adds the server's name and makes the values texts. Reports end in ScheduleTask, which runs
 * them at once or stores them in a list shared by the whole class. That list empties when Schedule
 * is called or when a later report arrives after loading.
 */
#include "HotUpdate/ZRHotUpdaterCollect.h"

#include <utility>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

namespace {

using Collect = ZRHotUpdaterCollect;

// Gives 1 for a lost network and 0 for a working one, the same numbers as the enum's.
int Offline(Collect::NetworkAvailable network) { return network != Collect::NetworkAvailable::Yes; }

// The values that all reports on the end of a download or try contain.
GrowthValues Outcome(int elapsed_ms, int size, Collect::NetworkAvailable network) {
    return {{ParamId::kElapsedMs, elapsed_ms},
            {ParamId::kBundleSize, size},
            {ParamId::kNoNetwork, Offline(network)}};
}

}  // namespace

void ZRHotUpdaterCollect::Report(int feature, int cdn_index, const GrowthValues& numbers, GrowthTexts texts) {
    // Looked up now, not in the task, so the name is the one that the index had when the event
    // happened.
    texts[ParamId::kCdn] = ZRHotUpdater::SharedUpdater()->get_cdn_name(cdn_index);
    // A number replaces a text under the same parameter.
    for (const auto& [param, number] : numbers) texts[param] = std::to_string(number);
    // The values are copied, because the task may run long after this call has returned.
    ScheduleTask([feature, texts] { Growth().ReportTexts(feature, texts); });
}

void ZRHotUpdaterCollect::ReportOnBundle(int feature, int cdn_index, int bundle_id, GrowthValues numbers,
                                         GrowthTexts texts) {
    numbers[ParamId::kBundle] = bundle_id;
    Report(feature, cdn_index, numbers, std::move(texts));
}

void ZRHotUpdaterCollect::CollectQZCreateTask(int bundle_id, int code, NetworkAvailable network) {
    // No server is named here, so this skips Report and its values stay numbers.
    const GrowthValues values{
        {ParamId::kBundle, bundle_id}, {ParamId::kCdnCode, code}, {ParamId::kNoNetwork, Offline(network)}};
    ScheduleTask([values] { Growth().Report(FeatureId::kCdnTask, values); });
}

// The enums go out as 0 or 1: a resumed download while offline gives kDownloadResumed 1 and
// kNoNetwork 1.
void ZRHotUpdaterCollect::CollectQZResCDNDownload(int cdn_index, int bundle_id, ChangeCDNServer changed,
                                                  int size, DownloadStart start, NetworkAvailable network,
                                                  DownloadTaskStart task_start) {
    ReportOnBundle(FeatureId::kCdnDownload, cdn_index, bundle_id,
                   {{ParamId::kCdnChanged, static_cast<int>(changed)},
                    {ParamId::kBundleSize, size},
                    {ParamId::kDownloadResumed, static_cast<int>(start)},
                    {ParamId::kNoNetwork, Offline(network)},
                    {ParamId::kTaskStart, task_start != DownloadTaskStart::No}});
}

void ZRHotUpdaterCollect::CollectQZResCDNDownloadSuccess(int cdn_index, int bundle_id, int elapsed_ms,
                                                         int size, NetworkAvailable network) {
    ReportOnBundle(FeatureId::kCdnSuccess, cdn_index, bundle_id, Outcome(elapsed_ms, size, network));
}

void ZRHotUpdaterCollect::CollectQZResCDNDownloadFailure(int cdn_index, int bundle_id, int elapsed_ms,
                                                         int size, int code, int response_code,
                                                         NetworkAvailable network,
                                                         const std::string& message) {
    // A try for bundle 7 that fails after 1500 ms while online is sent with the texts "7", "1500"
    // and "0" for bundle, time and lost network, next to the codes and the message.
    GrowthValues numbers = Outcome(elapsed_ms, size, network);
    numbers.insert({{ParamId::kCdnCode, code}, {ParamId::kResponseCode, response_code}});
    ReportOnBundle(FeatureId::kCdnFailure, cdn_index, bundle_id, numbers, {{ParamId::kCdnMessage, message}});
}

// Like the two after it, sends the same values as a success; the feature tells them apart.
void ZRHotUpdaterCollect::CollectQZResCDNDownloadFailureCDN(int cdn_index, int bundle_id, int elapsed_ms,
                                                            int size, NetworkAvailable network) {
    ReportOnBundle(FeatureId::kCdnServerFailure, cdn_index, bundle_id, Outcome(elapsed_ms, size, network));
}

void ZRHotUpdaterCollect::CollectQZResCDNDownloadFailureCDNGroup(int cdn_index, int bundle_id, int elapsed_ms,
                                                                 int size, NetworkAvailable network) {
    ReportOnBundle(FeatureId::kCdnGroupFailure, cdn_index, bundle_id, Outcome(elapsed_ms, size, network));
}

void ZRHotUpdaterCollect::CollectQZResCDNDownloadFailureFinal(int cdn_index, int bundle_id, int elapsed_ms,
                                                              int size, NetworkAvailable network) {
    ReportOnBundle(FeatureId::kCdnFinalFailure, cdn_index, bundle_id, Outcome(elapsed_ms, size, network));
}

void ZRHotUpdaterCollect::CollectQZResCDNDownloadQuality(int cdn_index, int bundle_id, int elapsed_ms,
                                                         int count) {
    ReportOnBundle(FeatureId::kCdnQuality, cdn_index, bundle_id,
                   {{ParamId::kElapsedMs, elapsed_ms}, {ParamId::kQualityCount, count}});
}

void ZRHotUpdaterCollect::ScheduleTask(const std::function<void()>& task) {
    if (User().is_game_initialized_) {
        // Reports that still wait go first, so they keep their order of arrival.
        Schedule();
        return task();
    }
    Logger::Dev(LogTag::kZRHotUpdaterCollect, "ScheduleTask push task");
    pending_tasks_.push_back(task);
}

// Doesn't ask whether the game's data is loaded, so call it only once it is; otherwise the stored
// reports run too early.
void ZRHotUpdaterCollect::Schedule() {
    if (pending_tasks_.empty()) return;
    Logger::Dev(LogTag::kZRHotUpdaterCollect, "Schedule _pendingTasks.size = %zu", pending_tasks_.size());
    // The list is emptied first, so a task that schedules another doesn't change the vector being
    // walked, and none runs twice.
    for (const auto& task : std::exchange(pending_tasks_, {})) task();
}
