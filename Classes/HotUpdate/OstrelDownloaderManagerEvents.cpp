// Starts the downloads, and handles the events of the publisher's downloader.
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/OstrelDownloaderManager.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRHotUpdaterCollect.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

using Collect = ZRHotUpdaterCollect;
using Stopwatch = std::chrono::steady_clock;

// Only kFailedForGood ends a download; after the other two the downloader goes on by itself.
enum FailureCode { kGroupFailed = 201, kFailedForGood = 202, kServerFailed = 203 };

// Shortens a downloader message for the reports: "read: reset: 5" has its first colon at 4 and its
// second at 11, so "read: reset" remains. With one colon the second search yields npos and substr
// keeps the whole message, as it does without a colon.
std::string BeforeSecondColon(const std::string& message) {
    const size_t first = message.find(':');
    return first == message.npos ? message : message.substr(0, message.find(':', first + 1));
}

std::string Described(const QOROstrelDownloader::Task& task) {
    return "loadCdn = " + task.loadCdn + ", cdnCount = " + std::to_string(task.cdnCount) +
           ", resourcePath = " + task.resourcePath + ", outputDir = " + task.outputDir;
}

}  // namespace

// The values that nearly every report contains.
struct OstrelDownloaderManager::Facts {
    // FactsOf fills these by position and the handlers unpack them by position. The first three
    // are plain ints, so a change of order here compiles and puts wrong numbers into the reports.
    int server, bundle, size;
    Collect::NetworkAvailable network;
};

// Call it before Finish: GetBundleID takes the id from the listener first, and only falls back to
// the file name once that is gone. The network value is the state at the moment of the report, not
// during the try.
OstrelDownloaderManager::Facts OstrelDownloaderManager::FactsOf(const Task& task) const {
    return {
        GetCDNServerGrowthParamIndex(task.loadCdn), GetBundleID(task.outputDir),
        GetBundleSize(task.outputDir),
        Platform().IsInternetConnected() ? Collect::NetworkAvailable::Yes : Collect::NetworkAvailable::No};
}

// Pads missing settings with 0 and drops surplus ones, so that both reads below are in range.
void OstrelDownloaderManager::InitSdk(std::vector<int> settings) {
    settings.resize(2);
    // The downloader may still call the handlers after the manager was purged.
    const auto to = [](auto handler) {
        // One generic lambda fits all five events, whose parameters after the task differ. It
        // captures only the member pointer and looks the manager up at each event.
        return [handler](const Task& task, const auto&... event) {
            OstrelDownloaderManager* manager = GetExistInstance();
            if (!manager) return;
            // Each event counts as a sign of life. The wait is renewed before the handler runs,
            // because the handler may end the download, and Finish then cancels the wait.
            manager->Watch(task.outputDir);
            (manager->*handler)(task, event...);
        };
    };
    QOROstrelDownloader::initSDK(settings[0], settings[1],
                                 {.start = to(&OstrelDownloaderManager::OnDownloadStart),
                                  .progress = to(&OstrelDownloaderManager::OnDownloadProgress),
                                  .success = to(&OstrelDownloaderManager::OnDownloadSuccess),
                                  .fail = to(&OstrelDownloaderManager::OnDownloadFail),
                                  .created = to(&OstrelDownloaderManager::OnCreateTask)});
}

