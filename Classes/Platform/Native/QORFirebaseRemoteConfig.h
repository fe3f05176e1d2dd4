// Remote values for the downloader, which starts before the tables are loaded. Elsewhere use RemoteConfig.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Value.h"

class QORFirebaseRemoteConfig {
public:
    using Done = std::function<void(bool success)>;

    static void SetSetting(const Value::Map& settings);
    static void SetDefaults(const Value::Map& defaults);
    // `done` runs a moment later, never inside the call. It gets an empty text if `key` has no value.
    static void ConfigValueForKey(const std::string& key, std::function<void(const Value&)> done);
    static void Fetch(Done done);
    static void FetchWithExpirationDuration(double secs, Done done);
    static void FetchAndActivate(Done done);
    static void Activate(Done done);
};
