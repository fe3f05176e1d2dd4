// Tells screens and menus which buttons to show, and opens pop-ups for them outside the pop-up chains.
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/Screen/Doors.h"

bool RuntimeInfo::StartOrEndLevelsEndless() {
    bool started = false;
    // The manager is asked first, and both its result and `started` are dropped. The answer is
    // read from the list afterwards, so it includes whatever that call changed.
    SharedMenuPopManager()->CanOpenLevelsEndlessMenu(started);
    return LevelsEndlessList::CanOpenLevelsEndless();
}

bool RuntimeInfo::CanShowMinigameBtn() const {
    // One playable game is enough. An id from the campaign that the minigame list doesn't know is
    // skipped.
    for (int id : GrowthSamples().GetCampaignMinigames())
        if (const MinigameInfo* game = PlayerLists::GetMinigameList()->minigame(id);
            game && game->CanPlayMinigame())
            return true;
    return false;
}

bool RuntimeInfo::CanShowChefRoadBadge() const {
    const ActivityInfo* road = Events().GetProgressChefRoadActivity();
    // An event of type kChefRoad3 keeps its badge even when its final progress is fulfilled; the
    // other types lose it then.
    return road && (road->Is(ActivityType::kChefRoad3) || !road->IsCurProgressFinalFulfil());
}

bool RuntimeInfo::CanShowDressUpView() const {
    // It isn't enough to reach the level at the limit: it must have been passed once. If the list
    // has no such level, the view stays hidden.
    const LevelInfo* level = PlayerLists::GetLevelList()->level(RoleClothList::GetOpenLevelLimit());
    return level && level->IsLevelOncePass();
}

// These three only tell if a view is worth loading with the map. MenuPopManager's rules are narrower.
bool RuntimeInfo::CanShowPiggyMenu() const { return PlayerInfo::CheckPiggyActive(); }
bool RuntimeInfo::CanShowLevelsGiftMenu() const { return PlayerLists::GetLevelsGiftInfo()->HasLevelGift(); }
bool RuntimeInfo::IsPlayerFulfilLevelUp() const {
    const PlayerInfo& player = Player();
    // Two cases count: a grade reward that still waits, or a player who is nearly at the next
    // level, judged with the experience that is pending in the current play.
    return player.is_grade_reward_pending() || player.IsPlayerNearlyLevelUp(Level().pending_exp());
}

bool RuntimeInfo::CheckPlayerLevelUp(const Callback& close) {
    // The menu is opened only when a level-up is due, and the result is then that of the opening.
    return IsPlayerFulfilLevelUp() && OpenPlayerLevelUp(close);
}
bool RuntimeInfo::CheckFreeCoins(const Callback& close) {
    return SharedMenuPopManager()->CheckFreeCoins(close, false);
}
bool RuntimeInfo::CheckWelcomeMenu(const Callback& close) {
    return SharedMenuPopManager()->CheckWelcomeMenu(close, false);
}
bool RuntimeInfo::HasWelcome() const { return SharedMenuPopManager()->HasWelcome(); }

// Each use defines a method that hands its callback to the manager's method of the same name, so
// the two names must match. A new one also needs its declaration in the class.
#define AS_IN_THE_CHAIN(check) \
    bool RuntimeInfo::check(const Callback& close) { return SharedMenuPopManager()->check(close); }
AS_IN_THE_CHAIN(CheckNewUserGiftMenu)
AS_IN_THE_CHAIN(CheckNewUserGiftMenuForShopStay)
AS_IN_THE_CHAIN(CheckPrivateGiftMenu)
AS_IN_THE_CHAIN(CheckLevelsGiftReward)
AS_IN_THE_CHAIN(CheckChapterWorkTips)
AS_IN_THE_CHAIN(CheckSocialMenuPop)
AS_IN_THE_CHAIN(CheckChurnGiftMenu)

bool RuntimeInfo::CanPopGameNoticeMenu() const {
    return PlayerLists::GetGameNoticeList()->IsExistGameNotice();
}

bool RuntimeInfo::CheckGameNoticeMenuPop(const Callback& close) {
    // A notice is picked only when there is a view to show it in. The pick can still come back
    // null, and then nothing opens.
    if (!CanPopGameNoticeMenu() || !Views().GetNoticeMenuView()) return false;
    const auto* notice = PlayerLists::GetGameNoticeList()->GetSingleGameNotice();
    return notice && OpenNotice(notice->id, close);
}

bool RuntimeInfo::CheckGameObjectiveTips() {
    // The answer is stored back into the flag, so one false result lasts: later calls stop at the
    // first operand and don't ask about the login or the day's work again.
    return objective_tips_ =
               objective_tips_ && User().IsToday1stLogin() && PlayerLists::GetDayWorkList()->HasDayWork();
}

bool RuntimeInfo::IsNeedRate() {
    constexpr int kEvery = 5;
    if (User().is_rated_) return false;
    // The count runs 1, 2, 3, 4, 0, so starting from 0 the fifth call returns true, then the
    // tenth. Asking changes the count, so call this once for each occasion. Players who have rated
    // leave it unchanged.
    rate_count_ = (rate_count_ + 1) % kEvery;
    return rate_count_ == 0;
}
