// Decides which menus, offers and notices of the events open. It keeps nothing itself: the events are in
// ActivityList, their menus behind ActivityMenus.
//
// A check that answers true has opened something, and exactly one of its continuations will run. One that
// answers false has run none, and the caller goes on by itself. Where a function differs, it says so.
#pragma once

#include <functional>
#include <vector>

#include "Core/Continuations.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "engine/base/Object.h"

class ActivityInfo;
class ChapterInfo;
class GiftInfo;

class ActivityManager : public Object {
public:
    static bool HasActivity(KindSet kinds);  // an event runs, is new, or could start
    static ActivityInfo* GetActivityWithId(int id);
    static bool IsCurPlayLevelsActivity();  // the entered level counts for streaks
    static bool IsCurPlayPropLevelsActivity();

    // --- The party whose level is being played
    static void SetCurPlayParty(int id, bool extra_chance);
    static void ClearCurPlayParty() { SetCurPlayParty(0, false); }
    static bool IsCurPlayParty();
    static ActivityInfo* GetCurPlayParty(KindSet kinds = ActivityType::kAny);  // null if none of `kinds`
    static bool IsCurPlayPartyExtraChance();
    static bool IsCurPlayPartyNeedEnergy();
    static bool IsCurPlayPartyNeedActivityEnergy();
    static bool IsCurPlayActivityEnergyParty();

    // --- New events
    // With fewer than two new events it runs `then_menus` at once; otherwise it opens a notice, and closing
    // that runs `then_menus`.
    static bool CheckActivityNotice(const Continuations& then, const Callback& then_menus);
    static bool CheckNewRunningActivityMenu(const Continuations& then);  // all new events, in turn
    static bool CheckNewRunningActivityMenu(ActivityInfo* activity, const Continuations& then);
    static bool CanShowPartyWelcome();
    static bool CheckPartyWelcomeMenu(const Continuations& then);

    // --- Rewards. Without `open` these only tell whether a reward waits.
    // Shows what an event whose time is over still owes: its rewards, then its menu for the last time. Then
    // the event is gone.
    static bool ShowLastWord(ActivityInfo& event, const Continuations& then);
    static bool CheckActivityReward(const Continuations& then, bool open = true);  // all rewards, in turn
    static bool CheckMotorBoatRaceReward(const Continuations& then, bool open);
    static bool CheckSinglePartyReward(const Callback& close, bool open);
    static bool CheckOneSinglePartyReward(ActivityInfo* party, const Callback& close, bool open);
    static bool CheckMultiplePartyReward(const Callback& close, bool open);
    static bool CheckBranchPartyReward(const Callback& close, bool open);
    // Checks single, multiple and branch parties in turn. False after a party's own level: the party's menu
    // gives the reward then.
    static bool CheckPartyReward(const Callback& close, bool open);
    // Fills the HUD's bar stage by stage; `done` always runs.
    static void HandleLongCollectActivityProgress(ActivityInfo* activity, const Callback& done);

    // --- Parties
    // Back on the map after a level: opens the menu of the party just played, or else goes to the next key.
    static void HandlePartyLevelResult();
    static bool CheckPhotoComplete(const Callback& close);
    static bool EnterPartyMenu(ActivityInfo* party, const Callback& close);
    static bool EnterPartyChapterMenu(const ChapterInfo* chapter, const Callback& close);

    // --- Leaving a level. True: a warning is open, or `quit` has run. `has_failed`: from the revive menu.
    static bool CheckActivityQuit(const Callback& stay, const Callback& quit, bool has_failed,
                                  bool from_pause);

    // --- Boosters for streaks
    static void CheckPropLevelsActivityLevelCurProps();  // before a level starts
    static bool CheckPropLevelsActivityAttachTimerProps();
    static bool CheckFlowerMasterActivityAttachTimerProps();
    static bool CheckPropLevelsActivityLevelSuccess();    // counts the win; true: a panel shows it
    static bool CheckFlowerMasterActivityLevelSuccess();  // counts the win; true: there's a menu to show it
    static bool CheckPropLevelsActivityLevelTips(bool warns);
    // These two count the loss, and always run `done`: after closing a panel (true), or at once.
    static bool CheckPropLevelsActivityLevelFailed(const Callback& done);
    static bool CheckFlowerMasterActivityLevelFailed(const Callback& done);
    static bool ExitPropLevelsActivityInfo(const Callback& close);

    // --- Gifts of events that are under way
    static ActivityInfo* GetGiftRunningActivity(int gift_type = -1);
    static bool CheckActivityGiftMenu(const Callback& done);
    static bool CheckActivityGiftsMenu(const std::function<void(int shown)>& done, int allowance);

    // --- Not called by the game: MapChain and EventRules decide what opens by itself
    // Opens the menu of the event in progress, for the levels, prop-levels, goods and fast-cooking kinds and
    // for parties. `once_a_day`: unless it has popped up today.
    static bool CheckActivityMenu(EActivityType kind, const Continuations& then, bool once_a_day);
    static bool CheckSinglePartyMenu(const Continuations& then, bool once_a_day);
    // Rankings. `kind` is one of the three contests.
    static bool CheckRankActivityMenu(EActivityType kind, const Continuations& then, bool once_a_day = false);
    static bool CheckSingleRankActivityMenu(const Continuations& then);
    static bool CheckRankActivityShow(EActivityType kind, const Callback& close);  // the final standings
    static bool CheckTennisPKActivityShow(const Continuations& then);
    static bool CheckDriveInActivityShow(const Continuations& then);
    static bool CheckLevelsActivityStartover(const Callback& close);
    static bool CheckPropLevelsActivityProgressChanged(const Callback& close);
    static bool CanShowActivityGiftMenu(int gift_type);
    // Always runs `done`.
    static void PopActivityGiftsMenu(const std::vector<GiftInfo*>& gifts, const Callback& done);
};
