// A web page over the game.
#pragma once

#include <functional>
#include <string>

class QORWebViewController {
public:
    static void OpenWithURLString(const std::string& url, bool flag);
    static void Close();
    static void RunScript(const std::string& script,
                          std::function<void(int error, const std::string& message)> done);
    static void SetScriptCallback(
        std::function<void(const std::string& message)> listener);  // gets what the page's script sends
};
