// Downloads over the engine's downloader: a few at once, and one transfer for all who ask for the same URL.
// Main thread only.
#pragma once

#include <deque>
#include <map>
#include <vector>

#include "engine/net/Downloader.h"

// Set the callbacks right after the request: none is called before the main loop runs again.
struct ZRDownloaderListener {
    std::function<void(const std::string& url, const std::string& bytes)> on_data_success_;
    std::function<void(const std::string& url)> on_file_success_;
    std::function<void(const std::string& url, int64_t received, int64_t total_received, int64_t expected)>
        on_progress_;
    std::function<void(const std::string& url, int error, int internal, const std::string& text)> on_error_;
    bool has_retried_ = false;  // each listener grants the transfer one more try
};

class ZRDownloaderPool {
public:
    using Listener = std::shared_ptr<ZRDownloaderListener>;

    static ZRDownloaderPool* GetInstance();
    static void Purge();  // running downloads end without callbacks; don't call it from a callback

    // Time-outs in seconds; 0 stands for the engine's, which queued requests always get. More than `most`
    // bytes are an error, unless `most` is 0. The first request for a URL decides the path.
    Listener DownloadFile(const std::string& url, const std::string& path, int connect_timeout,
                          int response_timeout, int64_t most = 0);
    Listener DownloadData(const std::string& url) { return DownloadFile(url, "", 0, 0); }

private:
    struct Transfer {
        std::string path;
        int64_t most = 0;
        std::vector<Listener> listeners;
        std::shared_ptr<Downloader> downloader;  // null while queued
        int64_t received = 0;
    };

    void Start(const std::string& url, Downloader::Timing timing);
    void OnProgress(const std::string& url, int64_t got, int64_t total);
    void OnSuccess(DownloadTask task, const std::string& data);
    void OnError(DownloadTask task, int error, int internal, const std::string& text);
    void FinishDownload(const std::string& url);

    std::map<std::string, Transfer> transfers_;
    std::deque<std::string> queued_urls_;
};
