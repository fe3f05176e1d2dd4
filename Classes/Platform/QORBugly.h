// The crash reporter of the Chinese stores.
#pragma once

#include <string>

class QORBugly {
public:
    static void Log(const std::string& line);
    static void ForceCrash();
};
