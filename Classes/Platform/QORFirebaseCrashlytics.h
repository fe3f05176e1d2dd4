// The crash reporter of the other stores.
#pragma once

#include <string>

class QORFirebaseCrashlytics {
public:
    // Off: nothing reaches the reporter.
    static void SetEnabled(bool on) { enabled_ = on; }
    static void Log(const std::string& line);

private:
    inline static bool enabled_ = true;
};
