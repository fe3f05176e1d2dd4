/*
 * Runs download tasks through the network, at most `parallel` at once, while the others wait in a
 * queue. Begin() opens the temporary file and starts the transfer, whose pieces go to Take() and
 * whose end goes to Finish() and End(). End() moves to the main thread, frees the place, calls
 * back and starts the next waiting task. The callbacks hold the shared State, so it may outlive
 * the Downloader; a null `owner` then keeps them silent.
 */
#include "engine/net/Downloader.h"

#include <cstdio>
#include <deque>
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/net/Network.h"
#include "engine/scene/Scheduler.h"

namespace {

// A running task. The network's thread stores the data; the main thread calls the callbacks.
struct Download {
    explicit Download(DownloadTask wanted) : task(std::move(wanted)) {}

    DownloadTask task;
    std::shared_ptr<Transfer> transfer = std::make_shared<Transfer>();
    std::string data;
    std::FILE* file = nullptr;
    std::atomic<int64_t> got{0}, total{0};
    bool is_too_long = false;
    std::atomic<bool> telling{false};  // a call of Progress() is on its way to the main thread

    std::string TempPath() const { return task.path + ".tmp"; }

    bool Take(std::string_view piece, int64_t expected) {
        // Checked before the piece is stored: with a limit of 100 and 90 bytes stored, a piece of
        // 20 is turned down whole.
        is_too_long = task.most > 0 && got + std::ssize(piece) > task.most;
        if (is_too_long) return false;
        if (file ? std::fwrite(piece.data(), 1, piece.size(), file) != piece.size() : !task.path.empty())
            return false;
        if (!file) data += piece;
        total = expected;
        got += static_cast<int64_t>(piece.size());
        return true;
    }

    // False when the file could not be completed.
    bool Finish(bool whole) {
        if (task.path.empty()) return true;
        // Closing writes out what is still buffered, so it can fail after every write went well.
        // It comes before the rename, and happens for a failed transfer too.
        const bool closed = std::fclose(std::exchange(file, nullptr)) == 0;
        if (whole && closed && Files::Get().Rename(TempPath(), task.path)) return true;
        Files::Get().RemoveFile(TempPath());
        return false;
    }
};

}  // namespace

// Lives until the last transfer has ended; `owner` is null once the downloader is gone.
struct Downloader::State : std::enable_shared_from_this<State> {
    Downloader* owner = nullptr;
    Timing timing;
    std::deque<DownloadTask> waiting;
    std::vector<std::shared_ptr<Download>> running;

    void StartWaiting() {
        while (!waiting.empty() && static_cast<int>(running.size()) < timing.parallel) {
            DownloadTask task = std::move(waiting.front());
            waiting.pop_front();
            Begin(std::move(task));
        }
    }

    void Begin(DownloadTask task) {
        const auto download = std::make_shared<Download>(std::move(task));
        // Listed before the file is opened, since End() also takes a task off this list when the
        // opening fails.
        running.push_back(download);
        if (const std::string& path = download->task.path; !path.empty()) {
            const std::string temp = Files::Get().ToWritable(download->TempPath());
            if (!temp.empty()) {
                Files::Get().CreateFolder(std::filesystem::path(temp).parent_path());
                download->file = std::fopen(temp.c_str(), "wb");
            }
            if (!download->file) return End(download, kFile, 0, path + " can't be written");
        }

        Transfer& transfer = *download->transfer;
        transfer.url = download->task.url;
        transfer.connect_secs = timing.connect_secs;
        transfer.stall_secs = timing.stall_secs;
        transfer.on_data = [self = shared_from_this(), download](std::string_view piece, int64_t total) {
            if (!download->Take(piece, total)) return false;
            // At most one call waits for the main thread, however fast the pieces arrive; it
            // reports the newest counts.
            if (!download->telling.exchange(true))
                RunOnMainThread([self, download] { self->Progress(*download); });
            return true;
        };
        transfer.on_end = [self = shared_from_this(), download](const Transfer::Result& result) {
            const bool whole = result.error.empty() && result.status / 100 == 2;
            // Runs before the result is sorted out, so the file is closed and a partial one
            // removed after a cancel or an error as well.
            const bool stored = download->Finish(whole);
            // Comes first, so that a cancelled task isn't reported as a file or network error.
            if (download->transfer->cancelled) return self->End(download, kCancelled, 0, "cancelled");
            if (whole && stored) return self->End(download, kNoError, 0, {});
            if (whole || result.refused)
                return self->End(download, kFile, 0,
                                 download->task.path + (download->is_too_long ? " is longer than it should be"
                                                                              : " can't be written"));
            // An answer of 404 without a transfer error gives kNetwork with 404 here and the text
            // "status 404".
            const int internal = !result.connected   ? 0
                                 : result.error_code ? result.error_code
                                                     : result.status;
            self->End(download, kNetwork, internal,
                      result.error.empty() ? "status " + std::to_string(result.status) : result.error);
        };
        Network::Get().Start(download->transfer);
    }

    void Progress(Download& download) {
        // Cleared before the counts are read, so a piece that arrives from now on asks for another
        // call.
        download.telling = false;
        if (!owner || download.transfer->cancelled) return;
        if (const auto tell = owner->on_progress) tell(download.task, download.got, download.total);
    }

    // Called from any thread.
    void End(const std::shared_ptr<Download>& download, int error, int internal, const std::string& text) {
        RunOnMainThread([self = shared_from_this(), download, error, internal, text] {
            if (!self->owner) return;
            // The place is free before the callback runs, so an `on_error` that starts the task
            // again can use it at once.
            std::erase(self->running, download);
            // Copies, since a callback may replace itself.
            if (error == kNoError) {
                if (const auto tell = self->owner->on_success) tell(download->task, download->data);
            } else if (const auto tell = self->owner->on_error) {
                tell(download->task, error, internal, text);
            }
            // Asked again, since the callback may have destroyed the downloader.
            if (self->owner) self->StartWaiting();
        });
    }
};

Downloader::Downloader(Timing timing) : state_(std::make_shared<State>()) {
    state_->owner = this;
    const Timing usual;
    if (timing.connect_secs <= 0) timing.connect_secs = usual.connect_secs;
    if (timing.stall_secs <= 0) timing.stall_secs = usual.stall_secs;
    state_->timing = timing;
}

Downloader::~Downloader() {
    // Comes before the cancelling, so that the ends which follow find no owner: they call nothing
    // and start no waiting task.
    state_->owner = nullptr;
    for (const auto& download : state_->running) Network::Get().Cancel(*download->transfer);
}

void Downloader::Start(DownloadTask task) {
    state_->waiting.push_back(std::move(task));
    state_->StartWaiting();
}

void Downloader::Cancel(const std::string& id) {
    for (const auto& download : state_->running)
        if (download->task.id == id) Network::Get().Cancel(*download->transfer);
    const auto mine = [&](const DownloadTask& task) { return task.id == id; };
    for (const DownloadTask& task : state_->waiting)
        if (mine(task)) state_->End(std::make_shared<Download>(task), kCancelled, 0, "cancelled");
    std::erase_if(state_->waiting, mine);
}
