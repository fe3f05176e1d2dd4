// The mystic shop's goods, and exchanging tokens for them.
#include <utility>

#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/MsgText.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"

namespace {

// The skin of this shop's message boxes. The question in Exchange sets the same three pictures one
// by one, since its box takes them as separate fields.
constexpr MsgSkin kNight{.background = 20145, .decoration = 20144, .close = 20146};

void Tell(const MsgText& text) { Say(text, {.skin = kNight}); }

// One overload for each kind of goods, so that the card templates can get an id from either.
int IdOf(const AmazonItemInfo& item) { return item.static_amazon_item()->id(); }
int IdOf(const CouponItemInfo& item) { return item.static_coupon_item()->id(); }

// Only Amazon's goods can be sold out.
template <class Item>
constexpr bool kHasStock = std::is_same_v<Item, AmazonItemInfo>;

}  // namespace

// Finds a card by the tag that RefreshCard gives it, the id of the item's static data. Returns
// null as long as there is no list or no card with that id.
Widget* MysticShopView::GetShopItem(int id) const {
    return cards_ ? dynamic_cast<Widget*>(cards_->ChildByTag(id)) : nullptr;
}

// Drops the old cards and builds new ones. A request to Amazon may still be under way for a
// dropped card, which is why the callbacks below hold their card weakly.
void MysticShopView::RefreshCards() {
    const MysticShopInfo& shop = MysticShopNow();
    if (!cards_) return;
    cards_->Clear();
    if (shop.IsAmazonSticShop()) ShowCards(shop.GetAmazonItemsInfos());
    if (shop.IsCouponSticShop()) ShowCards(shop.GetCouponItemsInfos());
}

template <class Item>
void MysticShopView::ShowCards(const std::vector<Item*>& items) {
    auto* cell = Find<Widget>(panel(), "Image_item_template");
    const int count = static_cast<int>(items.size());
    if (!cell) return;
    GridFill fill;
    // The fill has its own copy of the list, so it doesn't matter when it runs. The items
    // themselves are only pointed to and must outlive the cards.
    fill.fill = [this, items](int index, Widget* card) {
        RefreshCard(card, items[static_cast<size_t>(index)]);
    };
    InitScrollItemsForSubstep(cards_,
                              {.cell = cell,
                               .count = count,
                               .least = 6,
                               .columns = 3,
                               .margin = 12,
                               .spacing = {12, 10},
                               .per_step = count},
                              fill);
}

// Writes everything a card shows. It serves the first fill as well as each later change, after an
// exchange or news of the stock, and ends with RefreshShopInfo to keep the shop's own display in
// step.
template <class Item>
void MysticShopView::RefreshCard(Widget* card, Item* item) {
    auto* pay = Find<Button>(card, "Button_pay");
    card->SetTag(IdOf(*item));
    RefreshImageRes(Find<ImageView>(card, "Image_icon"), item->GetIconRes());
    SetText(Find<Text>(card, "Text_name"), item->GetName());
    SetText(Find<Text>(pay, "Text_pay"), item->GetCostStr());
    SetText(Find<Text>(card, "Text_own_num"), item->GetOwnStr());
    SetText(Find<Text>(card, "Text_total_num"), item->GetTotalStr());
    SetShown(card, {"Text_total_num", "Text_total_words"}, kHasStock<Item>);
    // Too few tokens don't disable the button, so that a press can tell the player what is
    // missing. An Amazon thing with no stock is disabled even if the player owns none of it yet.
    SetUsable(pay, !item->IsOwnNumFull() && (!kHasStock<Item> || item->HasStock()));
    AddClickListener(pay, [this, card, item] { Press(card, item); });
    RefreshShopInfo();
}

// Checks the stock, then the player's limit, then the tokens, and tells and reports just the first
// obstacle. If a thing is sold out and the tokens are short too, the outcome is kSoldOut.
template <class Item>
void MysticShopView::Press(Widget* card, Item* item) {
    // Set before the checks, so a refused press counts as well.
    was_item_pressed_ = true;
    const auto refuse = [this](EStringId why, Outcome outcome) { Tell(why), Report(outcome); };
    if (!item->HasStock()) {
        // The stock known here may be old. Asking again lets the card open if there is some by
        // now.
        if constexpr (kHasStock<Item>) AskForStock(card, item);
        return refuse(500011, kSoldOut);
    }
    if (item->IsOwnNumFull()) return refuse(500013, kAtLimit);
    if (!item->CanConsume()) return refuse(30202, kTooFewTokens);
    Exchange(card, item);
}

