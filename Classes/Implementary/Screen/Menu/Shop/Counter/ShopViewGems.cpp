// The shop's page of what is sold for real money.
#include <algorithm>
#include <utility>

#include "Core/Names/StrategyIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/WardrobePrice.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsNumber.h"

namespace {

// Builds the page of real-money goods and wires its cards to the store. RefreshGemShop picks the
// ids to sell, sorts them into groups by card template and hands these to a staged fill, which
// calls the matching refresh method for each card. The methods for goods sold here end in Sell,
// which wraps the card's own callbacks with the shop's locking and bookkeeping and starts the
// purchase on a tap. Cards carry an id as tag, so later callbacks can find them through
// GetGemItem. When the fill is done, ScrollToWantedItem brings the goods the player came for into
// view.
constexpr int kNoAdsPack = 19, kDayGift = 58;
const std::vector<int> kChosenPacks{7, 9}, kChosenGems{2, 3, 4, 6}, kBadges{69, 70}, kCoupons{104, 105};

// Keeps the order of the list and skips null entries, so the result can be shorter than the list.
std::vector<int> IdsOf(const PurchaseList::Items& purchases) {
    std::vector<int> ids;
    for (const PurchaseInfo* purchase : purchases)
        if (purchase) ids.push_back(purchase->static_purchase()->id());
    return ids;
}

// Items of one template. Small cards stand in two rows.
struct Group {
    // Name of the template, looked up under shelves_; if it is missing, the group gets no cards.
    const char* cell;
    // Passed on as `least`, `columns` and `per_step` of the group's grid alike.
    int rows;
    // Purchase ids, except that the group of specials also holds kChestItem and kFreeGemItem,
    // which are tags and not purchases.
    std::vector<int> items;
    std::function<void(Widget* card, int item)> fill;
};

}  // namespace

// Returns null before the list exists, and also while the staged fill has not yet reached the
// card, since a card gets its tag when it is filled. Callers have to check for null.
Widget* ShopView::GetGemItem(int tag) const {
    return gems_ ? dynamic_cast<Widget*>(gems_->ChildByTag(tag)) : nullptr;
}

