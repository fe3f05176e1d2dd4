// The game's side of the bundles that arrive after the install: when the updater runs, whether the content of
// a city, a chapter or a party is there, and what the player is told. Main thread.
//
// A check answers at once. Missing content is downloaded in the background, and the player tries again.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "HotUpdate/DownloaderSet.h"
#include "engine/base/Events.h"

class ActivityInfo;
class ZRBundlesManifest;
class ZRHotUpdater;

class ZRHotUpdaterController {
public:
    static ZRHotUpdaterController* SharedController();
    static void Purge();

    // --- The launch, in this order
    void Init();
    void Launch(Callback done);        // finds what is installed; downloads bundles marked `isSilent`
    void CheckInstalled();             // marks the cities whose content is installed
    void CheckAutoContinueDownload();  // resumes what an earlier run left unfinished
    void Clear();

    bool IsEnabled() const;  // false: all content counts as installed, but not that of CheckExtendsInstalled
    std::string GetRemoteUrl() const;
    std::string GetCurrentChannel() const;
    static std::string GetDownloadKey(int bundle);  // in ZRKVStore, while a download is unfinished

    // --- Checks (ZRHotUpdaterControllerChecks.cpp). With a message the player is asked before a download.
    bool HasMap(int map) const;                       // whether a bundle holds the city
    bool CheckMapBundle(int map, bool with_message);  // false: disabled or offline
    // Like CheckMapBundle, also on Google Play. Fetches nothing if one of the city's bundles is installed.
    bool CheckMapBundleTest(int map, bool with_message);
    bool CheckChapterBundle(int chapter, bool download, bool with_message);  // whether it is installed
    // Always true, on purpose.
    bool CheckActivityBundle(const ActivityInfo* party, bool download, bool with_message);
    bool CheckExtendsInstalled(bool asks);
    void InitDownPack();  // downloads what the player will need soon
    void CheckRunningActivityPack();

    // --- Dialogs (ZRHotUpdaterControllerDialogs.cpp)
    // `started` runs only when the player agrees to a first download.
    void ShowDownloadStatus(const DownloaderSet& set, const Callback& started);
    void ShowDownloadStatusWithChapterId(int map, const Callback& started);
    void CheckChapter(int map, const Callback& is_there);    // waits for ZRHotUpdater::Fetch first
    void HandleHotUpdaterNeedShift(const Callback& closed);  // offers developers to install what has arrived

    // --- The repair: all bundles are fetched again after the next launch
    enum class ClearStage { Confirmed, Cleared, Quitting };
    void ClearRecords();
    void CleanCacheData();  // deletes the bundles' files, too
    static void CollectClearProgress(ClearStage stage);

    // --- Bundles with all that they need (ZRHotUpdaterControllerSets.cpp). Their "chapter" is a city.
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

    // The bundle's downloads, to ask for current_bytes(), total_bytes() or percentage(); empty when disabled.
    DownloaderSet ProgressOf(int bundle) const;
    int GetCurrentDownloadedBytesWithChapterId(int map) const;
    int GetTotalDownloadedBytesWithChapterId(int map) const;
    float GetDownloadedPercentageWithChapterId(int map) const;
    int GetCurrentDownloadedBytesWithAreaId(int area) const;
    int GetTotalDownloadedBytesWithAreaId(int area) const;
    float GetDownloadedPercentageWithAreaId(int area) const;
    bool IsAnyDownloaderDone() const;
    int GetSilentBundlesPendingBytes() const;

    // Installs what has arrived and fetches the rest. `requested` runs at once, but not for kNoBundle.
    void HandleDownloaderStartDownload(int bundle, Callback requested, bool auto_shift, bool show_status);
    void HandleDownloaderStartDownloadWithChapterId(int map, Callback requested, bool auto_shift,
                                                    bool show_status);
    // Asks first before mobile data is used.
    void AskDownloaderStartDownloadWithChapterId(int map, Callback requested, bool auto_shift,
                                                 bool show_status, bool status_on_wifi);
    void HandleDownloaderStartShift(int bundle, Callback done);  // no downloader: `done` doesn't run
    void OnInstallDone(const ZRBundle& bundle);  // marks and announces the cities it completes

    bool is_closed_ = false;           // true for Google Play, which brings the content itself
    bool is_clear_requested_ = false;  // set by the settings menu, carried out by the title screen

private:
    static constexpr char kTag[] = "ZRHotUpdaterController";
    static ZRHotUpdater& Updater();

    bool FetchMap(int map, bool with_message);
    static void StartDownload(int bundle);  // doesn't ask the player; installs the bundle, too

    // ZRHotUpdaterControllerEvents.cpp
    void AddListeners();
    void RemoveListeners();
    static void RestartSilentDownloads();

    std::vector<EventDispatcher::Handle> listeners_;
};
