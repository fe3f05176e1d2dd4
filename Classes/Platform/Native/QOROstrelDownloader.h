// The publisher's downloader, which resumes a file and tries one server after the other.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

class QOROstrelDownloader {
    using text = const std::string&;

public:
    struct Cdn {
        std::string cdn;
        int count = 0;
    };
    struct ResourceDownloadTask {
        static constexpr const char *RDT_STATUS_UNOPENED = "UNOPENED", *RDT_STATUS_PENDING = "PENDING",
                                    *RDT_STATUS_IN_PROGRESS = "IN_PROGRESS",
                                    *RDT_STATUS_COMPLETED = "COMPLETED", *RDT_STATUS_FAILED = "FAILED",
                                    *RDT_STATUS_PAUSE = "PAUSE";
        int id = 0;
        std::string taskId, resourcePath;
        std::vector<Cdn> cdnUrls;
        std::string outputDir, status;
        int retryCount = 0, nextRetryTime = 0, cdnCount = 0;
        std::string loadCdn;
        int isFirst = -1;
    };
    struct TaskResponse {
        int code = 0;
        std::string msg;
    };
    struct DownloaderError {
        int responseCode = 0;
        std::string cdn;
        int code = 0;
        std::string msg;
    };
    using Task = ResourceDownloadTask;

    // Called for every task, on the main thread.
    struct Listeners {
        std::function<void(const Task&)> start = {};
        std::function<void(const Task&, int64_t total_size, int64_t loaded_size)> progress = {};
        std::function<void(const Task&, text saved_path, text cdn, int64_t size)> success = {};
        std::function<void(const Task&, const DownloaderError&)> fail = {};
        std::function<void(const Task&, const TaskResponse&)> created = {};
    };

    // `a` and `b` are passed on to the downloader. A second call replaces the listeners of the first.
    static void initSDK(int a, int b, Listeners listeners);
    static void createDownloadTask(text resource, const std::vector<Cdn>& cdns);
    static void createDownloadTaskWithOutputDir(text resource, const std::vector<Cdn>& cdns, text folder);
    static int deleteTaskById(text task);
    static int deleteTasksByResourcePath(text resource);
    static bool isNetworkAvailable();
};