// Rebuilds the whole page. The lists of ids start as the short choice and are replaced if
// shows_all_gems_ is set, so that flag has to be set before the page is turned.
void ShopView::RefreshGemShop() {
    PurchaseList& book = Purchases();
    const bool is_china = Channel().IsChinaChannel(), is_pc = Channel().IsWin32GooglePlayChannel();
    if (!is_china && !is_pc) book.CheckPurchaseInfo();
    ShowList(gems_);
    // Reset before the fill, because RefreshChestItem sets it again if the chest gets a card this
    // time.
    is_chest_placed_ = false;

    std::vector<int> specials, day_gift, packs = kChosenPacks, gems = kChosenGems, badges, coupons;
    // In the short choice the day gift takes the place of the second pack: {7, 9} is cut to {7}.
    // If all packs are shown, the cut has no effect, since the list is replaced below, but the day
    // gift stays.
    if (is_china && Strategies().CanHandleStrategyTag(StrategyId::kDayGift, true, false)) {
        day_gift = {kDayGift};
        packs.resize(1);
    }
    if (shows_all_gems_) {
        if (Chests().gold_chest()->is_got()) specials.push_back(kChestItem);
        if (User().CheckFreeGemVideo(false)) specials.push_back(kFreeGemItem);
        if (!User().isNoInterstitialAds() && !is_pc) specials.push_back(kNoAdsPack);
        PurchaseList::Items all_packs, all_gems;
        book.GetShopGiftsPurchase(all_packs);
        book.GetShopGemsPurchase(all_gems);
        // Replaces the choice instead of adding to it, so packs 7 and 9 don't appear twice.
        packs = IdsOf(all_packs);
        gems = IdsOf(all_gems);
        if (Runtime().CanShowChefRoadBadge()) badges = kBadges;
        if (User().IsPassTutor(TutorId::kDressUp) && HasUseForCoupons()) coupons = kCoupons;
    }
    // Whatever is neither the chest nor the free gems is treated as the no-ads pack. A new special
    // item needs its own branch here.
    const auto special = [this](Widget* card, int item) {
        if (item == kChestItem) return RefreshChestItem(card);
        item == kFreeGemItem ? RefreshFreeGemItem(card) : RefreshNoAdItem(card);
    };
    const std::vector<Group> groups{
        {"Panel_gem_function_template", 2, specials, special},
        {"Image_day_gift_template", 1, day_gift, [this](Widget* card, int) { RefreshDayGiftItem(card); }},
        {"Image_gift_template", 1, packs, [this](Widget* card, int id) { RefreshGiftItem(card, id); }},
        {"Panel_gem_template", 2, gems,
         [this](Widget* card, int id) {
             // In the short choice the last gem card, id 6, is the one that leads to the full
             // page. On the full page the same id is an ordinary card.
             RefreshGemItem(card, id, !shows_all_gems_ && id == kChosenGems.back());
         }},
        {"Panel_prop_template_2", 2, badges, [this](Widget* card, int id) { RefreshBadgeItem(card, id); }},
        {"Panel_costumeCoupon_template", 2, coupons,
         [this](Widget* card, int id) { RefreshCostumeCouponItem(card, id); }}};

    std::vector<CellGrid> grids;
    // Each group gets a grid, even an empty one or one without a template (its count is then 0).
    // The fill below uses the grid's number as an index into `groups`, so skipping a grid would
    // pair the later cards with the wrong group.
    for (const Group& group : groups) {
        auto* cell = Find<Widget>(shelves_, group.cell);
        grids.push_back({.cell = cell,
                         .count = cell ? static_cast<int>(group.items.size()) : 0,
                         .least = group.rows,
                         .columns = group.rows,
                         .margin = 14,
                         .spacing = {12, 12},
                         .per_step = group.rows});
    }
    GroupFill fill;
    fill.interval = 0.08f;
    fill.gap = 2;
    // Holds a copy of the groups, since the local vector is gone once this method returns and
    // cards are filled in steps.
    fill.fill = [groups](int number, int index, Widget* card) {
        const Group& group = groups[static_cast<size_t>(number)];
        group.fill(card, group.items[static_cast<size_t>(index)]);
        // A refresh method hides its card if there is nothing to sell; such a card gets no
        // entrance.
        if (card->Visible()) Animations().UIMenuEaseIn(nullptr, card);
    };
    fill.done = [this] {
        is_filled_ = true;
        ScrollToWantedItem();
    };
    InitScrollGroupItemsForSubstep(gems_, grids, fill);
}

// Runs once the cards are there, as it finds them by tag. On the short choice it returns before
// touching visit_.group, so the wish is kept until the full page is built.
void ShopView::ScrollToWantedItem() {
    if (!shows_all_gems_) return;
    // Takes the wish out of the visit, so a later rebuild of the page doesn't scroll to that group
    // again.
    const ShopGroup group = std::exchange(visit_.group, ShopGroup::None);
    std::vector<int> wanted;
    // Any group other than None and Badges leads to the coupons.
    if (group != ShopGroup::None) wanted = group == ShopGroup::Badges ? kBadges : kCoupons;
    // The doubled purchases go behind those of the group, so the group's cards win if both are
    // wanted.
    if (const GiftInfo* offer = DoubleGemOffer(); offer && page_ == ShopPage::DoubleGems)
        std::ranges::copy(offer->static_gift()->purchase_ids(), std::back_inserter(wanted));
    // Takes the first id that has a card: if 69 has none, 70 is tried, and if no id has one, the
    // list stays where it is.
    for (const int purchase : wanted)
        if (Widget* card = GetGemItem(purchase)) return ScrollToItem(gems_, card, true);
}

