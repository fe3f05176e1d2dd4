// The crash reporter of the stores outside China.
#pragma once

#include <atomic>
#include <string>

class QORFirebaseCrashlytics {
public:
    // Off: nothing reaches the reporter.
    static void SetEnabled(bool on) { enabled_ = on; }
    static void Log(const std::string& line);  // from any thread
    static void SetCrashlyUserID(const std::string& id);
    static void SetCrashlyIntValue(const std::string& key, int value);
    static void SetCrashlyStringValue(const std::string& key, const std::string& value);
    static void ForceCrash();

private:
    inline static std::atomic<bool> enabled_ = true;
};
