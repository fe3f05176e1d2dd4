/*
 * Runs the small shop for gems: it fills the cards, starts purchases and decides what follows when
 * the shop closes. Filling a card yields its pay button, which Sell equips with callbacks that
 * lock the buttons, unlock them and refill the cards after a sale. The buttons gathered in Sell
 * are locked together, so one purchase runs at a time. The callback given on opening is kept in
 * on_close_ and taken out by whichever way of closing comes first. The functions at the end let
 * other code use the view without holding it.
 */
#include "Implementary/Screen/Menu/Shop/Counter/RecommendShopView.h"

#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/render/Particles.h"

REGISTER_VIEW(RecommendShopView)

namespace {

constexpr int kGemPacks[] = {1, 3, 4}, kBoosterPack = 9;
constexpr EViewId kEnergyMenu = 15;

// False: no offer is due.
bool OfferGiftInLevel(const Callback& closed) {
    ViewLogic* energy = Views().GetViewNow(kEnergyMenu);
    // An offer is due only on the play screen, and not while the energy menu is showing.
    if (!Runtime().IsGamePlayScreen() || (energy && energy->IsCurUIShow())) return false;
    const Callback go_on = Once([closed] {
        // The revive panel may lie below the offer, so it is brought up to date before the caller
        // goes on.
        if (GamePropMenu* revive = Views().GetExistGamePropMenu()) revive->RefreshShownPanel();
        Run(closed);
    });
    // The checks stop at the first one that answers true, so at most one offer takes the callback.
    // The order is therefore their priority.
    return Runtime().CheckNewUserGiftMenu(go_on) || Runtime().CheckPrivateGiftMenu(go_on) ||
           ActivityManager::CheckActivityGiftMenu(go_on);
}

}  // namespace

void RecommendShopView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_shop_new",
                     .panel = "Panel_bg",
                     .back_keys = {"Image_back"},
                     .closable = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .sound_out = 4});
    Bind(root, {{"Panel_shop/Image_bg", two_packs_}, {"Particle_new", burst_}});
    StopCompleteEffect();
}

bool RecommendShopView::EnterGameShop(Callback on_close) {
    if (!ShowPopup("EnterGameShop")) return false;
    // Stored only after ShowPopup agrees. A refused call leaves the callback of the visit that is
    // already running untouched.
    on_close_ = std::move(on_close);
    RefreshGameShopV2();
    SetLocked(false);
    auto* close = Find<Widget>(panel(), "Image_back");
    OnPress(close, [this] { CloseByPlayer(); });
    PopIn({}, close);
    return true;
}

void RecommendShopView::ExitGameShop(Callback gone) {
    // Emptying on_close_ before hiding means that a second call can't run the same callback again.
    // `gone` runs before the callback of the visit.
    HidePopup([gone, closed = std::exchange(on_close_, {})] { Run(gone), Run(closed); });
}

void RecommendShopView::CloseByPlayer() {
    HidePopup([closed = std::exchange(on_close_, {})] {
        // If an offer opens, it takes over `closed` and runs it later; otherwise it runs here.
        // Exactly one of the two gets it.
        if (!OfferGiftInLevel(closed)) Run(closed);
    });
    Report(kClosed);
}

void RecommendShopView::Report(Action action) {
    GrowthValues values = LastLevelAndEvents();
    values[ParamId::kRecommendShopAction] = action;
    values[ParamId::kLevelsFlow] = PlayerLists::GetLevelList()->levels_flow;
    // The level's row is sent only with the report of closing; purchases drop it.
    if (action != kClosed) values.erase(ParamId::kLevelRow);
    Growth().Report(FeatureId::kRecommendShop, values);
}

// --- The cards. On purpose they don't ask whether the wallet is full, unlike the shop's.

void RecommendShopView::RefreshGameShopV2() {
    RefreshMagicEventGems();
    SetShown(panel(), {"Text_ad_free_tips"}, MayPromiseNoAds());
    for (size_t i = 0; i < std::size(kGemPacks); ++i) {
        auto* card = Find<Widget>(panel(), "Panel_gem_template" + std::to_string(i));
        // While doubled gems are on offer, pack 3 may give twin 38, which is then the one shown
        // and sold. 0 keeps the plain pack.
        const int twin = DoubledTwin(kGemPacks[i]);
        const PurchaseInfo* purchase = ShopPurchase(twin ? twin : kGemPacks[i]);
        // A sale can change which twins are still on offer, so all cards are filled again, not
        // just the one that was bought. Each of the three gem cards reports kBoughtFirst.
        const auto shown = [this] {
            RefreshGameShopV2();
            Report(kBoughtFirst);
        };
        Sell(FillGemCard(card, purchase, twin ? GemCard::Doubled : GemCard::Plain),
             {.purchase = purchase,
              .offer = twin ? DoubleGemOffer() : nullptr,
              .from = Find(card, "Image_base/Image_icon"),
              .shown = shown});
    }
    auto* card = Find<Widget>(panel(), "Image_day_gift_template");
    const PurchaseInfo* pack = ShopPurchase(kBoosterPack);
    Sell(FillPackCard(card, pack, true),
         {.purchase = pack, .from = Find(card, "Image_bg"), .shown = [this] { RefreshGameShopV2(); }});
}

