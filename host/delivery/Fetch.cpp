#include "host/delivery/Fetch.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Files.h"
#include "engine/net/Network.h"
#include "engine/scene/Scheduler.h"

namespace host {

namespace fs = std::filesystem;

struct Fetch::State : std::enable_shared_from_this<State> {
    std::string path, part;
    int64_t start = 0;
    std::shared_ptr<Transfer> transfer = std::make_shared<Transfer>();
    Progress progress;  // `progress` and `done` belong to the main thread
    Done done;
    std::ofstream file;  // belongs to the network's thread
    std::atomic<int64_t> got = 0, total = 0;
    std::atomic<bool> is_telling = false;

    bool Take(std::string_view piece, int64_t expected) {
        if (transfer->cancelled) return false;
        if (!file.is_open()) file.open(part, std::ios::binary | std::ios::app);
        // Flushed, so that a killed game loses nothing.
        if (!file.write(piece.data(), std::ssize(piece)).flush()) return false;
        got += std::ssize(piece);
        total = start + expected;
        if (!is_telling.exchange(true))
            RunOnMainThread([self = shared_from_this()] {
                self->is_telling = false;
                if (const Progress tell = self->progress) tell(self->start + self->got, self->total);
            });
        return true;
    }

    Result Finish(const Transfer::Result& answer) {
        Result result{answer.status, answer.error, got};
        std::error_code error;
        if (answer.status != 0 && answer.status != (start > 0 ? 206 : 200)) {
            // Removes what this answer has added, since it's no part of the file. If the server can't go on
            // from `start`, the next try begins at byte 0.
            const bool refuses_range = answer.status == 200 || answer.status == 416;
            fs::resize_file(part, refuses_range ? 0 : start, error);
            return {answer.status, "status " + std::to_string(answer.status)};
        }
        if (result.error.empty()) fs::rename(part, path, error);
        if (error) result.error = error.message();
        return result;
    }
};

Fetch::Fetch(const std::string& url, const std::string& path, Progress progress, Done done)
    : state_(std::make_shared<State>()) {
    ++count_;
    State& state = *state_;
    state.progress = std::move(progress);
    state.done = std::move(done);
    state.path = path;
    // Named after the remote file too: a download of another edition mustn't go on from these bytes.
    state.part = path + "." + Md5Hex(url.substr(url.rfind('/') + 1)).substr(0, 8) + ".part";
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    if (const auto size = fs::file_size(state.part, error); !error) state.start = static_cast<int64_t>(size);

    Transfer& transfer = *state.transfer;
    transfer.url = url;
    if (Resumes()) transfer.headers = {"Range: bytes=" + std::to_string(state.start) + "-"};
    transfer.on_data = [self = state_](std::string_view piece, int64_t total) {
        return self->Take(piece, total);
    };
    transfer.on_end = [self = state_](const Transfer::Result& answer) {
        self->file.close();
        RunOnMainThread([self, answer] {
            if (self->transfer->cancelled) return;
            const Result result = self->Finish(answer);
            if (const Done tell = std::exchange(self->done, {})) tell(result);
        });
    };
    Network::Get().Start(state.transfer);
}

Fetch::~Fetch() {
    --count_;
    state_->progress = {};
    state_->done = {};
    Network::Get().Cancel(*state_->transfer);
}

bool Fetch::Resumes() const { return state_->start > 0; }

}  // namespace host
