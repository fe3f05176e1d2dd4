/*
 * Runs two pop-ups that refill energy, one for ordinary energy and one for the energy of parties,
 * sharing nearly all code, with an `Id` choosing the controls in `panels_`. EnterPanel shows the
 * pop-up, stores its callbacks, wires the buttons and starts a countdown around ShowState, which
 * redraws the panel and returns the delay until the next look. A purchase or video that succeeds
 * ends in WhenRefilled, which closes the panel, while a share adds one energy and redraws it. The
 * ordinary panel may also carry a gift for sale, which RefreshGift decides at each opening.
 */
#include "Implementary/Screen/Menu/Player/Energy/EnergyMenuView.h"

#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(EnergyMenuView)

namespace {

constexpr EGiftID kEnergyGift = GiftList::kEnergy;
// Both panels show this text once no energy is missing.
constexpr EStringId kFull = 30653;

GiftInfo* Gift() { return Gifts().gift(kEnergyGift); }

// Null while the player uses an extra chance, which stays valid after its party.
const ActivityInfo* PartyThatNeedsEnergy() {
    return ActivityManager::IsCurPlayPartyExtraChance()
               ? nullptr
               : Events().GetRunningActivity(ActivityKinds::kSingleRanks);
}
// No party at all counts as "not over", so a player on an extra chance can still open the activity
// panel, and it doesn't close under them.
bool IsPartyOver() { return PartyThatNeedsEnergy() && PartyThatNeedsEnergy()->IsTimeOut(); }

// The energy is credited before the HUD is looked up, so the player gets it even where no HUD
// exists to play the effect.
void RecoverOne(bool of_activity) {
    if (of_activity)
        Player().RecoverActivityEnergy(1);
    else
        Player().RecoverEnergy(1);
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    if (!hud) return;
    // The effect may call back after the HUD has gone, hence the weak reference and the test.
    const auto refresh = [later = Weak<FrameMenuView>(hud)] {
        if (later) later->RefreshPlayerEnergy();
    };
    if (of_activity)
        hud->EffectRecoverAllActivityEnergy(1, refresh);
    else
        hud->EffectRecoverAllEnergy(1, refresh);
}

}  // namespace

void EnergyMenuView::InitView(Node* root) {
    const std::vector<std::string> keys{"Panel_energy_recover_bg/Image_close"};
    // No id is passed to BindPopup, so these two calls must stay in the order of kEnergy and
    // kActivity, by which the panels are addressed later.
    BindPopup(root, {.mask = "Panel_energy_recover", .back_keys = keys, .gives_up = false});
    // The HUD's activity energy is left out of the blocked parts because it shows the time left,
    // which this panel doesn't repeat.
    BindPopup(root, {.mask = "Panel_activity_energy_recover",
                     .back_keys = keys,
                     .closable = false,
                     .gives_up = false,
                     .hud_blocks = HudBlock::kAll & ~HudBlock::kActivityEnergy});
    // Both layouts use the same widget names below their own root, so one loop can fill both sets
    // of controls.
    for (const Id id : {kEnergy, kActivity}) {
        Controls& controls = panels_[id];
        Bind(panel(id), {{"Panel_energy_recover_bg", controls.board}});
        Bind(controls.board, {{"Button_recover", controls.recover},
                              {"Button_free", controls.free},
                              {"Button_sure", controls.sure},
                              {"Text_info_tip", controls.note},
                              {"Image_close", controls.close},
                              {"Image_share", controls.sharing}});
    }
    Bind(panels_[kEnergy].board, {{"Image_message", message_}});
    Bind(panel(kEnergy), {{"Image_gift_bg", gift_}, {"Image_gift_bg/Button_buy", buy_}});
    RedDotComponent::AddTo(message_, red_dot::kReceivedEnergy, {.offset = {-15, -15}, .scale = 0.7f});
    AddTouchListener(message_, [] { OpenInbox(true); });
}

// The inbox button and the gift are refreshed only after the panel has really opened; RefreshGift
// also triggers the offer, which mustn't happen for a refused opening.
bool EnergyMenuView::EnterEnergyRecover(Callback refilled, Callback closed) {
    if (!EnterPanel(kEnergy, "EnterEnergyRecover", std::move(refilled), std::move(closed))) return false;
    RefreshEnergyMessage();
    RefreshGift();
    return true;
}