// Runs the card's own `shown` last, since that of the badges leaves the shop.
void ShopView::Sell(Button* pay, Sale sale) {
    constexpr EStringId kWalletFull = 14;
    // The methods that fill a card give null if there is nothing to sell, so their result can be
    // passed on unchecked.
    if (!pay) return;
    // A card can be refilled with the same button; removing the old entry first keeps the button
    // in the list once.
    std::erase(pay_buttons_, pay);
    pay_buttons_.emplace_back(pay);
    // Copied before the fields of sale.store are replaced, since the wrappers below still have to
    // run the card's own callbacks.
    const StorePurchase own = sale.store;
    sale.store.lock = [this] { SetLocked(true); };
    const Callback note = WhileAlive(this, [this, counts = sale.counts] {
        // A purchase that is paid after the shop has closed doesn't count for the visit.
        bought_in_visit_ |= counts && is_open_;
        // While the goods fly, the HUD shows its own gem counter.
        if (is_open_ && Views().ExistFrameMenuView()) HideAll(panel(), {"Image_gem"});
    });
    // Only `note` is tied to the view. The card's own `paid` runs regardless, so the day gift's
    // strategy is still handled if the view is gone.
    sale.store.paid = [own, note] { Run(own.paid), note(); };
    sale.store.shown = WhileAlive(this, [this, own] {
        SetLocked(false);
        // Any purchase ends the ads, so the pack that is sold to end them disappears.
        if (Widget* pack = GetGemItem(kNoAdsPack); pack && User().isNoInterstitialAds()) pack->Hide();
        Run(own.shown);
    });
    // Unlocks the shop just as `shown` does, so either end of a purchase gives the buttons back.
    // It replaces the store's `failed`, which no card here sets.
    sale.store.failed = WhileAlive(this, [this, notes = sale.notes_failure] {
        if (notes) result_ = kFailed;
        SetLocked(false);
    });
    AddClickListener(pay, [sale] {
        // Checked at the tap, not when the card is filled, since the wallet can change in between.
        // Nothing is locked yet, so there is nothing to undo.
        if (sale.needs_room_for_gems && Wallet().IsUserGemFull()) return EconomyScreens::Tip(kWalletFull);
        StorePurchase::Start(sale.store);
    });
}

// --- The cards

void ShopView::RefreshGemItem(Widget* card, int plain, bool is_more) {
    // DoubledTwin gives 0 if there is no doubled offer: plain 3 then sells purchase 3 itself,
    // otherwise it sells the twin, and the card is found under the twin's id.
    const int twin = DoubledTwin(plain), id = twin ? twin : plain;
    const bool is_doubled = twin != 0;
    const PurchaseInfo* purchase = ShopPurchase(id);
    Button* pay = FillGemCard(card, purchase,
                              is_more      ? GemCard::More
                              : is_doubled ? GemCard::Doubled
                                           : GemCard::Plain);
    AddTouchListener(Find<Widget>(card, "Image_bg_more/Image_more"), [this] {
        // Has to come before TurnTo, because RefreshGemShop reads the flag to decide between the
        // choice and the full list.
        shows_all_gems_ = true;
        TurnTo(ShopPage::Gems);
    });

    StorePurchase store{.purchase = purchase, .from = Find(card, "Image_base/Image_icon")};
    if (is_doubled) {
        store.offer = DoubleGemOffer();
        store.paid = WhileAlive(this, [this] { result_ = kBoughtDoubled; });
        // Finds the card by the id it was sold under, but refills it from the plain id, so
        // DoubledTwin is asked anew whether the doubled offer still stands.
        store.shown = [this, id, plain] {
            if (Widget* shown = GetGemItem(id)) RefreshGemItem(shown, plain, false);
        };
    }
    Sell(pay, {.store = store, .notes_failure = true, .needs_room_for_gems = true});
}

// Unlike gem cards, packs are sold even if the gem wallet is full, and a failure leaves result_
// alone.
void ShopView::RefreshGiftItem(Widget* card, int id) {
    const PurchaseInfo* purchase = ShopPurchase(id);
    Sell(FillPackCard(card, purchase, false),
         {.store = {.purchase = purchase, .from = Find(card, "Image_bg")}});
}

void ShopView::RefreshDayGiftItem(Widget* card) {
    const PurchaseInfo* purchase = ShopPurchase(kDayGift);
    // `paid` reports the gift to its strategy before `shown` refreshes the page; RefreshGemShop
    // asks that strategy whether the card still belongs there.
    Sell(FillPackCard(card, purchase, true),
         {.store = {.purchase = purchase,
                    .from = Find(card, "Image_bg"),
                    .paid = [] { Strategies().HandleStrategyTag(StrategyId::kDayGift, {}); },
                    .shown = [this] { RefreshShop(page_); }}});
}

