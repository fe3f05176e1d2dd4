// Upgrades of foods, machines, decorations and the cake.
#include "Core/GameAudioManager.h"
#include "Core/Names/TutorIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// The first is for foods and machines, the second for decorations.
constexpr EAudioId kUpgradeSound = 109, kBuildSound = 110;

// Runs when an upgrade's experience points have been shown.
void ShowUpgradeMade() {
    NoteChapterShown();
    if (FrameMenuView* hud = HomeHud()) hud->CheckChapterWorksMark();
    // When the player has gained a level, CheckPlayerLevelUp() has taken over the tips and they
    // must not be started here too. Otherwise they are shown directly.
    const auto show_tips = [] { Runtime().CheckChapterWorkTips({}); };
    if (Runtime().CheckPlayerLevelUp(show_tips))
        CloseGemsForCoins();
    else
        show_tips();
}

// The two kinds of work count differently: the chapter's work gets the level reached, the day's
// work gets one more upgrade. A food that arrives at level 4 sends 4 to the first and 1 to the
// second.
void CountUpgrade(bool is_machine, int id, int level) {
    const int daily = is_machine ? DayWorkKind::kMachineUpgrade : DayWorkKind::kBaseFoodUpgrade;
    ChapterWorks().UpdateChapterWorkInfo(
        is_machine ? ChapterWorkKind::kMachineGrade : ChapterWorkKind::kBaseFoodGrade, id, level, true);
    Runtime().HanldeDayWork(daily, 0, 1);
}

// Does nothing while kNone counts as the running tutor, so ordinary upgrades don't fulfil the
// step.
void FinishUpgradeTutor() {
    TutorManager& tutors = *RuntimeManagers::SharedTutorManager();
    if (!tutors.IsTutorRunning(TutorId::kNone)) tutors.FulfilTutor(TutorId::kUpgradeItem);
}

// Serves foods and machines alike. Enough coins upgrade at once; too few lead to an offer to pay
// the rest with gems; if that is out of reach too, a shop opens and `failed` runs.
template <class Item>
bool LevelUp(Item* item, const Callback& done, const Callback& failed, const Callback& closed, Node* from) {
    enum Payment { kCoins, kCoinsAndGems, kUnaffordable };
    if (!item || item->IsLevelMax()) {
        Run(failed);
        return false;
    }
    const int cost = item->GetNextCoinCost();
    // May run long after this function has returned, when the player accepts the offer. So it
    // holds its own reference to the item and only a weak one to the node, which may be removed
    // meanwhile.
    const auto upgrade = [item = Ref(item), done, failed, source = Weak<Node>(from)](Payment payment) {
        Settings::Batch together;
        if (!item->LevelUp()) {
            // Commits here as well, so the batch is closed before `failed` runs.
            together.Commit();
            return Run(failed);
        }
        // Must follow LevelUp(), since it passes on the level just reached.
        CountUpgrade(std::is_same_v<Item, MachineInfo>, item->row().id(), item->level());
        FinishUpgradeTutor();
        ShopItemList::CollectItemLevelUpFeature(item->GetCurShopItem(), payment);
        // The upgrade, its counts and the tutor's step belong to one batch. It ends before `done`,
        // so the caller's code runs outside it.
        together.Commit();
        Sounds().PlayEffect(kUpgradeSound);
        Run(done);
        // Experience comes after `done`, and ShowUpgradeMade() waits until its points have been
        // shown.
        Economy().GetGameRewardProgress({.exp = item->GetCurRewardExp(), .from = source.get()},
                                        ShowUpgradeMade);
    };
    // IsCoinCostLess() is true when the coins do not cover the cost, hence the negation.
    if (!Wallet().IsCoinCostLess(cost)) {
        upgrade(kCoins);
        return true;
    }
    if (!Wallet().CanCoinCost(cost)) {
        Tip(kTooFewGems);
        NoteChapterShown();
        OpenRecommendedShop(CountHopelessUpgrade);
        ShopItemList::CollectItemLevelUpFeature(item->GetCurShopItem(), kUnaffordable);
    } else if (OfferGemsForCoins(item->GetCurShopItem(), cost, Once([upgrade] { upgrade(kCoinsAndGems); }),
                                 failed, closed)) {
        // True means only that the offer has been made. The offer now holds `failed`, so it must
        // not run here as well.
        return true;
    }
    Run(failed);
    return false;
}

