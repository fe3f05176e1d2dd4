#include "Implementary/Screen/Play/Game/PlayOpeners.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Menu/Map/Shared/MapDoors.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/base/Log.h"

namespace PlayOpeners {

bool MiniCookingResult(bool won) {
    NOT_BUILT("MinCookingGame::EnterResultSuccess and EnterResultFailed");
    return false;
}

bool PartyResult(bool won) {
    NOT_BUILT(
        "the results of ExtraPartyGameView, SinglePartyGameView, MultiplePartyGameView, BranchPartyGameView");
    return false;
}

void DeclinedTerms() { NOT_BUILT("SettingMenuView::EnterRejectMenu"); }

bool ChestQuit(const Callback& leave, bool costs_energy) {
    NOT_BUILT("SurpriseChestGameView::EnterQuit({}, leave, costs_energy)");
    return false;
}

bool EnergyRecover(bool of_party, const Callback& regained, const Callback& closed) {
    if (!of_party) return MapDoors::OpenEnergyRecover(regained, closed);
    NOT_BUILT("EnergyMenuView::EnterActivityEnergyRecover(regained, closed)");
    return false;
}

void GemShop(int price) { EconomyScreens::OpenRecommendedShop(price); }

void PiggyBank() { NOT_BUILT("PiggyMenuView::EnterPiggyMenu(true), without its entry button"); }

void ReplayGift(int gift) { NOT_BUILT("GiftMenuView::EnterReplayGiftMenu(gift)"); }

void ReportReviveGift(bool has_closed) {
    NOT_BUILT(
        "GiftTriggerFeatureBase::TriggerFeatureGiftPop or SendTriggerFeature(true, 0, gift 43, type 24)");
}

void ShowPhotoJigsaws() { NOT_BUILT("PhotoMenuView::HandleUIPhotoJigsawShow, if that view is open"); }

bool ShareStreak(int wins, const Callback& closed, bool by_player) {
    NOT_BUILT("GameShareView::EnterShareMenu(5, wins, closed, {}, 13, by_player)");
    return false;
}

bool ShareCard(EShareCard card, const Callback& done) {
    NOT_BUILT(
        "GameShareView::EnterCNShareMenu: pictures 160038 and 160039 (TapTap 133007, 133008), data 9 and 10");
    return false;
}

bool ShareForCoins(const std::function<void(bool shared)>& done) {
    NOT_BUILT("GameShareView::ShareDirectly(5, 11, 0, {}, done, 12, false)");
    return false;
}

bool ClickEffect(Vec2 place, const Callback& then) {
    TutorView* overlay = Views().GetTutorView();
    if (overlay) overlay->TriggerClickEffect(place, then);
    return overlay != nullptr;
}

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
