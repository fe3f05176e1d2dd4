// What events and lists have kept for the player since the last visit.
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Popups/PopOpeners.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/base/Clock.h"

namespace {

using namespace ActivityType;

// None without the menu that would show it: then nothing of the event may change either.
ActivityInfo* Showable(KindSet kinds, EViewId menu = 0) {
    ActivityInfo* event = PlayerLists::GetActivityList()->GetProgressActivity(kinds);
    return event && (menu ? ActivityMenus::Has(menu) : ActivityMenus::Has(event)) ? event : nullptr;
}

bool Open(ActivityReason reason, ActivityInfo* event, const Continuations& ways, bool flag = false) {
    return ActivityMenus::Open({.reason = reason, .activity = event, .then = ways, .flag = flag});
}

// A party with a screen of its own ends with its ranking. One that has none just ends.
bool ShowPartyRank(ActivityInfo* party, bool before_its_end, const Callback& close) {
    if (!party->IsTimeOut() && !before_its_end) return false;
    if (party->IsCanShowSubsidiaryRank())
        return ActivityMenus::Open({.reason = ActivityReason::Rank,
                                    .activity = party,
                                    .then = {close},
                                    .menu = ActivityMenu::kSubsidiary});
    if (party->IsTimeOut()) party->EndActivity();
    return false;
}

}  // namespace

bool MenuPopManager::CheckZillionaireActivityReward(const Callback& close) {
    ActivityInfo* party = Showable(kDiceParty, ActivityMenu::kSubsidiary);
    return party && ShowPartyRank(party, !party->IsAnyRewardGot() && party->CanGetFinalReward(), close);
}

bool MenuPopManager::CheckSingleAdventureActivityReward(const Callback& close) {
    ActivityInfo* party = Showable(kAdventureParty, ActivityMenu::kSubsidiary);
    return party && ShowPartyRank(party, false, close);
}

bool MenuPopManager::CheckSinglePhotoActivityReward(const Callback& close) {
    ActivityInfo* party = Showable(kPhotoParty);
    return party && party->IsTimeOut() && party->CheckActivityCsbFile() &&
           Open(ActivityReason::Info, party, {close});
}

bool MenuPopManager::CheckWinningStreakActivityMenu(const Continuations& ways) {
    ActivityInfo* streak = Showable(kWinningStreak);
    return streak && streak->progress() < streak->progress_before && Open(ActivityReason::Info, streak, ways);
}

bool MenuPopManager::CheckPerfectColoringActivityMenu(const Continuations& ways) {
    constexpr int kPartsOfPicture = 3;  // the last one has a reward, which opens the menu anyway
    ActivityInfo* event = Showable(kPerfectColoring);
    if (!event || event->progress() == event->progress_add || event->progress() > event->progress_before)
        return false;
    const int part = event->static_activity()->objective_index_equal(event->progress());
    if (part < 0 || part % kPartsOfPicture == kPartsOfPicture - 1) return false;
    event->progress_add = event->progress();
    return Open(ActivityReason::Info, event, ways, true);
}

bool MenuPopManager::CheckCookingSkillActivityMenu(const Callback& close) {
    CookingSkillPlayerList* contest = PlayerLists::GetCookingSkillPlayerList();
    ActivityInfo* event = Showable(kCookingSkill);
    if (!event) return false;
    if (!contest->rank_opened()) {
        if (event->IsTimeOut()) event->EndLife(false);
        return false;
    }
    return (contest->IsPopCookingSkillMenu() || contest->IsOverRanking()) &&
           Open(ActivityReason::Info, event, {close});
}

bool MenuPopManager::CheckFlowerMasterActivityMenu(const Continuations& ways) {
    ActivityInfo* event = PlayerLists::GetActivityList()->GetRunningFlowerMasterActivity();
    if (!event || event->custom_data2() > 0 || !ActivityMenus::Has(event)) return false;
    event->SetCustomData2(1);
    return Open(ActivityReason::Info, event, ways);
}

