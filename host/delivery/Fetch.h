// One try to bring a file from a content server. What has arrived stays beside the target, so that the next
// try goes on from there, also on another server or in another run.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace host {

class Fetch {
public:
    struct Result {
        int status = 0;     // of the answer; 0: no answer came
        std::string error;  // empty: the whole file is at its path
        int64_t bytes = 0;  // received in this try
    };
    // Progress and Done run on the main thread, never inside the constructor, and may destroy the fetch.
    // `loaded` includes the bytes of earlier tries.
    using Progress = std::function<void(int64_t loaded, int64_t total)>;
    using Done = std::function<void(const Result&)>;

    Fetch(const std::string& url, const std::string& path, Progress progress, Done done);
    ~Fetch();  // ends the transfer, without callbacks
    Fetch(const Fetch&) = delete;

    bool Resumes() const;
    static bool AnyExists() { return count_ > 0; }

private:
    struct State;
    std::shared_ptr<State> state_;
    inline static int count_ = 0;
};

}  // namespace host
