/*
 * Shows the two month cards from one table, kCards, which ties each type to its node, purchase and
 * rewards. EnterMonthCardView fills in what stays the same while the window is open and starts a
 * countdown that redraws the rest through RefreshMonthCardView. Collecting a gift and paying for a
 * card end in the same redraw, by way of Refresher. User() holds what the player owns, and the
 * view keeps no copy of it.
 */
#include "Implementary/Screen/Menu/Shop/Offer/MonthCardView.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/TimeLeft.h"

REGISTER_VIEW(MonthCardView)

namespace {

constexpr EStringId kTomorrow = 700045, kDaysLeft = 700046, kNotForSale = 700048;

struct Card {
    int type;
    std::string_view name;
    int purchase, first_reward, daily_reward;

    bool is_gold() const { return type == MonthCards::EMonthCardType_Gold; }
    bool IsHeld() const {
        return is_gold() ? User().IsGoldMonthCardPurchased() : User().IsSilverMonthCardPurchased();
    }
    bool HasGift() const {
        return is_gold() ? User().CanGetGoldMonthCardGift() : User().CanGetSilverMonthCardGift();
    }
    const PurchaseInfo* Product() const { return Purchases().GetPurchaseInfo(purchase); }
};
constexpr Card kCards[] = {
    {MonthCards::EMonthCardType_Gold, "Image_gold_card", MonthCards::kGoldPurchase, 544, 545},
    {MonthCards::EMonthCardType_Silver, "Image_silver_card", MonthCards::kSilverPurchase, 542, 543}};

// Returns null for an unknown type, and the callers then do nothing.
const Card* CardOf(int type) {
    const Card* card = std::ranges::find(kCards, type, &Card::type);
    return card == std::end(kCards) ? nullptr : card;
}

}  // namespace

// On purpose the back key closes nothing.
void MonthCardView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_month_card", .on_back = Popup::Swallow});
}

bool MonthCardView::EnterMonthCardView(Callback on_close) {
    // If another pop-up holds the screen, this stops before the showing is counted.
    if (!ShowPopup("EnterMonthCardView", std::move(on_close))) return false;
    User().AddShowDaysAboutSubcribeMenu();
    const Node* cell = Find(panel(), "Panel_cell");
    for (const Card& card : kCards) {
        Node* shown = Find(panel(), card.name);
        Button* pay = Find<Button>(shown, "Button_pay");
        FillGoods(Find(shown, "Image_purchase_bg"), cell, Goods(FindReward(card.first_reward)));
        FillGoods(Find(shown, "Image_prop_bg"), cell, Goods(FindReward(card.daily_reward)));
        // Without a product the button keeps the text it already has.
        if (card.Product()) FillPrice(pay, *card.Product());
        OnClick(pay, [] { EconomyScreens::Say(kNotForSale); });  // on purpose: cards come by gift codes
        OnClick(Find<Button>(shown, "Button_get"), [this, type = card.type] { GetMonthCardGift(type); });
    }
    OnPress(Find<Widget>(panel(), "Image_close"), [this] { HidePopup(); });
    // One countdown, on the gold card's label, serves both cards. The callback returns the wait
    // until its next run, here the seconds to midnight, so the redraw comes when the days left and
    // the gift change.
    Countdown(Find<Text>(panel(), "Image_gold_card/Image_time/Text_time"), [this] {
        RefreshMonthCardView();  // another day brings a gift
        return static_cast<float>(Utils::SecondsToMidnight());
    });
    return true;
}

void MonthCardView::RefreshMonthCardView() {
    for (const Card& card : kCards) {
        Node* shown = Find(panel(), card.name);
        const int days_left = User().GetMonthCardDaysReamain(card.type);
        SetShown(shown, {"Button_pay"}, !card.IsHeld());
        SetShown(shown, {"Image_time"}, card.IsHeld());
        // The button stays while a gift waits or days remain. With 12 days left and today's gift
        // taken it shows disabled, with the text for tomorrow; with 0 days left and no gift it is
        // hidden.
        SetShown(shown, {"Button_get"}, card.HasGift() || days_left > 0);
        Find<Button>(shown, "Button_get")->SetEnabled(card.HasGift());
        SetText(shown, "Button_get/Text_get", card.HasGift() ? TextId::kCollectGift : kTomorrow);
        SetText(Find<Text>(shown, "Image_time/Text_time"), Texts().sign_str(kDaysLeft, days_left));
    }
}

Callback MonthCardView::Refresher() {
    // Holds the view weakly, since a server or the store may answer after the view has been
    // destroyed.
    return [view = Weak<MonthCardView>(this)] {
        if (view) view->RefreshMonthCardView();
    };
}

void MonthCardView::GetMonthCardGift(int type) {
    const Card* card = CardOf(type);
    if (!card) return;
    // `card` points into the static table, so it is still valid when the answer comes. HasGift is
    // asked at that moment and not at the tap, because the gift may have been taken in between.
    const auto pay = [card, refresh = Refresher()] {
        if (card->HasGift()) Economy().GetMonthCardGiftReward(card->type, refresh);
    };
    // Debug users get the gift without the question to the server.
    if (User().is_debug_) return pay();
    CurrentScreen()->ShowWaiting(0, false);
    Platform().GetServerTime(Channel().IsChinaChannel(), [pay](int64_t seconds) {
        // Comes before the answer is looked at, so that a failed request doesn't leave the waiting
        // sign up.
        EconomyScreens::HideWaiting();
        // Only the sign of the answer counts here, as the time itself is not passed on. A positive
        // value pays, 0 means that no connection was made, and -1 that the clock is wrong. Another
        // negative value ends without a gift or a message.
        if (seconds > 0) pay();
        if (seconds == 0)
            EconomyScreens::Say(Platform().CheckNetworkIsRestricted() ? TextId::kNetworkForbidden
                                                                      : TextId::kNoConnection);
        if (seconds == -1) EconomyScreens::Say(TextId::kWrongClock);
    });
}

// The delivery stores the day of the purchase.
void MonthCardView::PayMonthCard(int type) {
    if (const Card* card = CardOf(type))
        StorePurchase::Start({.purchase = card->Product(), .shown = Refresher()});
}

// --- Doors

bool HasMonthCard() { return Views().GetMonthCardView() != nullptr; }

bool OpenMonthCard(Callback closed) {
    // Returns false both when the view doesn't exist and when the pop-up can't show.
    MonthCardView* view = Views().GetMonthCardView();
    return view && view->EnterMonthCardView(std::move(closed));
}