bool EnergyMenuView::EnterActivityEnergyRecover(Callback refilled, Callback closed) {
    // The party is checked first, so that a panel that would have to close at once is never shown.
    if (IsPartyOver() ||
        !EnterPanel(kActivity, "EnterActivityEnergyRecover", std::move(refilled), std::move(closed)))
        return false;
    Animations().UIBtnIdle(Find(panels_[kActivity].free, "Image_icon"));
    return true;
}

bool EnergyMenuView::EnterPanel(Id id, const char* operation, Callback refilled, Callback closed) {
    Controls& controls = panels_[id];
    // Nothing in `controls` may change before this succeeds: if the panel shows already, its
    // `refilled` callback and share state must survive the refused second call.
    if (!ShowPopup(operation, std::move(closed), id)) return false;
    controls.refilled = std::move(refilled);
    // A new RewardShare for each opening also forgets a share that failed the last time.
    controls.share = RewardShare(id == kEnergy ? RewardShare::kEnergy : RewardShare::kActivityEnergy);
    // This and `share` must be set before the countdown starts, since ShowState reads both through
    // ShowRefills.
    controls.offers_video = User().CheckRecoverEnergyVideo(false);
    SetText(Find<Text>(controls.recover, "Text_info"), std::to_string(PlayerInfo::GetRecoverEnergyGem()));
    Animations().NodeRotate(Find(controls.board, "Image_light"), 12);
    OnClick(controls.recover, [=, this] { Buy(id); });
    OnClick(controls.free, [=, this] { Watch(id); });
    OnPress(controls.sharing, [=, this] { Share(id); });
    OnPress(controls.close, [=, this] { Decline(id); });
    // This button shows only when there is nothing to refill, so it closes the panel without
    // reporting a choice, unlike Decline.
    OnClick(controls.sure, [=, this] { HidePopup({}, id); });
    Countdown(
        controls.note, [=, this] { return ShowState(id); }, id);
    PopIn({controls.recover, controls.free}, controls.close);
    return true;
}

void EnergyMenuView::RefreshEnergyMessage() { SetShown(message_, Messages().HasMsg()); }

// Switches between two faces of the panel: the ways to refill, or just the button that confirms.
// With `shown` true and no video on offer, `recover` appears by itself at "Node_alone"; with a
// video it moves to "Node_beside" to make room for `free`.
void EnergyMenuView::ShowRefills(Id id, bool shown) {
    const Controls& controls = panels_[id];
    SetShown(controls.sure, !shown);
    SetShown(controls.recover, shown);
    SetShown(controls.free, shown && controls.offers_video);
    SetShown(controls.sharing, shown && controls.share.IsOffered());
    PlaceAt(controls.recover, controls.offers_video ? "Node_beside" : "Node_alone");
}

float EnergyMenuView::ShowState(Id id) { return id == kEnergy ? ShowEnergy() : ShowActivityEnergy(); }

// The end of the party comes before all else, because it closes the panel, whatever the energy.
// Full energy ends the countdown too, as nothing more will change by waiting.
float EnergyMenuView::ShowActivityEnergy() {
    if (IsPartyOver()) {
        HidePopup({}, kActivity);
        return kCountdownOver;
    }
    const bool is_full = Player().IsFullActivityEnergy();
    ShowRefills(kActivity, !is_full);
    SetShown(panels_[kActivity].note, is_full);  // while energy is missing, the HUD shows the time left
    SetText(panels_[kActivity].note, kFull);
    if (is_full) return kCountdownOver;
    const ActivityInfo* party = PartyThatNeedsEnergy();
    const float next = PlayerInfo::GetActivityEnergyTimeUpdateDelta();
    // Wakes at whichever comes first. If the next energy is due in 300 seconds but the party ends
    // in 120, this returns 120, and the next call finds the party over and closes the panel. An
    // extra chance has no such limit.
    return party ? std::min(next, static_cast<float>(party->life_left_secs())) : next;
}

