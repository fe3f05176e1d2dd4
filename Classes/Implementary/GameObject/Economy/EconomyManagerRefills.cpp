// Refills and second chances, for a video or for gems.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/ScreenManager.h"

using namespace EconomyScreens;

namespace {

// The growth engine's numbers for the places of videos, and for what gems were spent on.
constexpr int kEnergyVideo = 4, kDayWorkVideo = 5, kSecondChanceVideo = 8, kChanceVideo = 11,
              kActivityEnergyVideo = 17, kReviveVideo = 18;
// Passed to ForGems() as its second argument, to tell what the gems went on. The cake's wait
// passes -1 there, so it has no number in this list.
constexpr int kForMoreTime = 0, kForMoreGuests = 1, kForEnergy = 6, kForHardLevel = 11, kForDayWork = 12,
              kForSecondChance = 13, kForChance = 22, kForActivityEnergy = 27;
// Ids of rows in the wallet's price table, not amounts of gems. PriceOf() turns them into a price.
constexpr EGameEconomyId kRevivePrice = 13000, kCakePrice = 13015;
constexpr int kFullEnergy = 5;

// Adds the energy first and only then looks for the hud, so the player gets it even where no hud
// is shown. The rest is only the effect.
void Refill(bool is_activity, int count) {
    PlayerInfo& player = Player();
    if (is_activity)
        player.RecoverActivityEnergy(count);
    else
        player.RecoverEnergy(count);
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    // Looks the hud up again instead of capturing `hud`, because the effect calls this later, when
    // that view may be gone.
    const auto refresh = [] {
        if (FrameMenuView* later = HomeHud()) later->RefreshPlayerEnergy();
    };
    if (is_activity)
        hud->EffectRecoverAllActivityEnergy(count, refresh);
    else
        hud->EffectRecoverAllEnergy(count, refresh);
}

// `by_video` is stored as a number: 1 for a video, 0 for gems. The amount goes in twice, as a
// value and as the last argument, so a refill for gems sends 5 in both places.
void ReportRefill(bool is_activity, bool by_video, int count) {
    GrowthValues values{{ParamId::kResourceKind, 4}, {ParamId::kResourceWay, 1}};
    values[is_activity ? ParamId::kActivityEnergySource : ParamId::kEnergySource] = by_video;
    values[is_activity ? ParamId::kActivityEnergyGot : ParamId::kEnergyGot] = count;
    Growth().Report(is_activity ? FeatureId::kActivityEnergyGot : FeatureId::kEnergyGot, values, true, count);
}

// Energy and the report sit in `give`, which ForGems() gets apart from `done`, so the caller's
// callback need not grant anything. The amount is always 5, whatever the player has left.
bool RefillForGems(bool is_activity, const Callback& done, const Callback& failed) {
    const auto give = [is_activity] {
        Refill(is_activity, kFullEnergy);
        ReportRefill(is_activity, false, kFullEnergy);
    };
    // On purpose: a refill costs gems even with full energy.
    return Economy().ForGems(PlayerInfo::GetRecoverEnergyGem(), is_activity ? kForActivityEnergy : kForEnergy,
                             give, done, failed);
}

// A revive paid with gems doesn't pass through UseProp(), so the use of the booster is recorded
// here by hand, for the level list and for the chapter's works.
void CountReviveAsBooster(const FunctionPropInfo& booster) {
    PlayerLists::GetLevelList()->RecordUsedPropId(&booster);
    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kBoosterUsed, booster.function_prop()->id(), 1,
                                         true);
}

}  // namespace

// --- Energy

void EconomyManager::GetEnergyForFree(Callback done, Callback failed, bool activity_energy) {
    // Captures only the flag, by value, since the video ends long after this method has returned.
    const auto give = [activity_energy] {
        Refill(activity_energy, 1);
        ReportRefill(false, true, 1);  // on purpose: reported as ordinary energy, whichever kind it fills
    };
    ForVideo(kEnergyVideo, give, std::move(done), std::move(failed));
}

void EconomyManager::GetActivityEnergyForFree(Callback done, Callback failed) {
    const auto give = [] {
        Refill(true, 1);
        ReportRefill(true, true, 1);
    };
    ForVideo(kActivityEnergyVideo, give, std::move(done), std::move(failed));
}

bool EconomyManager::GetEnergyForBuy(const Callback& done, const Callback& failed) {
    return RefillForGems(false, done, failed);
}
bool EconomyManager::GetActivityEnergyForBuy(const Callback& done, const Callback& failed) {
    return RefillForGems(true, done, failed);
}

// --- Levels

void EconomyManager::GetExtraPartyLevelChanceForFree(Callback done, Callback failed) {
    // `done` stands where the refills pass their `give`, and the slot after it stays empty.
    // Nothing is granted here: adding the chance is up to the caller's callback.
    ForVideo(kChanceVideo, std::move(done), {}, std::move(failed));
}

bool EconomyManager::GetExtraPartyLevelChanceForBuy(const Callback& done, const Callback& failed) {
    // The price comes from the level list and not from a row of the price table. As with the
    // video, the caller's `done` is the step that grants.
    return ForGems(LevelList::GetExtraLevelChanceCost(), kForChance, done, {}, failed);
}

