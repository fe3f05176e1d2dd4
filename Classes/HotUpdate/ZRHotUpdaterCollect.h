// Reports on what the publisher's downloader does. Downloads begin at the launch, before the growth engine
// has its lists, so a report may have to wait for them. Main thread.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"

class ZRHotUpdaterCollect {
public:
    // Reported as numbers. On purpose: for the network 0 means yes.
    enum class ChangeCDNServer { No, Yes };
    enum class DownloadStart { New, Again };
    enum class NetworkAvailable { Yes, No };
    enum class DownloadTaskStart { No, Yes };

    static void CollectQZCreateTask(int bundle_id, int code, NetworkAvailable network);
    static void CollectQZResCDNDownload(int cdn_index, int bundle_id, ChangeCDNServer changed, int size,
                                        DownloadStart start, NetworkAvailable network,
                                        DownloadTaskStart task_start);
    static void CollectQZResCDNDownloadSuccess(int cdn_index, int bundle_id, int elapsed_ms, int size,
                                               NetworkAvailable network);
    // Failures: of one try, of all tries of a server, of a group of servers, and of the download for good.
    static void CollectQZResCDNDownloadFailure(int cdn_index, int bundle_id, int elapsed_ms, int size,
                                               int code, int response_code, NetworkAvailable network,
                                               const std::string& message);
    static void CollectQZResCDNDownloadFailureCDN(int cdn_index, int bundle_id, int elapsed_ms, int size,
                                                  NetworkAvailable network);
    static void CollectQZResCDNDownloadFailureCDNGroup(int cdn_index, int bundle_id, int elapsed_ms, int size,
                                                       NetworkAvailable network);
    static void CollectQZResCDNDownloadFailureFinal(int cdn_index, int bundle_id, int elapsed_ms, int size,
                                                    NetworkAvailable network);
    static void CollectQZResCDNDownloadQuality(int cdn_index, int bundle_id, int elapsed_ms, int count);

    // Report any other event of a content server, with the server's name.
    static void Report(int feature, int cdn_index, const GrowthValues& numbers, GrowthTexts texts = {});
    static void ReportOnBundle(int feature, int cdn_index, int bundle_id, GrowthValues numbers,
                               GrowthTexts texts = {});

    // Runs `task` after the waiting ones: at once if the game's data is loaded, else at the next Schedule.
    static void ScheduleTask(const std::function<void()>& task);
    static void Schedule();

private:
    inline static std::vector<std::function<void()>> pending_tasks_;
};