// Tells three states apart: unlimited, short and full. Unlimited wins over the amount, so a player
// with unlimited time and little energy sees the time that remains and no refill buttons. Only the
// full state stops the countdown; the other two texts hold a running time.
float EnergyMenuView::ShowEnergy() {
    constexpr EStringId kNextIn = 30654, kUnlimitedFor = 30655;
    const PlayerInfo& player = Player();
    Text* note = panels_[kEnergy].note;
    Node* board = panels_[kEnergy].board;
    const bool is_unlimited = player.IsEnergyNoLimit(), is_short = !is_unlimited && !player.IsFullEnergy();
    SetShown(Find(board, "Image_energy1"), !is_unlimited);
    SetShown(Find(board, "Image_energy2"), is_unlimited);
    SetText(Find<Text>(board, "Image_energy1/Text_enger"), std::to_string(player.energy()));
    ShowRefills(kEnergy, is_short);
    if (is_unlimited) {
        SetText(note, Texts().sign_str(kUnlimitedFor, player.GetNolimitEnergyTimeStrByNum()));
    } else if (is_short) {
        SetText(note, Texts().sign_str(kNextIn, player.GetRecorverEnergyTimeStrByNum()));
    } else {
        SetText(note, kFull);
        return kCountdownOver;
    }
    return player.GetEnergyTimeUpdateDelta();
}

// Guards against a second tap while a video or a purchase is under way. `buy_` belongs to the
// ordinary panel but is switched for both ids; a button that isn't bound is skipped. The share
// button isn't among them: Share handles it alone.
void EnergyMenuView::SetBusy(Id id, bool busy) {
    const Controls& controls = panels_[id];
    for (Widget* button :
         std::initializer_list<Widget*>{controls.recover, controls.free, controls.close, controls.sure, buy_})
        if (button) button->SetEnabled(!busy);
}

// The common end of each successful refill except a share.
Callback EnergyMenuView::WhenRefilled(Id id) {
    return WhileOpen(
        [this, id] {
            // This has to precede HidePopup, so that closing leads to `refilled` rather than to
            // the `closed` callback given at the opening.
            LeadTo(panels_[id].refilled, id);
            HidePopup({}, id);
        },
        id);
}

// The second callback is empty, so a purchase that fails leaves the panel as it is and the player
// can choose again. The reports below are sent on the tap, whatever its outcome.
void EnergyMenuView::Buy(Id id) {
    constexpr int kEnergyVideo = 4, kActivityEnergyVideo = 17;
    if (id == kEnergy)
        Economy().GetEnergyForBuy(WhenRefilled(id), {});
    else
        Economy().GetActivityEnergyForBuy(WhenRefilled(id), {});
    // Choosing gems while a video could be watched is reported separately, with a number for each
    // panel.
    if (User().CheckRecoverEnergyVideo(false))
        ReportVideoPassedOver(id == kEnergy ? kEnergyVideo : kActivityEnergyVideo);
    ReportChoice(kBought);
}

void EnergyMenuView::Watch(Id id) {
    const auto failed = [this, id] {
        // After a failure the video is withdrawn until the next opening, and `recover` moves to
        // the free place.
        Controls& controls = panels_[id];
        SetBusy(id, false);
        controls.offers_video = false;
        // Keeps the face that shows now, because the energy may have filled up by itself during
        // the video; passing true would bring back a refill that isn't needed.
        ShowRefills(id, IsShown(controls.recover));
        PopIn({controls.recover});
    };
    // The lock must come before the request: if the failure came back at once, a later lock would
    // undo its SetBusy(false) and leave the buttons dead.
    SetBusy(id, true);
    Economy().GetEnergyForFree(WhenRefilled(id), WhileOpen(failed, id), id == kActivity);
    ReportChoice(kWatched);
}

void EnergyMenuView::Share(Id id) {
    Controls& controls = panels_[id];
    const auto show = [this, id] { ShowState(id); };
    // Disabled before Start, which can report a failure before it returns; the failure callback
    // then enables the button again for another try.
    controls.sharing->SetEnabled(false);
    // Only the redraw is tied to the open panel. RecoverOne stays outside WhileOpen, so a share
    // answered after the panel has closed still pays its energy.
    controls.share.Start([id, show = WhileOpen(show, id)] { RecoverOne(id == kActivity), show(); },
                         WhileOpen([this, id] { panels_[id].sharing->SetEnabled(true); }, id));
}

void EnergyMenuView::Decline(Id id) {
    // A gift that was on show and not bought is reported here, before the panel goes.
    if (id == kEnergy && IsShown(gift_)) SendTriggerFeature(true, 0, kEnergyGift, EGiftType_Energy);
    ReportChoice(kClosed);
    panels_[id].share.ReportIfFailed();
    HidePopup({}, id);
}

