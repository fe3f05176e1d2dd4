/*
 * Keeps the host's methods in a map and runs them for the game. Has and Call both go through Find,
 * which tries the exact signature, then the entry for every signature, then the fallback. Methods
 * and fallback run without the lock, so they may call back into this class.
 */
#include "engine/base/HostCalls.h"

HostCalls& HostCalls::Get() {
    static HostCalls calls;
    return calls;
}

void HostCalls::Register(const std::string& class_path, const std::string& method, Method run,
                         const std::string& signature) {
    std::lock_guard guard(lock_);
    methods_[class_path + "#" + method + (signature.empty() ? "" : "#" + signature)] = std::move(run);
}

void HostCalls::Remove(const std::string& class_path, const std::string& method) {
    const std::string key = class_path + "#" + method;
    std::lock_guard guard(lock_);
    // Removes the method with all its signatures. The "#" keeps "A#open" from taking "A#openAll"
    // along.
    std::erase_if(methods_, [&](const auto& entry) {
        return entry.first == key || entry.first.starts_with(key + "#");
    });
}

void HostCalls::SetFallback(Lookup lookup) {
    std::lock_guard guard(lock_);
    fallback_ = std::move(lookup);
}

void HostCalls::Clear() {
    std::lock_guard guard(lock_);
    methods_.clear();
    fallback_ = {};
}

HostCalls::Method HostCalls::Find(const std::string& class_path, const std::string& method,
                                  const std::string& signature) const {
    const std::string key = class_path + "#" + method;
    std::unique_lock guard(lock_);
    // With an empty signature this key ends in "#", which Register doesn't produce for one, so the
    // plain key answers.
    auto found = methods_.find(key + "#" + signature);
    if (found == methods_.end()) found = methods_.find(key);
    if (found != methods_.end()) return found->second;
    const Lookup lookup = fallback_;
    guard.unlock();
    return lookup ? lookup(class_path, method, signature) : Method();
}

bool HostCalls::Has(const std::string& class_path, const std::string& method,
                    const std::string& signature) const {
    return Find(class_path, method, signature) != nullptr;
}

std::optional<Value> HostCalls::Call(const std::string& class_path, const std::string& method,
                                     const std::string& signature, const Arguments& arguments) const {
    const Method run = Find(class_path, method, signature);
    // Lets the caller tell a missing method from one that ran and returned a Value of kind None.
    if (!run) return std::nullopt;
    return run(arguments);
}
