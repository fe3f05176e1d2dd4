// Answers and events from the application around the game. It may answer from any thread, once, often or
// never; the game hears it on the main thread, in a later frame.
//
// An entry is named like the static method of the host's class that gives the answer: the game listens, the
// host answers.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "engine/base/HostCalls.h"

class HostAnswers {
public:
    using Arguments = HostCalls::Arguments;
    using Hear = std::function<void(const Arguments&)>;

    static HostAnswers& Get();

    // --- The game's side, on the main thread. A second listener of an entry replaces the first.
    void Listen(const std::string& class_path, const std::string& entry, Hear hear);
    // For an entry that returns a result. `answer` runs on the thread that asks.
    void Provide(const std::string& class_path, const std::string& entry, HostCalls::Method answer);
    void Clear();

    // --- The host's side, on any thread.
    void Answer(const std::string& class_path, const std::string& entry, Arguments arguments);
    Value Ask(const std::string& class_path, const std::string& entry,
              const Arguments& arguments);  // of kind None if nobody provides the entry

private:
    std::mutex lock_;
    std::map<std::string, std::shared_ptr<Hear>> listeners_;  // shared: may be replaced while they run
    std::map<std::string, HostCalls::Method> providers_;
};