// Both panels report under the same feature id, with the chapter, number and grade of the player's
// last level beside the choice.
void EnergyMenuView::ReportChoice(Choice choice) {
    const LevelList& levels = *PlayerLists::GetLevelList();
    Growth().Report(FeatureId::kEnergyMenu, {{ParamId::kChapter, levels.last_chapter_id},
                                             {ParamId::kLevel, levels.last_level_id},
                                             {ParamId::kGrade, levels.GetLastLevelGrade2FeatureParamIndex()},
                                             {ParamId::kEnergyMenuAction, choice}});
}

// --- The offer

void EnergyMenuView::RefreshGift() {
    // A missing gift or purchase makes the offer fall away before the other conditions are asked.
    const PurchaseInfo* purchase = Gift() ? Gift()->GetGiftPurchase() : nullptr;
    const bool is_offered = purchase && GiftList::CanTriggerEnergyGift() &&
                            RuntimeManagers::SharedMenuPopManager()->CanShowGiftEnergy();
    SetShown(gift_, is_offered);
    // This runs without an offer as well, to bring the board back from the place beside the gift
    // that an earlier opening may have given it.
    PlaceAt(panels_[kEnergy].board, is_offered ? "Node_beside" : "Node_alone");
    if (!is_offered) return;

    // From here on the gift is visible, so it counts as triggered and the pop is reported.
    TriggerFeatureGiftPop(true, 0, kEnergyGift, EGiftType_Energy);
    GiftList::TriggerEnergyGift();
    Animations().NodeRotate(Find(gift_, "Image_icon_bg/Image_light"), 5);
    SetText(Find<Text>(gift_, "Image_discount/Text_discount"), purchase->GetPruchaseDiscountStr());
    Text* price = Find<Text>(buy_, "Text_pay");
    SetText(price, purchase->GetPruchasePriceStr());
    RefreshBtnCNMoneySymbol(buy_, price);
    // Without a reward or its first prop the text for the energy time stays as it was.
    if (const RewardInfo* reward = purchase->GetRewardInfo())
        if (const FunctionPropInfo* energy = reward->GetRewardProp(0, false))
            SetText(Find<Text>(gift_, "Image_icon_bg/Text_num"), energy->GetEnergyTimeStr(1));
    // Wired only when an offer exists, which is why BuyGift can use Gift() without a null check.
    OnClick(buy_, [this] { BuyGift(); });
}

// A purchase goes through three callbacks: `lock` disables the buttons, then either `shown` or
// `failed` settles the result.
void EnergyMenuView::BuyGift() {
    constexpr float kUntilItCloses = 1.5f;
    const PurchaseInfo* purchase = Gift()->GetGiftPurchase();
    const auto shown = [this] {
        SetTriggerFeature(kGiftBought);
        SendTriggerFeature(true, 0, kEnergyGift, EGiftType_Energy);
        // The buttons stay disabled while the player sees the new energy for 1.5 seconds; then
        // WhenRefilled closes the panel as after any other refill.
        SetBusy(kEnergy, true);
        ShowState(kEnergy);
        DelayTimeFunc(kUntilItCloses, WhenRefilled(kEnergy));
    };
    // The offer stays in place and the buttons work again, so the player can retry.
    const auto failed = [this] {
        SetTriggerFeature(kGiftFailed);
        SetBusy(kEnergy, false);
    };
    StorePurchase::Start({.purchase = purchase,
                          .offer = Gift(),
                          .from = gift_,
                          .lock = [this] { SetBusy(kEnergy, true); },
                          .shown = WhileOpen(shown, kEnergy),
                          .failed = WhileOpen(failed, kEnergy)});
}

// --- Doors

bool OpenEnergy(Callback refilled, Callback closed) {
    // Without a view this returns false and neither callback runs, just as for a refused opening.
    EnergyMenuView* view = Views().GetEnergyMenuView();
    return view && view->EnterEnergyRecover(std::move(refilled), std::move(closed));
}

bool OpenPartyEnergy(Callback refilled, Callback closed) {
    EnergyMenuView* view = Views().GetEnergyMenuView();
    return view && view->EnterActivityEnergyRecover(std::move(refilled), std::move(closed));
}
