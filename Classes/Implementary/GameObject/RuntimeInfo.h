// The running game: its frame, where the player is, and what happens when the application pauses, returns or
// ends.
#pragma once

#include <vector>

#include "Core/FsmHandle.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/ShakeDetector.h"
#include "Shared/Tools/DataCache.h"
#include "engine/base/Object.h"

class ChapterInfo;

class RuntimeInfo : public Object, public RuntimeManagers, public DataCache, public ShakeDetector {
public:
    static RuntimeInfo* SharedRuntimeInfo();

    bool Initialize();
    void Clear();
    void Reset();

    void PauseGame();
    void ResumeGame();
    void ExitGame();

    bool IsGamePlayScreen() const;
    bool IsGameSelectScreen() const;
    bool IsSingleActivityScreen() const;

    // --- Reports to the growth engine
    void CollectGameStart(bool is_return);  // and where the player stands
    void CollectATTInfos(int choice, int status);

    // --- Where the player is, and notes from one screen for another
    ChapterInfo* GetSelectChapterInfo() const;  // none when no chapter is selected
    bool show_loading_ = true;                  // the loading view may start
    int select_chapter_id_ = 0;
    int enter_level_id_ = 0;  // number in its chapter
    int pending_chapter_tab_ = 0;
    int next_chapter_tips_count_ = 0;
    int rate_count_ = 0;
    bool objective_tips_ = true;
    bool upgrade_tips_on_return_ = false;
    bool new_grade_passed_ = false;  // a new key isn't counted yet in what the player sees
    int att_setting_kind_ = 0;       // the prompt that sent the player to the system settings
    bool aihelp_inited_ = false;
    int gambling_groups_[3] = {1, 1, 1};

    bool IsPlayerFulfilLevelUp() const;
    bool CanShowPiggyMenu() const;
    bool HasWelcome() const;
    bool CanShowLevelsGiftMenu() const;

    void CollectStorageWorkflow(int step);
    void CollectStorageSaveToCloud(int code, bool report);
    void CollectGetOstrelStorageTime(int seconds);

    bool CanShowChefRoadBadge() const;  // an event collects badges
    std::vector<int> GetEnterLevelKitchenLoadResIds() const;
    void AihelpInit(bool refresh);

private:
    void InitializeHotFix();
    void game_tick(float dt);

    FsmHandle game_fsm_;
};