OstrelDownloaderManager::DownloaderListener* OstrelDownloaderManager::DownloadFile(
    const std::string& resource_path, const std::string& save_path, const std::string& identifier) {
    // Comes first because the task below is created with current_cdns_, and a download may be the
    // first use of the manager.
    Init();
    Logger::Dev(kTag, "DownloadFile resourcePath = %s, savePath = %s, identifier = %s", resource_path.c_str(),
                save_path.c_str(), identifier.c_str());
    // One listener per save path: the caller gets the running one with its callbacks and clocks
    // untouched, and no second task writes to the same file.
    if (DownloaderListener* running = GetDownloaderListener(save_path)) return running;
    // Map nodes don't move when others are added or removed, so the returned pointer stays valid
    // until Finish takes this entry out.
    DownloaderListener& listener = listeners_[save_path];
    listener.identifier = identifier;
    listener.resource_path = resource_path;
    listener.total_start = listener.once_start = Stopwatch::now();
    // A failure that comes before any try must not measure from the clock's beginning.
    listener.server_start = listener.group_start = listener.total_start;
    // Needs the entry made above, since Watch ignores paths without a listener. From here on a
    // download that never produces an event still ends, through OnSilence.
    Watch(save_path);
    QOROstrelDownloader::createDownloadTaskWithOutputDir(resource_path, current_cdns_, save_path);
    return &listener;
}

OstrelDownloaderManager::DownloaderListener* OstrelDownloaderManager::GetDownloaderListener(
    const std::string& path) {
    const auto found = listeners_.find(path);
    return found == listeners_.end() ? nullptr : &found->second;
}

// Starts the wait again for a path that has a listener; tasks left from an earlier run get none.
// The lambda keeps its own copy of the path, because the caller's string may be gone when it
// fires. It may hold `this`, as silence_ is a member and cancels its waits when destroyed.
void OstrelDownloaderManager::Watch(const std::string& path) {
    if (listeners_.contains(path)) silence_.Expect(path, [this, path] { OnSilence(path); });
}

// The listener surely exists here: a wait starts only for a path that has one, and Finish cancels
// the wait before removing it. The outcome's server stays -1, as no event tells which server was
// in use.
void OstrelDownloaderManager::OnSilence(const std::string& path) {
    Logger::Dev(kTag, "no answer, outputDir = %s", path.c_str());
    // The silent task must not go on writing to the file beside the task of a new try.
    QOROstrelDownloader::deleteTasksByResourcePath(listeners_.at(path).resource_path);
    Finish(path, &DownloaderListener::on_failure, {.error = SilenceWatch::kError, .message = "no answer"});
}

// Removes the listener before it calls it back: the callback may download the same file again.
void OstrelDownloaderManager::Finish(const std::string& path,
                                     DownloaderListener::Ended DownloaderListener::*callback,
                                     Outcome outcome) {
    // The wait must end with the listener, or a later silence would look up a path that is no
    // longer there.
    silence_.End(path);
    // Read before the extraction; afterwards there is no listener and the result would be -1.
    outcome.elapsed_ms = GetTotalElapsedTime(path);
    // The extracted node owns the listener, so the callback stays alive while it runs. Pointers
    // handed out by DownloadFile become invalid when this function returns. If the path has no
    // listener the node is empty and nothing is called.
    const auto ended = listeners_.extract(path);
    if (ended && ended.mapped().*callback) (ended.mapped().*callback)(outcome);
}

// `since` selects which of the listener's clocks to measure from. Dividing by one millisecond
// drops the fraction, so 1.9 ms gives 1.
int OstrelDownloaderManager::Elapsed(const std::string& path, Instant DownloaderListener::*since) const {
    const auto found = listeners_.find(path);
    if (found == listeners_.end()) return -1;
    return static_cast<int>((Stopwatch::now() - found->second.*since) / std::chrono::milliseconds(1));
}

int OstrelDownloaderManager::GetOnceElapsedTime(const std::string& path) const {
    return Elapsed(path, &DownloaderListener::once_start);
}
int OstrelDownloaderManager::GetTotalElapsedTime(const std::string& path) const {
    return Elapsed(path, &DownloaderListener::total_start);
}
int OstrelDownloaderManager::GetCDNElapsedTime(const std::string& path) const {
    return Elapsed(path, &DownloaderListener::server_start);
}
int OstrelDownloaderManager::GetCDNGroupElapsedTime(const std::string& path) const {
    return Elapsed(path, &DownloaderListener::group_start);
}

