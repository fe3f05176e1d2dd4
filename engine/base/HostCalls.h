// Calls from the game to the application around it (device, store, accounts).
//
// A call names a class path, a method and a signature. What nobody registered is missing, which is normal:
// the caller goes on with its default. Game code never sees anything else of the platform.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

class HostCalls {
public:
    using Arguments = std::vector<Value>;
    using Method = std::function<Value(const Arguments&)>;

    static HostCalls& Get();

    // An empty signature answers every signature of the method.
    void Register(const std::string& class_path, const std::string& method, Method run,
                  const std::string& signature = {});
    void Remove(const std::string& class_path, const std::string& method);
    void Clear() { methods_.clear(); }

    bool Has(const std::string& class_path, const std::string& method,
             const std::string& signature = {}) const;
    // None when the method is missing.
    std::optional<Value> Call(const std::string& class_path, const std::string& method,
                              const std::string& signature, const Arguments& arguments) const;

private:
    const Method* Find(const std::string& class_path, const std::string& method,
                       const std::string& signature) const;
    std::map<std::string, Method> methods_;  // "class#method" and "class#method#signature"
};
