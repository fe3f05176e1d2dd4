/*
 * Passes requests from the play screens on to other menus, so that callers needn't know the view
 * classes. Most functions fetch a view from Views(), check the pointer and hand over the
 * arguments; a few go through MapDoors, EconomyScreens or GameShareView instead. They keep no
 * state between calls, and a null view turns a call into a false result or into nothing at all.
 */
#include "Implementary/Screen/Play/Game/PlayOpeners.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Menu/Map/Shared/MapDoors.h"
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftMenuView.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/SurpriseChestGameView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Log.h"

namespace PlayOpeners {

bool PartyResult(bool won) {
    NOT_BUILT(
        "the results of ExtraPartyGameView, SinglePartyGameView, MultiplePartyGameView, BranchPartyGameView");
    return false;
}

void ThrowAwaySetting() {
    if (SettingMenuView* view = Views().GetSettingMenuView()) view->EnterRejectMenu();
}

// The empty first callback is the one for continuing: a player who stays just closes the question,
// while `leave` belongs to the quit button.
bool ChestQuit(const Callback& leave, bool costs_energy) {
    SurpriseChestGameView* view = Views().GetSurpriseChestGameView();
    return view && view->EnterQuit({}, leave, costs_energy);
}

// Party levels use an entry of the energy menu itself; other levels go through the map's door.
// Both callbacks are passed along unchanged.
bool EnergyRecover(bool of_party, const Callback& regained, const Callback& closed) {
    if (!of_party) return MapDoors::OpenEnergyRecover(regained, closed);
    EnergyMenuView* view = Views().GetEnergyMenuView();
    return view && view->EnterActivityEnergyRecover(regained, closed);
}

void GemShop(int price) { EconomyScreens::OpenRecommendedShop(price); }

void PiggyBank() {
    if (PiggyMenuView* view = Views().GetPiggyMenuView()) view->EnterPiggyMenu(true);
}

void ReplayGift(int purchase) {
    if (GiftMenuView* view = Views().GetGiftMenuView()) view->EnterReplayGiftMenu(purchase);
}

void ShowPhotoJigsaws() { MapDoors::ShowWaitingJigsaw(); }

bool ShareStreak(int wins, const Callback& closed, bool by_player) {
    GameShareView* view = Views().GetGameShareView();
    return view && view->EnterShareMenu({kShareStreak, wins, ShareScene::Streak, by_player}, closed);
}

bool ShareCard(EShareCard card, const Callback& done) {
    // `won` serves as the index, false as 0 and true as 1: kCloseCallCard gives 160039, or 133008
    // on the Taptap channel, and kLossCard gives 160038 or 133007.
    constexpr int kCards[] = {160038, 160039}, kCardsWithCode[] = {133007, 133008};
    const bool won = card == kCloseCallCard;
    GameShareView* view = Views().GetGameShareView();
    return view && view->EnterCNShareMenu((Channel().IsTaptapChannel() ? kCardsWithCode : kCards)[won],
                                          {.kind = won ? kShareWonLevel : kShareLostLevel,
                                           .scene = won ? ShareScene::WonLevel : ShareScene::LostLevel},
                                          done);
}

bool ShareForCoins(const std::function<void(bool shared)>& done) {
    return GameShareView::ShareDirectly(
        kShareToWeibo, {.kind = kShareForReward, .scene = ShareScene::DoubleCoins, .on_result = done});
}

// The result tells whether there was an overlay to hand `then` to; without one the callback is
// dropped.
bool ClickEffect(Vec2 place, const Callback& then) {
    TutorView* overlay = Views().GetTutorView();
    if (overlay) overlay->TriggerClickEffect(place, then);
    return overlay != nullptr;
}

// False without an overlay as well as for an overlay without a tip, so callers need no check of
// their own.
bool IsTutorTipShown() {
    const TutorView* overlay = Views().GetExistTutorView();
    return overlay && overlay->tip();
}

bool CakeHint(Vec2 place) {
    TutorView* overlay = Views().GetTutorView();
    return overlay && overlay->AutoHandTips(place, 4.7f, false);
}

void DeveloperCounter(const char* what, int value) { NOT_BUILT("DeveloperGameView's counters and panel"); }

}  // namespace PlayOpeners
