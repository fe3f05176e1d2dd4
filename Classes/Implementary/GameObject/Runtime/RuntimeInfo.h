// The running game: what it does in each frame, where the player is and how they get elsewhere, and what
// happens when the application pauses, returns or ends.
#pragma once

#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Core/FsmHandle.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/ShakeDetector.h"
#include "Shared/Tools/DataCache.h"
#include "engine/base/Object.h"
#include "engine/base/Value.h"

class ChapterInfo;
class DailyTaskInfo;
class LevelInfo;
class StaticGambling;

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

    // --- Where the player is, and notes from one screen for another
    ChapterInfo* GetSelectChapterInfo() const;  // null if no chapter is selected
    LevelInfo* GetEnterLevelInfo() const;
    void SelectLevel(const LevelInfo* level);  // and its chapter
    bool IsNoSelectChapter() const { return select_chapter_id_ == 0; }
    bool IsNoEnterLevel() const { return enter_level_id_ == 0; }
    void ClearEnterChapterInfo() { select_chapter_id_ = enter_level_id_ = pending_chapter_tab_ = 0; }
    bool show_loading_ = true;  // the loading view may start
    int select_chapter_id_ = 0;
    int enter_level_id_ = 0;  // number in its chapter
    int pending_chapter_tab_ = 0;
    int next_chapter_tips_count_ = 0;
    int rate_count_ = 0;
    bool objective_tips_ = true;
    bool upgrade_tips_on_return_ = false;
    bool new_grade_passed_ = false;  // a new key isn't counted on the screen yet
    int att_setting_kind_ = 0;       // the prompt that sent the player to the system settings
    bool aihelp_inited_ = false;

    // --- Starting the selected level
    void StartLevel(const Callback& on_close = {});  // through the menu with the free booster, if offered
    bool CheckFreePropLevel(const Callback& on_close);
    bool CanFreePropLevel(const LevelInfo* level) const;
    void GoToLevel();
    void GoToMiniLevel();
    void GoToMiniEscapeLevel();
    void EnterLevel(int level_id);  // called by the level, as is ExitLevel
    void ExitLevel() { EnterLevel(0); }
    std::vector<int> GetEnterLevelKitchenLoadResIds() const;
    bool IsNormalPlaying() const;  // not paused, not over, no tutorial
    bool IsGamePlayMenuShow() const;
    bool CanConsumeEnergy() const;  // losing or leaving this play costs energy
    bool CanConsumeActivityEnergy() const;

    // --- Which level a chapter opens on
    void FindEnterLevel(ChapterInfo* chapter);
    LevelInfo* FindActivityLevel(ChapterInfo* chapter);
    bool FindChapterLevelKey(bool flag, bool skip_day_sign, bool offers_next = true);
    LevelInfo* GetLastPassLevelInfo() const;

    // --- Going to where something can be done, also in another city. Tabs: 0 levels, 1 foods, 2 machines.
    enum ELevelKind { kAnyLevel, kLoveLevel, kNoGuestGone, kNoFoodFail, kNoDustbin, kKeyLevel, kLoveOrLast };
    void GoChapterPlace(ChapterInfo* chapter);
    void GoChapterPlace(ChapterInfo* chapter, int tab, int level_kind);
    void FindDayWorkPlace();
    void NavigateToDailyTaskExecution(DailyTaskInfo* task);
    void HandleMapEnter(const Callback& done);
    std::string arrival_date_;  // of the last arrival on a map

    // --- The chapter screen and the party menus, which wait while a menu covers them
    bool IsAnyChapterUINeedShow() const;
    void CheckAllChapterUIShow();
    void HandleAllChapterUIShow();

    // --- For other code: counting progress, showing unlocks, drawing prizes
    void HanldeDayWork(int logic, int a, int b);
    void HandleAchievement(int type, int amount);
    void HandleUnlockEffect(int shop_item);
    const StaticGambling* PlayGambling(int weight_type);
    int GetCurGamblingGoupType(int index) const;  // of the last draw; 0 if there is no such index

    // --- Buttons and pop-ups outside the pop-up chains. Rules that the chains share are in MenuPopManager.
    bool CanShowMinGameTip() const { return false; }
    bool CanShowMinGameBtn() const { return false; }
    bool StartOrEndLevelsEndless();  // whether the mode is open, and so has a button
    bool CanShowMinigameBtn() const;
    bool CanShowChefRoadBadge() const;  // an event collects badges
    bool CanShowDressUpView() const;
    bool CanShowPiggyMenu() const;  // whether there is a piggy bank; MenuPopManager knows if it's due now
    bool CanShowLevelsGiftMenu() const;
    bool IsPlayerFulfilLevelUp() const;
    bool HasWelcome() const;
    bool CanPopGameNoticeMenu() const;
    bool CheckNewUserGiftMenu(const Callback& close);
    bool CheckNewUserGiftMenuForShopStay(const Callback& close);
    bool CheckPrivateGiftMenu(const Callback& close);
    bool CheckLevelsGiftReward(const Callback& close);
    bool CheckFreeCoins(const Callback& close);
    bool CheckChapterWorkTips(const Callback& close);
    bool CheckPlayerLevelUp(const Callback& close);
    bool CheckSocialMenuPop(const Callback& close);
    bool CheckWelcomeMenu(const Callback& close);
    bool CheckChurnGiftMenu(const Callback& close);
    bool CheckGameNoticeMenuPop(const Callback& close);
    bool CheckGameObjectiveTips();
    void HandleGameObjectiveTips() { objective_tips_ = false; }
    bool NeedNextChapterTips() const { return next_chapter_tips_count_ < 1; }
    void CountNexChapterTips() { ++next_chapter_tips_count_; }
    bool IsNeedRate();

    // --- Reports to analytics and the growth engine
    void UploadUserDataAnalytic();
    void CollectGameStart(bool is_return);  // also reports the player's progress
    void CollectATTInfos(int choice, int status);
    void CollectStorageWorkflow(int step);
    void CollectStorageSaveToCloud(int code, bool counts);
    void CollectSignInSocialPlatform(int index, int value, bool flag, int extra);
    void CollectGetOstrelStorageTime(int seconds);

    // --- The help desk. `refresh`: the player's records aren't read yet.
    void AihelpInit(bool refresh);
    void EnterAiHelpView();
    void GetAiHelpInfoMap(Value::Map& map) const;

    void InitializeHotFix();  // fetches the resource packs that a start needs

private:
    void game_tick(float dt);

    FsmHandle game_fsm_;
    std::vector<int> gambling_groups_{1, 1, 1};
};