bool MenuPopManager::CheckLotteryActivityMenu(const Callback& close) {
    ActivityInfo* event = Showable(kLottery);
    const LotteryList& lottery = *PlayerLists::GetLotteryList();
    if (!event) return false;
    if (lottery.IsEndLife() && !lottery.is_show_end_life_reward())
        return Open(ActivityReason::Reward, event, {close});
    return lottery.IsAlive() && !lottery.is_show_start_end_tip() &&
           Open(ActivityReason::Tips, event, {close});
}

bool MenuPopManager::CheckChefRoadActivityMenu(const Callback& close) {
    ActivityInfo* road = PlayerLists::GetActivityList()->GetProgressChefRoadActivity();
    if (!road || !ActivityMenus::Has(road)) return false;
    ChefRoadList& list = *PlayerLists::GetChefRoadList();
    const bool has_box = list.NextClaimableBox(road, -1) >= 0;
    if (road->IsTimeOut())
        return (has_box || list.GetRewardNums(1) > 0) && Open(ActivityReason::Reward, road, {close}, true);
    return (has_box || list.last_grade() < road->custom_data()) && Open(ActivityReason::Info, road, {close});
}

bool MenuPopManager::CheckPondTreasureActivityMenu(const Continuations& ways) {
    ActivityInfo* pond = Showable(kPondTreasure);
    if (!pond || pond->IsPondTreasureFreezing()) return false;
    const bool reached = pond->progress() >= pond->progress_before;
    if (reached && (pond->progress_add <= 0 || !pond->IsPondTreasureMatched())) return false;
    if (!reached)
        pond->SetPondTreasureFreezeEndTime(Clock::Get().Seconds() +
                                           60.0 * ConstantValue(ConstantId::kPondFreezeMinutes));
    return Open(ActivityReason::Info, pond, ways, reached);
}

bool MenuPopManager::CheckMotorBoatRaceActivityMenu(const Continuations& ways) {
    ActivityInfo* race = Showable(kMotorBoatRace);
    return race && race->progress_add > 0 && race->IsMotorBoatRaceMatched() &&
           race->CheckMotorBoatRaceRobotResultData() < 0 && Open(ActivityReason::Info, race, ways, true);
}

// The game ended in the middle of one of its rounds.
bool MenuPopManager::CheckMagicTaskkillerReStart(const Callback& close) {
    ActivityInfo* event = Showable(kMagic);
    return event && event->custom_data2() >= 1 && Open(ActivityReason::Info, event, {close});
}

bool MenuPopManager::CheckSurpriseChestReward(const Callback& close) {
    SurpriseChestList* chests = PlayerLists::GetSurpriseChestList();
    const bool due = chests->ordinary_chest()->CanGetReward() ||
                     (chests->gold_chest()->CanGetReward() && !chests->is_gold_pop_shown());
    if (!due || !PopOpeners::SurpriseChest(close)) return false;
    chests->TriggerLevelsGift();
    chests->SetGoldPopShown();
    return true;
}

bool MenuPopManager::CheckLevelsGiftReward(const Callback& close) {
    return PlayerLists::GetLevelsGiftInfo()->CanGetReward() && Economy().GetLevelsGiftReward(close);
}

bool MenuPopManager::CheckDailyTaskMenu(const Continuations& ways) {
    return PlayerLists::GetDailyTaskList()->HasRewardToGet() && Screens().IsCurSceneGameMap() &&
           PopOpeners::DailyTasks(ways);
}

bool MenuPopManager::CheckPokeBallMenu(const Callback& close) {
    PokeBallList* machines = PlayerLists::GetPokeBallList();
    if (!machines->WantsToPop() || !Screens().IsCurSceneGameMap() || !PopOpeners::VoucherMachine(close))
        return false;
    machines->SetPopped();
    return true;
}
