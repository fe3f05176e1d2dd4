// Calls from the game to the application around it (device, store, accounts), from any thread.
//
// A call names a class path, a method and a signature. A method that nobody registered is missing, which is
// normal: the caller goes on with its default. Game code never sees anything else of the platform.
#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

class HostCalls {
public:
    using Arguments = std::vector<Value>;
    using Method = std::function<Value(const Arguments&)>;
    // Returns an empty Method if there is none.
    using Lookup = std::function<Method(const std::string& class_path, const std::string& method,
                                        const std::string& signature)>;

    static HostCalls& Get();

    // An empty signature answers every signature of the method.
    void Register(const std::string& class_path, const std::string& method, Method run,
                  const std::string& signature = {});
    void Remove(const std::string& class_path, const std::string& method);
    // `lookup` finds methods that aren't registered, so that a host needn't list them all.
    void SetFallback(Lookup lookup);
    void Clear();

    bool Has(const std::string& class_path, const std::string& method,
             const std::string& signature = {}) const;
    // Empty if the method is missing.
    std::optional<Value> Call(const std::string& class_path, const std::string& method,
                              const std::string& signature, const Arguments& arguments) const;

private:
    // Returns a copy, because the method may be replaced while it runs.
    Method Find(const std::string& class_path, const std::string& method, const std::string& signature) const;

    mutable std::mutex lock_;
    std::map<std::string, Method> methods_;  // "class#method" and "class#method#signature"
    Lookup fallback_;
};
