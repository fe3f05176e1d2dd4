// The second way to the remote values, beside RemoteConfig: for the downloader, which starts before the
// tables.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Value.h"

class QORFirebaseRemoteConfig {
public:
    using Done = std::function<void(bool success)>;

    static void SetSetting(const Value::Map& settings);
    static void SetDefaults(const Value::Map& defaults);
    // A moment later, never inside the call; an empty text when there is none.
    static void ConfigValueForKey(const std::string& key, std::function<void(const Value&)> done);
    static void Fetch(Done done);
    static void FetchWithExpirationDuration(double secs, Done done);
    static void FetchAndActivate(Done done);
    static void Activate(Done done);
};
