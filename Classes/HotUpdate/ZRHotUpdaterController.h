// Bundles of resources that arrive after the game was installed.
#pragma once

#include <functional>

class ZRHotUpdaterController {
public:
    static ZRHotUpdaterController* SharedController();

    bool IsEnabled() const;
    bool is_google_play() const { return is_google_play_; }
    void Launch(std::function<void()> done);  // the check for news; at once when disabled

private:
    bool is_google_play_ = false;
};
