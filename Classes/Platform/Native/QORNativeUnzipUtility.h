#pragma once

#include <string>

class QORNativeUnzipUtility {
public:
    static bool Unzip(const std::string& archive, const std::string& folder);  // callable from any thread
};
