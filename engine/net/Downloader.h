// Loads files and data over HTTP, a few at a time. A file has the ending ".tmp" while it loads.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

struct DownloadTask {
    std::string id, url, path;  // without a path, `on_success` gets the data
    int64_t most = 0;           // bytes; a longer answer is the wrong file, and fails. 0: no limit
};

class Downloader {
public:
    struct Timing {
        int connect_secs = 45, stall_secs = 45;  // 0 also stands for 45
        int parallel = 6;
    };
    enum Error { kNoError = 0, kFile = -1, kCancelled = -2, kNetwork = -3 };

    Downloader() : Downloader(Timing()) {}
    explicit Downloader(Timing timing);
    ~Downloader();  // running tasks end without callbacks

    void Start(DownloadTask task);
    void Cancel(const std::string& id);

    // Called on the main thread. `on_error` may start a failed task again. `total` is 0 while unknown.
    std::function<void(const DownloadTask&, int64_t got, int64_t total)> on_progress;
    std::function<void(const DownloadTask&, const std::string& data)> on_success;
    // With kNetwork, `internal` is 0 if there was no connection, else the transfer's error or the HTTP
    // status.
    std::function<void(const DownloadTask&, int error, int internal, const std::string& text)> on_error;

private:
    struct State;
    std::shared_ptr<State> state_;
};
