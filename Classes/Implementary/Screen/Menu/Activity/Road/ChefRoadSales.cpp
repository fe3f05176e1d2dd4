// What the season pass sells: its paid tracks, badges in the shops of China, and the next grade for gems.
#include <algorithm>
#include <string>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Road/ChefRoadActivityMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace {

// The badge gift's first pack that isn't bought yet; null: none is left.
const PurchaseInfo* BadgePack(GiftInfo* gift) {
    return gift ? Purchases().GetPurchaseInfo(gift->GetNotPrucasedGiftID()) : nullptr;
}

}  // namespace

// --- The pass

GiftInfo* ChefRoadActivityMenuView::PassOf(int track) const {
    // Paid tracks count from 1 and the gifts from 0: track 1 is sold by gift_id(0), track 2 by
    // gift_id(1).
    return Gifts().gift(event()->static_activity()->gift_id(track - 1));
}

// Opens the pass as a page of its own, reported as not asked for by the player; OpenPass shows the
// same panel over the track.
bool ChefRoadActivityMenuView::EnterPass(const ActivityCall& call) {
    if (!OpenPanel("EnterPurchGift", call, kPass)) return false;
    FillPass();
    ReportPassOffer(false);
    return true;
}

// Opens over the track, which stays open.
void ChefRoadActivityMenuView::OpenPass() {
    if (!ShowPopup("EnterPurchGift", {}, kPass)) return;
    // Goes through OnClose rather than hiding the popup directly, so that closing the offer is
    // reported and a running purchase holds it back.
    OnPress(Find<Widget>(panel(kPass), "Image_close"), [this] { OnClose(kPass); });
    FillPass();
    ReportPassOffer(true);
}

// Serves both the page and the popup. It sells the first paid track only, even on a road that has
// two. Without a purchase the price is left as it is, and Buy does nothing.
void ChefRoadActivityMenuView::FillPass() {
    constexpr int kFirstPass = 1;
    Node* board = panel(kPass);
    GiftInfo* gift = PassOf(kFirstPass);
    const PurchaseInfo* purchase = gift ? gift->GetGiftPurchase() : nullptr;
    SetText(Find<Text>(board, "Image_title/Text_title"), event()->GetActivityName());
    if (purchase) FillPrice(Find<Button>(board, "Button_buy"), *purchase);
    OnClick(Find<Button>(board, "Button_buy"), [this] { Buy(kFirstPass, kPass); });
    OnPress(Find<Widget>(board, "Image_help"), [this] { ShowPassRewards(); });
}

void ChefRoadActivityMenuView::ReportPassOffer(bool by_player) {
    TriggerFeatureGiftPop(by_player, event()->GetActivityID(), event()->static_activity()->gift_id(0),
                          EGiftType_Event);
}

// Opens a list over the page, with the rewards that the pass would open now.
void ChefRoadActivityMenuView::ShowPassRewards() {
    if (is_busy_ || !ShowPopup("EnterFinalRewards", {}, kFinal, false)) return;
    FillFinal(true);
    Node* board = panel(kFinal);
    SetText(Find<Text>(board, "Image_title/Text_title"), event()->GetActivityName());
    const auto back = [this] { HidePopup({}, kFinal); };
    // Has to come after FillFinal, which binds this button to turn to the pass page. Here that
    // page already lies below the list, so the button only goes back.
    OnClick(Find<Button>(board, "Button_start"), back);
    OnPress(Find<Widget>(board, "Image_close"), back);
}

// Sells a paid track from the page that from names. The callbacks differ in what they need: book
// is not tied to the page, so it holds the event itself and nothing of the view, while shown and
// failed run only with the page still open.
void ChefRoadActivityMenuView::Buy(int track, Id from) {
    constexpr EStringId kOver = 100070;
    GiftInfo* gift = PassOf(track);
    const PurchaseInfo* purchase = gift ? gift->GetGiftPurchase() : nullptr;
    if (!purchase) return;
    // A payment begun now might not be done before the event ends.
    if (event()->IsRunningNearlyTimeOut()) return MsgBoxView::ShowTextMsgBox(kOver);
    // The write that books the purchase also opens the track's rewards up to the current grade. They keep the
    // event alive.
    const auto book = [pass = Ref(event())] {
        ChefRoadList& road = ChefRoad();
        road.RefreshChefRoadInfoVipState(pass.get());
        road.RefreshChefRoadInfo(pass.get());
    };
    const auto shown = [=, this, offer = gift->id()] {
        SetTriggerFeature(kGiftBought);
        SendTriggerFeature(call().reason != ActivityReason::Offer, event()->GetActivityID(), offer,
                           EGiftType_Event);
        event()->HandleFeatureChefRoadActivtyGoldCoupon(track - 1);
        is_busy_ = false;
        // There are three cases: the pass as a page turns to the track, the pass over the track is
        // hidden, and a purchase made on the track changes no page. The last two go on to Settle.
        if (from == kPass && !IsPopupShown(kTrack)) return GoToTrack(kPass);
        if (from == kPass) HidePopup({}, kPass);
        Settle();
    };
    const auto failed = [this] {
        SetTriggerFeature(kGiftFailed);
        is_busy_ = false;
    };
    // lock sets is_busy_, which holds back taps, closing and the end of the time until shown or
    // failed clears it.
    StorePurchase::Start({.purchase = purchase,
                          .offer = gift,
                          .from = panel(from),
                          .lock = [this] { is_busy_ = true; },
                          .paid = book,
                          .shown = WhileOpen(shown, from),
                          .failed = WhileOpen(failed, from)});
}

