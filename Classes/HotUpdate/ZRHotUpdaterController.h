// Bundles of resources that arrive after the game was installed.
#pragma once

#include <functional>
#include <set>

#include "HotUpdate/DownloaderSet.h"

class ZRBundlesManifest;
class ZRHotUpdater;

class ZRHotUpdaterController {
public:
    static ZRHotUpdaterController* SharedController();

    // Installs of that store get their content from the store.
    void Init(bool is_google_play) { is_google_play_ = is_google_play; }
    bool IsEnabled() const;
    bool is_google_play() const { return is_google_play_; }
    void Launch(std::function<void()> done);  // the check for news; at once when disabled

    bool CheckChapterBundle(int chapter, bool download, bool show);  // it is there; else it may be fetched
    void CheckInstalled();
    void CheckAutoContinueDownload();
    void ShowDownloadStatus(const DownloaderSet& set, const Callback& started);
    void ShowDownloadStatusWithChapterId(int map, const Callback& started);

    // --- Bundles with all that they need (ZRHotUpdaterControllerSets.cpp). Their "chapter" is a city.
    using DownloaderSet = ::DownloaderSet;
    const ZRBundlesManifest* GetValidBundleManifest() const;
    int GetBundleIdWithChapterId(int map) const;  // or kNoBundle, like the next two
    int GetBundleIdWithAreaId(int area) const;
    int GetBundleIdWithStaticResId(int res) const;
    int GetChapterIdWithBundleId(int bundle) const;  // or -1
    void CollectBundlesWithBundleId(int bundle, std::set<const ZRBundle*>& bundles) const;
    void CollectDownloadsWithBundleId(int bundle, DownloaderSet& set) const;
    DownloaderSet GetBundleDownloaders(int bundle) const;
    DownloaderSet GetBundleDownloadersWithChapterId(int map) const;
    bool ExistChapter(int map, bool skip_digest_check = false) const;
    bool ExistArea(int area) const { return ExistWithDependencies(GetBundleIdWithAreaId(area), false); }
    bool ExistWithDependencies(int bundle, bool skip_digest_check) const;

    // Progress: empty when disabled. Ask it for current_bytes(), total_bytes() or percentage().
    DownloaderSet ProgressOf(int bundle) const;
    int GetCurrentDownloadedBytesWithChapterId(int map) const;
    int GetTotalDownloadedBytesWithChapterId(int map) const;
    float GetDownloadedPercentageWithChapterId(int map) const;
    bool IsAnyDownloaderDone() const;
    int GetSilentBundlesPendingBytes() const;

    // Installs what has arrived and fetches the rest. `requested` runs at once, but not without a bundle.
    void HandleDownloaderStartDownload(int bundle, Callback requested, bool auto_shift, bool show_status);
    void HandleDownloaderStartDownloadWithChapterId(int map, Callback requested, bool auto_shift,
                                                    bool show_status);
    // Asks first before mobile data is used.
    void AskDownloaderStartDownloadWithChapterId(int map, Callback requested, bool auto_shift,
                                                 bool show_status, bool status_on_wifi);
    void HandleDownloaderStartShift(int bundle, Callback done);  // no downloader: `done` doesn't run
    void OnInstallDone(const ZRBundle& bundle);  // marks and announces the cities it completes

private:
    static constexpr char kTag[] = "ZRHotUpdaterController";
    static ZRHotUpdater& Updater();

    bool is_google_play_ = false;
};
