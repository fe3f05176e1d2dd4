// Bundles of resources that arrive after the game was installed.
#pragma once

#include <functional>

class ZRHotUpdaterController {
public:
    static ZRHotUpdaterController* SharedController();

    // Installs of that store get their content from the store.
    void Init(bool is_google_play) { is_google_play_ = is_google_play; }
    bool IsEnabled() const;
    bool is_google_play() const { return is_google_play_; }
    bool ExistChapter(int map, bool = false) const;  // what the city needs is installed
    void Launch(std::function<void()> done);         // the check for news; at once when disabled

    bool CheckChapterBundle(int chapter, bool download, bool show);  // it is there; else it may be fetched
    void CheckInstalled();
    void CheckAutoContinueDownload();

private:
    bool is_google_play_ = false;
};