int OstrelDownloaderManager::GetBundleID(const std::string& path) const {
    if (const auto found = listeners_.find(path); found != listeners_.end())
        return Utils::ToInt(found->second.identifier);
    // A task of an earlier run has no listener; its file is named like "bundle_12.zip".
    const size_t dot = path.rfind('.'), bar = dot == path.npos ? path.npos : path.rfind('_', dot);
    // In "bundle_12.zip" the dot is at 9 and the last bar before it at 6, so substr(7, 2) yields
    // "12". Without a dot, or without a bar before it, the id is -1.
    return bar == path.npos ? -1 : Utils::ToInt(path.substr(bar + 1, dot - bar - 1));
}

// Goes through the bundle's id, so it also works for a task without a listener if its file name
// holds the number.
int OstrelDownloaderManager::GetBundleSize(const std::string& path) const {
    const ZRBundleDownloader* downloader =
        ZRHotUpdater::SharedUpdater()->GetBundleDownloader(GetBundleID(path));
    return downloader ? downloader->bundle().size : 0;
}

// Only reports, whatever the response code is. The listener stays until a success, a final failure
// or the end of the silence wait.
void OstrelDownloaderManager::OnCreateTask(const Task& task,
                                           const QOROstrelDownloader::TaskResponse& response) {
    Logger::Dev(kTag, "onCreateTask loadCdn = %s, resourcePath = %s, outputDir = %s, Code = %d, Msg = %s",
                task.loadCdn.c_str(), task.resourcePath.c_str(), task.outputDir.c_str(), response.code,
                response.msg.c_str());
    const Facts facts = FactsOf(task);
    Collect::CollectQZCreateTask(facts.bundle, response.code, facts.network);
}

void OstrelDownloaderManager::OnDownloadStart(const Task& task) {
    Logger::Dev(kTag, "onDownloadStart %s", Described(task).c_str());
    const auto [server, bundle, size, network] = FactsOf(task);
    if (bundle == -1)
        Logger::Dev(kTag, "onDownloadStart bundle_id = -1, outputDir = %s", task.outputDir.c_str());
    // A cdnCount of 1 marks the first try of a download; higher counts are reported as a renewed
    // start.
    Collect::CollectQZResCDNDownload(
        server, bundle, is_cdn_changed_ ? Collect::ChangeCDNServer::Yes : Collect::ChangeCDNServer::No, size,
        task.cdnCount == 1 ? Collect::DownloadStart::New : Collect::DownloadStart::Again, network,
        task.isFirst != 0 ? Collect::DownloadTaskStart::Yes : Collect::DownloadTaskStart::No);

    // The report above is also made for tasks without a listener, but only a listener has clocks
    // to set.
    DownloaderListener* listener = GetDownloaderListener(task.outputDir);
    if (!listener) return;
    const Instant now = Stopwatch::now();
    // Each try sums its missing bytes from zero, so that a failure reports the quality of its own
    // try.
    listener->progress_bytes = 0;
    listener->once_start = now;
    // Moves the start from the request to the first real try, so the time spent waiting for it
    // isn't counted. Later tries leave it alone, and the total covers them all.
    if (task.cdnCount == 1) listener->total_start = now;
    // The flags are read and cleared in one step, so only the first start after a failure sets the
    // clock. Say a server starts at 0 s and fails with kServerFailed at 4 s, and the next starts
    // at 5 s: server_start becomes 5 s while group_start stays 0 s. If the group then fails at 9
    // s, the reports give 9000 ms for it.
    if (std::exchange(listener->is_server_pending, false)) listener->server_start = now;
    if (std::exchange(listener->is_group_pending, false)) listener->group_start = now;
}

void OstrelDownloaderManager::OnDownloadProgress(const Task& task, int64_t total_size, int64_t loaded_size) {
    const int total = static_cast<int>(total_size), loaded = static_cast<int>(loaded_size);
    Logger::Dev(kTag, "onDownloadProgress %s, totalSize = %d, loadedSize = %d", Described(task).c_str(),
                total, loaded);
    DownloaderListener* listener = GetDownloaderListener(task.outputDir);
    if (!listener) return;
    // On purpose: the quality report sums the bytes that were still missing at each event.
    listener->progress_bytes += total_size - loaded_size;
    // Calls a copy, because the callback may replace on_progress or end this download while it
    // runs.
    if (const auto tell = listener->on_progress) tell(total, loaded);
}

