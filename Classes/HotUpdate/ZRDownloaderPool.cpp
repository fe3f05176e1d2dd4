#include "HotUpdate/ZRDownloaderPool.h"

#include <utility>

#include "engine/scene/Scheduler.h"

namespace {

constexpr size_t kMaxConcurrent = 8;

ZRDownloaderPool* pool = nullptr;

// Frees the downloader later: this may be called from its own callback.
void Retire(std::shared_ptr<Downloader> downloader) {
    RunOnMainThread([downloader] {});
}

}  // namespace

ZRDownloaderPool* ZRDownloaderPool::GetInstance() {
    if (!pool) pool = new ZRDownloaderPool;
    return pool;
}

void ZRDownloaderPool::Purge() { delete std::exchange(pool, nullptr); }

ZRDownloaderPool::Listener ZRDownloaderPool::DownloadFile(const std::string& url, const std::string& path,
                                                          int connect_timeout, int response_timeout,
                                                          int64_t most) {
    const auto [transfer, is_new] = transfers_.try_emplace(url);
    const Listener listener =
        transfer->second.listeners.emplace_back(std::make_shared<ZRDownloaderListener>());
    if (!is_new) return listener;
    transfer->second.path = path;
    transfer->second.most = most;
    if (transfers_.size() - queued_urls_.size() > kMaxConcurrent)
        queued_urls_.push_back(url);
    else
        Start(url, {.connect_secs = connect_timeout, .stall_secs = response_timeout});
    return listener;
}

void ZRDownloaderPool::Start(const std::string& url, Downloader::Timing timing) {
    Transfer& transfer = transfers_.at(url);
    transfer.downloader = std::make_shared<Downloader>(timing);
    transfer.downloader->on_progress = [this](const DownloadTask& task, int64_t got, int64_t total) {
        OnProgress(task.url, got, total);
    };
    transfer.downloader->on_success = std::bind_front(&ZRDownloaderPool::OnSuccess, this);
    transfer.downloader->on_error = std::bind_front(&ZRDownloaderPool::OnError, this);
    transfer.downloader->Start({url, url, transfer.path, transfer.most});
}

void ZRDownloaderPool::OnProgress(const std::string& url, int64_t got, int64_t total) {
    Transfer& transfer = transfers_.at(url);
    const int64_t received = got - std::exchange(transfer.received, got);
    for (const Listener& listener : std::vector(transfer.listeners))
        if (listener->on_progress_) listener->on_progress_(url, received, got, total);
}

void ZRDownloaderPool::OnSuccess(DownloadTask task, const std::string& data) {
    // Finished first, so that a listener who asks for the URL again gets a transfer of its own.
    const std::vector<Listener> listeners = transfers_.at(task.url).listeners;
    FinishDownload(task.url);
    for (const Listener& listener : listeners) {
        if (task.path.empty() && listener->on_data_success_) listener->on_data_success_(task.url, data);
        if (!task.path.empty() && listener->on_file_success_) listener->on_file_success_(task.url);
    }
}

void ZRDownloaderPool::OnError(DownloadTask task, int error, int internal, const std::string& text) {
    Transfer& transfer = transfers_.at(task.url);
    std::vector<Listener> spent;
    for (const Listener& listener : transfer.listeners) {
        if (!std::exchange(listener->has_retried_, true)) break;
        spent.push_back(listener);
    }
    if (spent.size() < transfer.listeners.size()) {
        transfer.received = 0;
        transfer.downloader->Start(task);
    } else {
        FinishDownload(task.url);
    }
    for (const Listener& listener : spent)
        if (listener->on_error_) listener->on_error_(task.url, error, internal, text);
}

void ZRDownloaderPool::FinishDownload(const std::string& url) {
    Retire(transfers_.extract(url).mapped().downloader);
    if (queued_urls_.empty()) return;
    const std::string next = queued_urls_.front();
    queued_urls_.pop_front();
    Start(next, {});
}