// --- The next grade

int ChefRoadActivityMenuView::UpgradePrice(int grade) const {
    // The price of leaving a grade stands at grade - 1: going from 1 to 2 costs the first entry. A
    // grade without an entry costs 0, which Upgrade takes as not for sale.
    IntList prices;
    Constants().constant_value_vector(ConstantId::kChefRoadGradePrices, prices);
    return EntryOr0(prices, grade - 1);
}

void ChefRoadActivityMenuView::EnterUpgrade() {
    constexpr EStringId kAskMoveOn = 100079;
    const int grade = ChefRoad().last_grade();
    if (is_busy_ || !ShowPopup("EnterUpgrade", {}, kUpgrade)) return;
    Node* board = panel(kUpgrade);
    SetText(Find<Text>(board, "Text_words"), Texts().sign_str(kAskMoveOn, std::to_string(grade + 1)));
    SetText(Find<Text>(board, "Button_yes/Text_num"), std::to_string(UpgradePrice(grade)));
    const auto leave = [this] { HidePopup({}, kUpgrade); };
    OnPress(Find<Widget>(board, "Image_close"), leave);
    OnClick(Find<Button>(board, "Button_no"), leave);
    OnClick(Find<Button>(board, "Button_yes"), [this] { Upgrade(); });
    event()->HandleFeatureActivtyChefRoadGemUpGradePop(grade);
}

// Buys the next grade by adding the badges it still lacks. Grade and price are read again, not
// taken from the popup. The gems are checked before anything changes, because the badges are added
// first.
void ChefRoadActivityMenuView::Upgrade() {
    constexpr int kSource = 30;
    const int grade = ChefRoad().last_grade(), price = UpgradePrice(grade);
    HidePopup({}, kUpgrade);
    if (price <= 0) return;
    if (Wallet().gem() < price) return MsgBoxView::ShowTextMsgBox(EconomyScreens::kTooFewGems);
    {
        // Joins the badges and the gems in one write, which ends with this block; the counters and
        // the climb come after it.
        const Settings::Batch together;
        // The objective is a total: with 50 needed and 38 in hand, 12 are added. The price is the
        // same however many are missing.
        const int missing = event()->static_activity()->objective(grade - 1) - event()->progress();
        // If the badges can't be added, no gems are taken.
        if (!event()->AddProgress(ActivitySubType::kBadges, missing, false)) return;
        Wallet().EconomyForceConsume({.gems = price}, false);
        EconomyList::CollectGemConsumeFeature(kSource, price);
    }
    Economy().RefreshUIEconomy();
    event()->HandleFeatureActivtyChefRoadGemUpGradeSuccess(grade + 1);
    Climb(0);
}

// --- Badges

void ChefRoadActivityMenuView::EnterBadges() {
    GiftInfo* gift = ChefRoadList::GetBadgeGift(event());
    const PurchaseInfo* purchase = BadgePack(gift);
    // Without a badge gift or a pack left, purchase is null and this returns, so gift is not null
    // below. ShowPopup stands last, so that no popup opens with nothing to sell.
    if (!purchase || is_busy_ || !ShowPopup("EnterInfoRoadGift", {}, kBadges)) return;
    Node* board = panel(kBadges);
    ShowRewardCells(Find(board, "Panel_reward"), Goods(purchase->GetRewardInfo()));
    FillPrice(Find<Button>(board, "Button_buy"), *purchase);
    FillDiscount(board, *purchase);
    TriggerFeatureGiftPop(true, 0, gift->id(), EGiftType_Event);
    OnPress(Find<Widget>(board, "Image_close"), [this, offer = gift->id()] {
        SendTriggerFeature(false, 0, offer, EGiftType_Event);
        HidePopup({}, kBadges);
    });
    OnClick(Find<Button>(board, "Button_buy"), [this] { BuyBadges(); });
}

// Looks the gift and its pack up again, so it sells the first pack not yet bought at the time of
// the click. Unlike Buy it passes no paid step, and it locks by disabling the button instead of
// setting is_busy_.
void ChefRoadActivityMenuView::BuyBadges() {
    GiftInfo* gift = ChefRoadList::GetBadgeGift(event());
    const PurchaseInfo* purchase = BadgePack(gift);
    if (!purchase) return;
    const auto shown = [this] {
        SetTriggerFeature(kGiftBought);
        SetShown(panel(kTrack), {"Image_gift"}, false);
        HidePopup({}, kBadges);
        // The new badges may be enough for further grades, so the track is brought up to date once
        // the popup is hidden.
        Climb(0);
    };
    StorePurchase::Start({.purchase = purchase,
                          .offer = gift,
                          .from = panel(kBadges),
                          .lock = [this] { Find<Widget>(panel(kBadges), "Button_buy")->SetEnabled(false); },
                          .shown = WhileOpen(shown, kBadges),
                          .failed = WhileOpen(
                              [this] {
                                  SetTriggerFeature(kGiftFailed);
                                  Find<Widget>(panel(kBadges), "Button_buy")->SetEnabled(true);
                              },
                              kBadges)});
}