namespace {

// Fills a card with coupons or badges. Badges that the chef road has no room for are paid in coins.
Button* FillCountCard(Widget* card, const PurchaseInfo* purchase) {
    // Everything after the HasItems check uses `purchase` without testing it, so it relies on
    // Goods being empty when built from null.
    const Goods goods(purchase ? purchase->GetRewardInfo() : nullptr);
    card->SetVisible(goods.HasItems());
    if (!goods.HasItems()) return nullptr;
    card->SetTag(purchase->static_purchase()->id());
    // Badges come as props, and the first prop's count is shown. Without props the card shows the
    // number of coupons.
    ViewTexts::SetText(Find<Text>(card, "Image_base/Text_num"),
                       std::to_string(goods.props.empty() ? goods.coupons : goods.props.front().second));
    Node* coins = Find(card, "Image_base/Image_coins");
    SetShown(coins, goods.TotalCoins() > 0);
    ViewTexts::SetText(Find<Text>(coins, "Text_coins"),
                       Utils::toStringFromIntForDigits(goods.TotalCoins(), 3));
    return FillPayButton(card, *purchase);
}

// Fits as the HandOver of Leave: it takes over the opener's callback. If there is no road or its
// menu doesn't open, the callback runs at once, so the opener isn't left waiting.
void OpenChefRoad(const Callback& on_close) {
    ActivityInfo* road = Events().GetProgressChefRoadActivity();
    if (!road ||
        !ActivityMenus::Open({.reason = ActivityReason::Info, .activity = road, .then = {.next = on_close}}))
        Run(on_close);
}

}  // namespace

void ShopView::RefreshBadgeItem(Widget* card, int id) {
    const PurchaseInfo* purchase = ShopPurchase(id);
    // Buying badges doesn't set bought_in_visit_, and once they are shown the shop closes, though
    // not as closed by the player, and hands over to the chef road.
    Sell(FillCountCard(card, purchase), {.store = {.purchase = purchase,
                                                   .from = Find(card, "Image_base/Image_icon"),
                                                   .shown = [this] { Leave(false, OpenChefRoad); }},
                                         .counts = false,
                                         .notes_failure = true});
    // Sells no badges after the chef road: they would be paid out in coins.
    RunCountdown(Find(card, "Image_base/Text_num"), [card] {
        constexpr float kLookAgainSecs = 1;
        // The returned number is the wait until the next check, so the card disappears about a
        // second after the road stops taking badges, even if the page isn't rebuilt.
        if (Runtime().CanShowChefRoadBadge()) return kLookAgainSecs;
        card->Hide();
        return kCountdownOver;
    });
}

void ShopView::RefreshCostumeCouponItem(Widget* card, int id) {
    const PurchaseInfo* purchase = ShopPurchase(id);
    Sell(FillCountCard(card, purchase), {.store = {.purchase = purchase,
                                                   .from = Find(card, "Image_base/Image_icon"),
                                                   .shown = RefreshWardrobeMoney},
                                         .notes_failure = true});
}

void ShopView::RefreshNoAdItem(Widget* card) {
    constexpr int kChinesePicture = 24001;
    constexpr EStringId kNoAdsAndGems = 13004;
    const PurchaseInfo* purchase = ShopPurchase(kNoAdsPack);
    const ShopItemInfo* goods = purchase ? purchase->GetShopItemInfo() : nullptr;
    // Without goods the card is hidden and stays untagged, so Sell's search for kNoAdsPack doesn't
    // find it.
    card->SetVisible(goods != nullptr);
    if (!goods) return;
    card->SetTag(kNoAdsPack);
    auto* icon = Find<ImageView>(card, "Image_base/Image_icon");
    RefreshImageRes(icon, goods->GetIconStaticRes());
    // Must follow the general icon, which it overrides for Chinese.
    if (User().GetCurLangue() == Language::ELangueType_Chinese) RefreshImageResId(icon, kChinesePicture);
    ShowAll(card, {"Text_words"});
    SetText(Find<Text>(card, "Text_words"), Texts().sign_str(kNoAdsAndGems, purchase->GetProductGem()));
    // The refresh rebuilds the page, and RefreshGemShop leaves the pack out once the user has no
    // more interstitial ads.
    const auto thank = [this] {
        EconomyScreens::Say(TextId::kNoMoreAds);
        RefreshShop(page_);
    };
    Sell(FillPayButton(card, *purchase), {.store = {.purchase = purchase, .from = icon, .shown = thank}});
}
