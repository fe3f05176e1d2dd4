#pragma once

#include <functional>
#include <string>

class QORNativeClipboard {
public:
    static void GetString(std::function<void(const std::string& text)> done);
    static void SetString(const std::string& text, std::function<void(bool success)> done);
};
