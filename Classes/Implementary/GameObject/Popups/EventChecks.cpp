// Opens the menus of rewards and vouchers that wait for the player, and those of single events.
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/ScreenManager.h"

using namespace ActivityType;

bool MenuPopManager::CheckSurpriseChestReward(const Callback& close) {
    SurpriseChestList& chests = Chests();
    const SurpriseChestInfo& gold = *chests.gold_chest();
    const bool has_gold = gold.CanGetReward();
    // The gold chest is shown when it is won, and again once it can be opened.
    const bool shows_gold = has_gold && (!chests.is_gold_pop_shown() || gold.IsTimeOut());
    // A gold chest that was shown before and isn't timed out doesn't count. If the ordinary chest
    // has nothing either, `due` is false and no window opens.
    const bool due = chests.ordinary_chest()->CanGetReward() || shows_gold;
    if (!due || !OpenSurpriseChest(close)) return false;
    // The marks are set only after the window has opened. If the opening fails, the gold chest
    // stays unshown and is due again at the next check.
    chests.TriggerLevelsGift();
    if (has_gold) chests.SetGoldPopShown();
    return true;
}

bool MenuPopManager::CheckLevelsGiftReward(const Callback& close) {
    // The reward is asked for only if it can be had, and the result is that of the second call,
    // which takes `close`.
    return PlayerLists::GetLevelsGiftInfo()->CanGetReward() && Economy().GetLevelsGiftReward(close);
}

bool MenuPopManager::CheckDailyTaskMenu(const Continuations& ways) {
    // The scene is tested before the opening, so off the map a reward just keeps waiting. Nothing
    // is marked here.
    return DailyTasks().HasRewardToGet() && Screens().IsCurSceneGameMap() && OpenDailyTasks(ways);
}

bool MenuPopManager::CheckPokeBallMenu(const Callback& close) {
    PokeBallList* machines = PlayerLists::GetPokeBallList();
    // The opening stands last, so it is tried only if the machine wants to pop and the map is
    // showing. SetPopped is reached only on success, and a failed try can be repeated.
    if (!machines->WantsToPop() || !Screens().IsCurSceneGameMap() || !OpenVoucherMachine(false, close))
        return false;
    machines->SetPopped();
    return true;
}

// --- Single events. The chains ask EventRules instead.

bool MenuPopManager::CheckZillionaireActivityReward(const Callback& close) {
    // `{close}` fills only the first of the continuations, the one that goes on. Checks that take
    // `ways` hand over both, because their window may lead elsewhere.
    return EventRules::Of(kDiceParty).OnArrival(Arrival::Parties, {close});
}

bool MenuPopManager::CheckSingleAdventureActivityReward(const Callback& close) {
    return EventRules::Of(kAdventureParty).OnArrival(Arrival::Parties, {close});
}

bool MenuPopManager::CheckSinglePhotoActivityReward(const Callback& close) {
    return EventRules::Of(kPhotoParty).OnArrival(Arrival::Parties, {close});
}

bool MenuPopManager::CheckWinningStreakActivityMenu(const Continuations& ways) {
    return EventRules::Of(kWinningStreak).OnArrival(Arrival::Progress, ways);
}

bool MenuPopManager::CheckPerfectColoringActivityMenu(const Continuations& ways) {
    return EventRules::Of(kPerfectColoring).OnArrival(Arrival::Progress, ways);
}

bool MenuPopManager::CheckCookingSkillActivityMenu(const Callback& close) {
    return EventRules::Of(kCookingSkill).OnArrival(Arrival::Progress, {close});
}

bool MenuPopManager::CheckFlowerMasterActivityMenu(const Continuations& ways) {
    // The moment must be one that the event's rules answer to. Ends is asked by the map chain
    // right after Progress, in the same stage.
    return EventRules::Of(kFlowerMaster).OnArrival(Arrival::Ends, ways);
}

bool MenuPopManager::CheckLotteryActivityMenu(const Callback& close) {
    return EventRules::Of(kLottery).OnArrival(Arrival::Ends, {close});
}

bool MenuPopManager::CheckPondTreasureActivityMenu(const Continuations& ways) {
    return EventRules::Of(kPondTreasure).OnArrival(Arrival::Matches, ways);
}

bool MenuPopManager::CheckMotorBoatRaceActivityMenu(const Continuations& ways) {
    return EventRules::Of(kMotorBoatRace).OnArrival(Arrival::Matches, ways);
}

bool MenuPopManager::CheckChefRoadActivityMenu(const Callback& close) {
    // The type comes from the activity in progress, not from a constant as above. Without one
    // there are no rules to ask, and the check returns false.
    const ActivityInfo* road = Events().GetProgressChefRoadActivity();
    return road && EventRules::Of(road->GetActivityType()).OnArrival(Arrival::Ends, {close});
}