// Boosters are exchanged without a question. A full stock of the booster stops the exchange before
// it starts.
void MysticShopView::Exchange(Widget* card, CouponItemInfo* item) {
    constexpr EStringId kNoRoom = 30322;
    if (item->IsPropStockMax()) return Tell(kNoRoom);
    Economy().ExchangeCouponItem(item, {}, {}, Find(card, "Button_pay"));
    RefreshCard(card, item);
}

// --- Amazon's things

void MysticShopView::Exchange(Widget* card, AmazonItemInfo* item) {
    constexpr EStringId kTitle = 30214, kQuestion = 30213;
    // Nothing is ordered until the player agrees. The order needs the card, so it is tied to the
    // card's life; the report of a cancellation needs just the view.
    MsgBoxView* box = Views().GetMsgBoxView();
    if (!box) return;
    const Callback cancel = WhileAlive(this, [this] { Report(kCancelled); });
    box->EnterDialogWithOkCancel(kTitle, {kQuestion, item->GetCostStr(), item->GetName()},
                                 {.ok = WhileAlive(card, [this, card, item] { OrderFromAmazon(card, item); }),
                                  .cancel = cancel,
                                  .close = cancel,
                                  .icon = item->static_amazon_item()->icon_id(),
                                  .title = PictureId::kPurpleTitle,
                                  .background = kNight.background,
                                  .decoration = kNight.decoration,
                                  .close_image = kNight.close,
                                  .light = 20147});
}

void MysticShopView::OrderFromAmazon(Widget* card, AmazonItemInfo* item) {
    CurrentScreen()->ShowWaiting(0, false);
    // The card is refilled only if it still exists, but the waiting sign is hidden in any case, or
    // it would stay on the screen after the shop is gone.
    const Callback end_waiting = [refill =
                                      WhileAlive(card, [this, card, item] { RefreshCard(card, item); })] {
        refill();
        EconomyScreens::HideWaiting();
    };
    // `this` is held as a plain pointer, so it may be used only after the check of `shown`: the
    // card belongs to this view's layout, and a living card stands for a living view.
    const auto answered = [this, shown = Weak<Widget>(card), item, end_waiting](bool is_granted,
                                                                                const std::string& message) {
        end_waiting();
        if (!shown) return;
        TellAmazonsAnswer(is_granted, message);
        // Asked after a refusal too, since that may mean that the stock has changed.
        AskForStock(shown.get(), item);
    };
    // `end_waiting` is passed by itself as well as inside `answered`, so that the waiting can end
    // without an answer.
    Economy().ExchangeAmazonItem(item, answered, end_waiting);
}

void MysticShopView::TellAmazonsAnswer(bool is_granted, const std::string& message) {
    constexpr EStringId kGranted = 500010, kClose = 30215;
    if (!is_granted) {
        // A forbidden network is told in the game's own words, and not reported as kRefused.
        if (Platform().CheckNetworkIsRestricted()) return Tell(TextId::kNetworkForbidden);
        Tell(message);
        return Report(kRefused);
    }
    // Both the button and closing the box lead to the inbox. `on_close_` is moved out before the
    // shop hides, so it has one owner at a time: the inbox takes it over, or it runs here if the
    // inbox doesn't open.
    const Callback to_messages = WhileAlive(this, [this] {
        HidePopup([closed = std::exchange(on_close_, {})] {
            if (!OpenInbox(false, closed)) Run(closed);
        });
    });
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithContinue(
            kGranted,
            {.yes = to_messages, .close = to_messages, .yes_caption = TextId::kView, .no_caption = kClose},
            kNight);
    Report(kExchanged);
}

// The answer may come after the card is gone, and is dropped then. If the stock stays unknown, the
// card keeps what it shows.
void MysticShopView::AskForStock(Widget* card, AmazonItemInfo* item) {
    item->GetRewardInfo([this, shown = Weak<Widget>(card), item](bool is_known, const std::string&) {
        if (is_known && shown) RefreshCard(shown.get(), item);
    });
}