void OstrelDownloaderManager::OnDownloadSuccess(const Task& task, const std::string& saved_path,
                                                const std::string& cdn, int64_t loaded) {
    Logger::Dev(kTag, "onDownloadSuccess %s, fileSavePath = %s, cdn = %s", Described(task).c_str(),
                saved_path.c_str(), cdn.c_str());
    const std::string& path = task.outputDir;
    // A task without a listener has no start time and nobody to tell, so its success is only
    // logged.
    if (!GetDownloaderListener(path)) return;
    const auto [server, bundle, size, network] = FactsOf(task);
    Collect::CollectQZResCDNDownloadSuccess(server, bundle, GetTotalElapsedTime(path), size, network);
    // The quality report is left out when no bytes were loaded. It uses the time of the last try,
    // whereas the report above uses the time of all tries.
    if (loaded > 0)
        Collect::CollectQZResCDNDownloadQuality(server, bundle, GetOnceElapsedTime(path),
                                                static_cast<int>(loaded));
    Finish(path, &DownloaderListener::on_success, {.server = server});
}

// Every failure gets the general report, then those of its level: server, group or whole download.
// Unlike a success, it is also reported without a listener, with times of -1.
void OstrelDownloaderManager::OnDownloadFail(const Task& task,
                                             const QOROstrelDownloader::DownloaderError& error) {
    Logger::Dev(kTag, "onDownloadFail %s, responseCode = %d, cdn = %s, code = %d, msg = %s",
                Described(task).c_str(), error.responseCode, error.cdn.c_str(), error.code,
                error.msg.c_str());
    const std::string& path = task.outputDir;
    DownloaderListener* listener = GetDownloaderListener(path);
    const auto [server, bundle, size, network] = FactsOf(task);
    const int once = GetOnceElapsedTime(path);
    Collect::CollectQZResCDNDownloadFailure(server, bundle, once, size, error.code, error.responseCode,
                                            network, BeforeSecondColon(error.msg));
    if (listener && listener->progress_bytes > 0) {
        // The sum can exceed an int: 100 events with 50,000,000 bytes missing make 5,000,000,000,
        // which is reported as 2,147,483,647.
        const auto bytes = std::min<int64_t>(listener->progress_bytes, std::numeric_limits<int>::max());
        Collect::CollectQZResCDNDownloadQuality(server, bundle, once, static_cast<int>(bytes));
    }

    if (error.code == kServerFailed) {
        Collect::CollectQZResCDNDownloadFailureCDN(server, bundle, GetCDNElapsedTime(path), size, network);
        // Only the server's clock restarts at the next try, as the group is still being worked
        // through.
        if (listener) listener->is_server_pending = true;
    }
    // A final failure also ends its group, so kFailedForGood passes through here and through the
    // block below. The running task keeps its order of servers; the change affects tasks created
    // later.
    if (error.code == kGroupFailed || error.code == kFailedForGood) {
        ChangeCDNIndex();
        Collect::CollectQZResCDNDownloadFailureCDNGroup(server, bundle, GetCDNGroupElapsedTime(path), size,
                                                        network);
        if (listener) listener->is_server_pending = listener->is_group_pending = true;
    }
    if (error.code == kFailedForGood) {
        Collect::CollectQZResCDNDownloadFailureFinal(server, bundle, GetTotalElapsedTime(path), size,
                                                     network);
        // Must stay last: it destroys the listener, so the pointer above dangles afterwards and
        // the elapsed times would read -1.
        Finish(path, &DownloaderListener::on_failure,
               {.server = server,
                .error = error.code,
                .response_code = error.responseCode,
                .message = BeforeSecondColon(error.msg)});
    }
}