DecorateInfo* FindDecoration(int id) { return PlayerLists::GetDecorateList()->decorate_info(id); }

// On false the player has already been told and sent to the shop, but the caller still has to run
// its own `failed`.
bool HasGemsOrShops(int gems) {
    if (Wallet().gem() >= gems) return true;
    Tip(kTooFewGems);
    OpenShop({.by_player = false});
    return false;
}

}  // namespace

bool EconomyManager::LevelUpBaseFood(int food, Callback done, Callback failed, Callback closed, Node* from) {
    return LevelUp(PlayerLists::GetBaseFoodList()->basefood_info(food), done, failed, closed, from);
}

bool EconomyManager::LevelUpMachine(int machine, Callback done, Callback failed, Callback closed,
                                    Node* from) {
    return LevelUp(PlayerLists::GetMachineList()->machine_info(machine), done, failed, closed, from);
}

bool EconomyManager::LevelUpDecorate(int id, const Callback& done, const Callback& failed, Node* from) {
    DecorateInfo* decoration = FindDecoration(id);
    // Stays false for an unknown id, so no tip about coins appears then. The condition below
    // catches the null.
    const bool lacks_coins = decoration && Wallet().coin() < decoration->GetNextCoinCost();
    if (lacks_coins) Tip(kTooFewCoins);
    // Stops at the first obstacle. With too few coins the gems aren't checked and no shop opens.
    // LevelUp() comes last, because it is the one step that changes the decoration.
    if (!decoration || lacks_coins || !HasGemsOrShops(decoration->GetNextGemCost()) ||
        !decoration->LevelUp()) {
        Run(failed);
        return false;
    }
    // No ForGems() is involved here, so the money on screen has to be refreshed by hand.
    RefreshUIEconomy();
    Sounds().PlayEffect(kBuildSound);
    Run(done);
    return true;
}

// Completes a decoration in one go for gems. An unknown id and a decoration without a price for
// this both end in `failed`, with no tip.
bool EconomyManager::LevelUpDirectDecorate(int id, Callback done, const Callback& failed, Node* from) {
    DecorateInfo* decoration = FindDecoration(id);
    const EconomyInfo* price = decoration ? decoration->GetCurDirectCompleteEconomy() : nullptr;
    if (!price || !HasGemsOrShops(price->GetConsume(kWealthGem))) {
        Run(failed);
        return false;
    }
    // Given to ForGems() as its `done`, so the sound and the experience follow ForceComplete().
    // The caller's `done` waits for the experience and runs just before ShowUpgradeMade().
    const auto show = [&] {
        Sounds().PlayEffect(kBuildSound);
        GetGameRewardProgress({.exp = decoration->GetCurRewardExp(), .from = from}, [done] {
            Run(done);
            ShowUpgradeMade();
        });
    };
    return ForGems(
        price->GetConsume(kWealthGem), -1, [decoration] { decoration->ForceComplete(); }, show, failed);
}

bool EconomyManager::LevelUpCake(const Callback& done, const Callback& failed) {
    constexpr EStringId kTopGrade = 33;
    constexpr int kForCake = 10;
    PlayerInfo& player = Player();
    if (player.IsCurCakeLvMax()) {
        Tip(kTopGrade);
        return false;
    }
    // Opens no shop, as the cake itself is in the shop.
    if (Wallet().gem() < player.GetNextCakeGradeUpCost()) {
        Tip(kTooFewGems);
        Run(failed);
        return false;
    }
    // The cost is read before LevelUpCurCake() runs, so it is the price of the grade being bought
    // and not of the one after it.
    return ForGems(
        player.GetNextCakeGradeUpCost(), kForCake, [&player] { player.LevelUpCurCake(); }, done, failed);
}