void RecommendShopView::RefreshGameShop(int gems) {
    const PurchaseList& book = Purchases();
    for (const Action action : {kBoughtFirst, kBoughtSecond}) {
        const PurchaseInfo* plain =
            action == kBoughtFirst ? book.GetAccuratePurchase(gems) : book.GetExpectantPurchase(gems);
        // Without a fitting pack `plain` is null, the twin is 0 and the purchase stays null.
        // FillGemCard then hides the card and returns null, which Sell ignores.
        const int twin = plain ? DoubledTwin(plain->static_purchase()->id()) : 0;
        const PurchaseInfo* purchase = twin ? ShopPurchase(twin) : plain;
        auto* card = Find<Widget>(two_packs_, action == kBoughtFirst ? "Image_gem1" : "Image_gem2");
        // Keeps `gems` and `action`, so that the same two packs are looked up again after a sale
        // and the report tells which of them was bought.
        const auto shown = [this, gems, action] {
            RefreshGameShop(gems);
            if (GamePropMenu* revive = Views().GetExistGamePropMenu()) revive->RefreshReviveTotalGem(gems);
            Report(action);
        };
        Sell(FillGemCard(card, purchase, twin ? GemCard::Doubled : GemCard::Plain),
             {.purchase = purchase,
              .offer = twin ? DoubleGemOffer() : nullptr,
              .from = Find(card, "Image_base/Image_icon"),
              .shown = shown});
    }
}

void RecommendShopView::Sell(Button* pay, StorePurchase sale) {
    if (!pay) return;
    // Cards are refilled after sales, so the same button comes here repeatedly. Removing it first
    // keeps one entry for it in the list.
    std::erase(pay_buttons_, pay);
    pay_buttons_.emplace_back(pay);
    sale.lock = [this] { SetLocked(true); };
    // The store may answer after this view is gone; WhileAlive keeps the callbacks from touching
    // it then.
    sale.failed = WhileAlive(this, [this] { SetLocked(false); });
    // The buttons are unlocked before the caller's own callback refills the cards. The old `shown`
    // is captured by value, since this line replaces it.
    sale.shown = WhileAlive(this, [this, shown = sale.shown] { SetLocked(false), Run(shown); });
    AddClickListener(pay, [sale] { StorePurchase::Start(sale); });
}

void RecommendShopView::SetLocked(bool locked) {
    // The references are weak because the layout owns the buttons; one that is gone is skipped.
    for (const Weak<Widget>& button : pay_buttons_)
        if (button) button->SetEnabled(!locked);
}

// --- The burst

void RecommendShopView::EnterUnlockComplete(Vec2 world, bool with_sound) {
    constexpr EAudioId kUnlockSound = 7;
    if (!burst_) return;
    burst_->Show();
    // A node's position is relative to its parent, so the point in the world is converted into the
    // parent's space first.
    burst_->SetPosition(burst_->Parent()->FromWorld(world));
    burst_->Restart();
    if (with_sound) Sounds().PlayEffect(kUnlockSound);
}

// Also called from InitView, so that the burst doesn't play as soon as the layout is loaded.
void RecommendShopView::StopCompleteEffect() {
    if (!burst_) return;
    burst_->StopEmission();
    burst_->Hide();
}

// --- Doors

bool OpenRecommendedShop(Callback closed) {
    RecommendShopView* shop = Views().GetRecommendShopView();
    return shop && shop->EnterGameShop(std::move(closed));
}

bool IsRecommendedShopShown() {
    RecommendShopView* shop = Views().GetExistRecommendShopView();
    return shop && shop->IsCurUIShow();
}

void ShowUnlockBurst(Vec2 world, bool with_sound) {
    // The burst needs only the view's layout, so nothing here opens the shop or asks whether it
    // shows.
    if (RecommendShopView* shop = Views().GetRecommendShopView())
        shop->EnterUnlockComplete(world, with_sound);
}
