// Cities, chapters and events that come as resource packs of the platform's service, where there are no
// bundles. Unless the live team has switched the service on, every check answers false and does nothing.
//
// A check answers whether it has started a download; only then is `done` called, and once.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Static/System/StaticHotUpdateTbl.h"
#include "Implementary/GameObject/HotUpdate/GameHotContent.h"

class HotContentManager : public Object {
public:
    using Done = GameHotContent::Done;
    using Progress = GameHotContent::Progress;
    using Contents = std::vector<Ref<GameHotContent>>;

    static bool IsOn();
    // At the logo's end: reads the switch, starts the service, and then asks it for its packs.
    static void StartService();
    bool InitHotContents();
    void ClearHotContents() { contents_.clear(); }
    // Takes over a list of packs that came after the title screen, or while a pack was downloading.
    void TakeLateList();
    void ResetHotContents();

    // --- Installed or not
    GameHotContent* GetGameHotContent(const std::string& key) const;
    GameHotContent* GetMapHotContent(int id) const { return Find(HotContentMap, id); }
    GameHotContent* GetChapterHotContent(int id) const { return Find(HotContentChapter, id); }
    GameHotContent* GetActivityHotContent(int id) const { return Find(HotContentActivity, id); }

    // --- Keys of packs that are still to be fetched; empty: there's nothing to fetch
    std::string GetMapHotContentKey(int id) const { return MissingKey(HotContentMap, id); }
    std::string GetChapterHotContentKey(int id) const { return MissingKey(HotContentChapter, id); }
    std::string GetActivityHotContentKey(int id) const { return MissingKey(HotContentActivity, id); }
    std::string GetMapForceHotContentKey(int id) const { return MissingKey(HotContentMap, id, true); }
    std::string GetChapterForceHotContentKey(int id) const { return MissingKey(HotContentChapter, id, true); }
    bool HasMapHotContent(int id) const { return IsOn() && !GetMapHotContentKey(id).empty(); }
    bool HasChapterHotContent(int id) const { return IsOn() && !GetChapterHotContentKey(id).empty(); }
    bool HasActivityHotContent(int id) const { return IsOn() && !GetActivityHotContentKey(id).empty(); }
    bool HasForceMapHotContent(int id) const { return IsOn() && !GetMapForceHotContentKey(id).empty(); }
    bool HasForceChapterHotContent(int id) const {
        return IsOn() && !GetChapterForceHotContentKey(id).empty();
    }
    bool HasHotContent(const std::string& key) const;  // also while IsOn() is false

    // --- One pack. `with_msg`: a box says why nothing can be downloaded.
    static bool IsCanDownload(bool with_msg);
    bool CheckHotContent(const std::string& key, Done done, Progress progress);
    bool CheckMapHotContent(int id, Done done, Progress progress, bool with_msg);
    bool CheckChapterHotContent(int id, Done done, Progress progress, bool with_msg);
    // Also true, without a download or a call of `done`, for an event that is no party.
    bool CheckActivityHotContent(int id, Done done, Progress progress, bool with_msg);

    // --- One pack, after asking the player
    void CheckMapHotContentWithMsg(int id, Done done, Progress progress, bool with_msg);
    void CheckChapterHotContentWithMsg(int id, Done done, Progress progress, bool with_msg);
    void CheckActivityHotContentWithMsg(int id, Done done, Progress progress, bool with_msg);

    // --- Several packs, one after another, except installed ones. `done` gets false if any failed.
    bool CheckHotContentArray(Contents contents, Done done, Progress progress);
    bool CheckDataHotContents(Done done, Progress progress);
    bool CheckGlobalHotContents(Done done, Progress progress);
    bool CheckForceHotContents(Done done, Progress progress);
    bool CheckInitialHotContents(Done done, Progress progress = {});  // data, global, forced: in this order

    // --- At the start, in the background
    void CheckMapHotConent();
    void CheckRunningActivityPack();

    // --- For the growth engine. `prompted`: the player was asked.
    static void CollectInitResult(bool started);
    static void CollectInitErrorCode(int code);
    static void CollectInitTime(int seconds);
    static void CollectChapterDownloadHandle(int id, bool success, bool prompted);
    static void CollectMapDownloadHandle(int id, bool success, bool prompted);
    static void CollectActivityDownloadHandle(int id, bool success, bool prompted);
    static void CollectDataDownloadHandle(bool success);
    static void CollectGlobalDownloadHandle(bool success);
    static void CollectForceDownloadHandle(bool success);

private:
    using Wanted = bool (*)(const StaticHotUpdate&);

    GameHotContent* Find(EHotContentSubType type, int id) const;
    std::string MissingKey(EHotContentSubType type, int id, bool only_forced = false) const;
    Contents Missing(Wanted wanted) const;
    bool CheckAll(Wanted wanted, Done done, Progress progress);
    bool CheckInitialFrom(size_t stage, const Done& done, const Progress& progress);

    // The service's start
    int init_seconds_ = 0, init_error_code_ = 0;
    bool init_succeeded_ = false;

    Contents contents_;
    bool need_init_ = true, has_late_list_ = false;
};
