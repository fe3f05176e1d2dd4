// Downloads the bundles' archives with the publisher's downloader, which resumes and retries by itself. Owns
// the order in which the content servers are tried, and reports each try to the growth engine. Main thread.
#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "HotUpdate/SilenceWatch.h"
#include "Platform/Native/QOROstrelDownloader.h"

class OstrelDownloaderManager {
    using Instant = std::chrono::steady_clock::time_point;

public:
    using Cdn = QOROstrelDownloader::Cdn;

    struct Outcome {
        int server = -1;  // its number in reports
        int elapsed_ms = 0, error = 0, response_code = 0;
        std::string message;
    };
    // Lives until its download has succeeded, failed for good, or fallen silent.
    struct DownloaderListener {
        using Ended = std::function<void(const Outcome&)>;
        Ended on_success, on_failure;
        std::function<void(int total_size, int loaded_size)> on_progress;

        std::string identifier, resource_path;
        Instant total_start, once_start, server_start, group_start;
        bool is_server_pending = true, is_group_pending = true;  // next try sets server_start, group_start
        int64_t progress_bytes = 0;                              // bytes missing at each event, summed up
    };

    static OstrelDownloaderManager* GetInstance();
    static void Purge();
    static bool Enabled() { return true; }

    void Init();  // works only once; a new install gets the content channel of its area
    void FetchOnlineCDNList();

    // `resource_path` lies below a server's root, `identifier` is the bundle's id. For a file that is being
    // downloaded already, it returns the existing listener. No callback runs inside the call.
    DownloaderListener* DownloadFile(const std::string& resource_path, const std::string& save_path,
                                     const std::string& identifier);
    DownloaderListener* GetDownloaderListener(const std::string& path);

    // --- The servers. Running tasks keep the order that they began with.
    void ResetCDNList();
    void CheckCDNIndex();
    void GenCurrentCDNList();
    void ChangeCDNIndex();  // the next server comes first, in later runs too
    void SyncGrowthParamValues() const;
    const std::vector<Cdn>& GetCurrentCDNList() const { return current_cdns_; }
    int GetCDNServerGrowthParamIndex(const std::string& cdn) const;  // -1 for a server without a name

    // --- The download to `path`. Times in milliseconds; -1 if it has no listener.
    int GetOnceElapsedTime(const std::string& path) const;
    int GetTotalElapsedTime(const std::string& path) const;
    int GetCDNElapsedTime(const std::string& path) const;
    int GetCDNGroupElapsedTime(const std::string& path) const;
    int GetBundleID(const std::string& path) const;    // -1: unknown
    int GetBundleSize(const std::string& path) const;  // 0: unknown

private:
    using Task = QOROstrelDownloader::Task;
    struct Facts;

    OstrelDownloaderManager() = default;
    static OstrelDownloaderManager* GetExistInstance();

    void InitSdk(std::vector<int> settings);
    void StoreCDNIndex(int index);
    void RebuildLists();
    void ApplyOnlineRows(const std::string& text);

    Facts FactsOf(const Task& task) const;
    int Elapsed(const std::string& path, Instant DownloaderListener::*since) const;
    void Watch(const std::string& path);
    void OnSilence(const std::string& path);
    void Finish(const std::string& path, DownloaderListener::Ended DownloaderListener::*callback,
                Outcome outcome);
    void OnCreateTask(const Task& task, const QOROstrelDownloader::TaskResponse& response);
    void OnDownloadStart(const Task& task);
    void OnDownloadProgress(const Task& task, int64_t total_size, int64_t loaded_size);
    void OnDownloadSuccess(const Task& task, const std::string& saved_path, const std::string& cdn,
                           int64_t size);
    void OnDownloadFail(const Task& task, const QOROstrelDownloader::DownloaderError& error);

    static constexpr char kTag[] = "OstrelDownloaderManager";

    bool is_inited_ = false;
    int cdn_index_ = 0;            // of the server that is tried first
    bool is_cdn_changed_ = false;  // in this run
    std::vector<Cdn> cdns_, current_cdns_;
    std::map<std::string, int> report_indices_;            // also of earlier servers that tasks may still use
    std::map<std::string, DownloaderListener> listeners_;  // by save path
    SilenceWatch silence_;
};
