/*
 * Carries answers of the host to the game, keyed by "class_path#entry". Answer queues a task and
 * looks for the listener only when that runs on the main thread, so whoever listens by then hears
 * it. Ask runs a provider at once on the calling thread. The lock covers the maps but is released
 * before a callback runs, so callbacks may register or clear entries themselves.
 */
#include "engine/base/HostAnswers.h"

#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

HostAnswers& HostAnswers::Get() {
    static HostAnswers answers;
    return answers;
}

void HostAnswers::Listen(const std::string& class_path, const std::string& entry, Hear hear) {
    std::lock_guard guard(lock_);
    listeners_[class_path + "#" + entry] = std::make_shared<Hear>(std::move(hear));
}

void HostAnswers::Clear() {
    std::lock_guard guard(lock_);
    listeners_.clear();
    providers_.clear();
}

void HostAnswers::Provide(const std::string& class_path, const std::string& entry, HostCalls::Method answer) {
    std::lock_guard guard(lock_);
    providers_[class_path + "#" + entry] = std::move(answer);
}

Value HostAnswers::Ask(const std::string& class_path, const std::string& entry, const Arguments& arguments) {
    std::unique_lock guard(lock_);
    // A copy, which stays valid if the entry is replaced or cleared meanwhile. An unknown key
    // yields an empty function.
    const HostCalls::Method answer = providers_[class_path + "#" + entry];
    guard.unlock();
    return answer ? answer(arguments) : Value();
}

void HostAnswers::Answer(const std::string& class_path, const std::string& entry, Arguments arguments) {
    RunOnMainThread([this, key = class_path + "#" + entry, arguments = std::move(arguments)] {
        std::shared_ptr<Hear> hear;
        {
            std::lock_guard guard(lock_);
            if (auto found = listeners_.find(key); found != listeners_.end()) hear = found->second;
        }
        if (hear && *hear)
            (*hear)(arguments);
        else
            LogFault("%s: nobody listens to this answer", key.c_str());
    });
}