// `chapter` must not be null, as it is used at once. True can also mean that nothing was paid,
// because there was no wait left to skip.
bool EconomyManager::ResetHardLevelCoollingDownForBuy(ChapterInfo* chapter, const Callback& done,
                                                      const Callback& failed) {
    if (!chapter->GetMapInfo()->IsHardLevelCoollingDown()) {  // the wait has ended while the player was asked
        Run(done);
        return true;
    }
    const auto give = [chapter] { chapter->GetMapInfo()->HardLevelCoollongDownFulfil(true); };
    // `give` ends the wait before `done` is told, so a view that redraws itself in `done` finds
    // the level open.
    return ForGems(MapInfo::GetResetHardLevelCoollingDownGem(), kForHardLevel, give, done, failed);
}

void EconomyManager::LevelReviveForFree(const Callback& done, const Callback& failed) {
    // The video counts for the strategy by which GameLevel::NeedFreeRevive() has offered it.
    const bool by_mistake = RuntimeManagers::SharedGameLevel()->IsConditionFailed();
    // Passes no `give`: the revive itself is left to the caller's `done`.
    ForVideo(by_mistake ? kSecondChanceVideo : kReviveVideo, {}, done, failed);
}

// Tries the cheapest way first: a booster that the player can use, then gems. Both ways end in the
// same `done`, so the caller doesn't learn which one paid.
void EconomyManager::LevelReviveForBuy(const Callback& done, const Callback& failed) {
    const GameLevel& play = *RuntimeManagers::SharedGameLevel();
    GameFunctionProp* booster = play.GetLevelReviveProp();
    // When UseProp() succeeds the method ends here, with no gems taken and none of the counting
    // below.
    if (booster && booster->UseProp(kPropToRevive)) return Run(done);
    const int price = PriceOf(kRevivePrice, kWealthGem);
    const auto count = [&] {
        // A level lost by a failed condition is booked as a second chance, not as a booster, so
        // the booster's counters stay as they are.
        if (booster && !play.IsConditionFailed()) CountReviveAsBooster(*booster->prop_info());
        ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
        // Adds the gems to the chapter's total only while the level is on screen and a chapter is
        // selected, as there may be none.
        if (chapter && Screens().IsCurSceneGamePlay()) chapter->AddReviveGemConsume(price);
    };
    // The order of the tests matters: a failed condition wins over the kind of limit. In a level
    // limited by time, a failed condition gives 13, and running out of time gives 0. Other levels
    // give 1 for more guests.
    ForGems(price,
            play.IsConditionFailed()      ? kForSecondChance
            : play.IsLevelLimitDuration() ? kForMoreTime
                                          : kForMoreGuests,
            count, done, failed);
}

// --- The cake

void EconomyManager::skipCakeFreeTimeBuy(const Callback& done, const Callback& failed) {
    const int price = PriceOf(kCakePrice, kWealthGem);
    // The cake is in the shop, which has its own page of gems: no recommended shop opens.
    if (Wallet().gem() < price && !User().IsNoPurchaseVersionInCN()) {
        // Handled before ForGems() is asked, so the plain shop opens here. In the version without
        // purchases this branch is skipped, and ForGems() deals with the shortage itself.
        Tip(kTooFewGems);
        OpenShop({.by_player = false});
        return Run(failed);
    }
    // The tip depends on the result of ForGems(), so it isn't shown after a refusal.
    if (ForGems(
            price, -1, [] { Player().FinishCakeTime(); }, done, failed))
        Tip(TextId::kAllDone);
}

// --- Another work of the day

namespace {

// Shared by the three ways to change the work: as a VIP, for a video and for gems. The report goes
// first, while the work that the player gives up is still the current one.
void ChangeDayWork() {
    EconomyManager::ReportDayWork(FeatureId::kDayWorkChanged);
    PlayerLists::GetDayWorkList()->ChangeCurDayWork();
}

}  // namespace

// Asks for no payment, so it can't fail and takes no `failed`. The caller has to check that the
// player is a VIP.
void EconomyManager::ChangeCurDayworkForVip(const Callback& done) {
    ChangeDayWork();
    Run(done);
}

void EconomyManager::ChangeCurDayworkForFree(Callback done, Callback failed) {
    ForVideo(kDayWorkVideo, ChangeDayWork, std::move(done), std::move(failed));
}

// The cost is read before ChangeDayWork() runs, so the player pays the price that applied to the
// work being replaced.
bool EconomyManager::ChangeCurDayworkForBuy(const Callback& done, const Callback& failed) {
    return ForGems(PlayerLists::GetDayWorkList()->GetChangeWorkGemCost(), kForDayWork, ChangeDayWork, done,
                   failed);
}

// Asks the list on each call, as the manager keeps no copy of the current work.
DayWorkInfo* EconomyManager::GetCurDayWorkGift() const {
    return PlayerLists::GetDayWorkList()->GetCurDayWorkInfo();
}
