#include "engine/base/HostCalls.h"

HostCalls& HostCalls::Get() {
    static HostCalls calls;
    return calls;
}

void HostCalls::Register(const std::string& class_path, const std::string& method, Method run,
                         const std::string& signature) {
    methods_[class_path + "#" + method + (signature.empty() ? "" : "#" + signature)] = std::move(run);
}

void HostCalls::Remove(const std::string& class_path, const std::string& method) {
    const std::string key = class_path + "#" + method;
    std::erase_if(methods_, [&](const auto& entry) {
        return entry.first == key || entry.first.starts_with(key + "#");
    });
}

const HostCalls::Method* HostCalls::Find(const std::string& class_path, const std::string& method,
                                         const std::string& signature) const {
    const std::string key = class_path + "#" + method;
    auto found = methods_.find(key + "#" + signature);
    if (found == methods_.end()) found = methods_.find(key);
    return found == methods_.end() ? nullptr : &found->second;
}

bool HostCalls::Has(const std::string& class_path, const std::string& method,
                    const std::string& signature) const {
    return Find(class_path, method, signature) != nullptr;
}

std::optional<Value> HostCalls::Call(const std::string& class_path, const std::string& method,
                                     const std::string& signature, const Arguments& arguments) const {
    const Method* found = Find(class_path, method, signature);
    if (!found) return std::nullopt;
    const Method run = *found;  // it may be replaced while it runs
    return run(arguments);
}
