/*
 * Shows what an upgrade lacks in coins and runs the callback for the way the player takes. The way
 * is kept in chosen_ and runs when the panel has gone, so a button stores its way first and then
 * hides the panel. A separate count of upgrades that stayed too dear decides between an offer of
 * free coins and a tip to play on.
 */
#include "Implementary/Screen/Menu/Map/Chapter/CoinLessPanel.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

void CoinLessPanel::EnterCoinLess(const ShopItemInfo* item, int cost, const Ways& ways) {
    // exchange empties chosen_ before the callback runs, so a callback that opens the panel again
    // doesn't have its new choice wiped.
    if (!ShowPanel(kCoinLess, "EnterCoinLess", [this] { Run(std::exchange(chosen_, {})); }))
        return Run(ways.failure);
    // Failure is the way until a button chooses another, so closing by other means ends in it too.
    chosen_ = ways.failure;
    RefreshCoinLess(cost);

    // Without an item there is nothing to lend, and the free button stays hidden.
    const bool has_video = item && KitchenUpgrade(item->GetObjBaseFood(), item->GetObjMachine()).CanLend();
    Widget* board = Board(kCoinLess);
    SetShown(board, {"Button_free"}, has_video);
    Node* pay = Find(board, "Button_gradeup");
    PlaceAt(pay, "Node_gradeup_with_free");
    // With no free button beside it, the pay button moves to the middle: x is 300 on a board 600
    // wide.
    if (!has_video) pay->SetX(board->Size().x / 2);
    Breathe(Find(board, "Button_free/Image_icon"), 0.7f);

    OnClick(kCoinLess, "Image_close", [this] { HidePanel(kCoinLess); });
    OnClick(kCoinLess, "Button_gradeup", [=, this] {
        Choose(ways.level_up);
        if (has_video) ReportVideoPassedOver(KitchenUpgrade::kVideoPlace);
    });
    OnClick(kCoinLess, "Button_free", [=, this] {
        // Tells `lend` whether `choose` did its work, since WhilePanelOpen makes it do nothing
        // once the panel has closed. With the panel open, `free` runs through chosen_ after the
        // closing; otherwise `lend` runs it directly. Either way it runs once for the video.
        const auto is_chosen = std::make_shared<bool>(false);
        const Callback choose = WhilePanelOpen(kCoinLess, [=, this] {
            *is_chosen = true;
            Choose(ways.free);
        });
        const auto lend = [=, free = ways.free] {
            choose();
            if (!*is_chosen) Run(free);  // the video ended after the panel had closed
        };
        Economy().ForVideo(KitchenUpgrade::kVideoPlace, lend, {}, {});
    });
    PopIn(kCoinLess, {"Button_gradeup", "Button_free"});
}

void CoinLessPanel::Choose(const Callback& way) {
    chosen_ = way;
    HidePanel(kCoinLess);
}

void CoinLessPanel::RefreshCoinLess(int cost) const {
    EconomyList& wallet = Wallet();
    // Reads as owned/cost: 300 coins against a price of 500 give "300/500".
    SetText(Find<Text>(Board(kCoinLess), "Image_coin/Text_coin"),
            std::to_string(wallet.coin()) + "/" + std::to_string(cost));
    Node* price = Find(Board(kCoinLess), "Node_less");
    const int coins = wallet.GetCoinLessCoinCost(cost);
    SetShown(price, {"Image_coin"}, coins > 0);
    SetText(Find<Text>(price, "Image_coin/Text_coin"), std::to_string(coins));
    SetText(Find<Text>(price, "Image_gem/Text_gem"), std::to_string(wallet.GetCoinLessGemCost(cost)));
    // The gem price takes the lone place when there is no coin part to pay.
    PlaceAt(Find(price, "Image_gem"), coins > 0 ? "Node_gem_with_coins" : "Node_gem_alone");
}

bool CoinLessPanel::IsCloseCoinLessMenuFull() const {
    return shop_visits_ >= User().GetCoinLessTutorTriggerCount();
}

// With a trigger count of 2, the first two calls may offer free coins and the third shows the tip.
// EnterChapterInfo clears the count each time it opens the screen.
void CoinLessPanel::CloseCoinLessMenu() {
    if (IsCloseCoinLessMenuFull())
        ShowCoinLessTips();
    else
        OfferFreeCoins();
    ++shop_visits_;
}

void CoinLessPanel::OfferFreeCoins() const {
    if (!MenuPopManager::AreFreeCoinsDue(false)) return;
    // If CheckFreeCoins returns false, `back` runs here, or the player would be left without the
    // chapter screen.
    view_.ExitChapterInfo([back = ComeBack()] {
        if (!Runtime().CheckFreeCoins(back)) back();
    });
}

void CoinLessPanel::ShowCoinLessTips() {
    constexpr EStringId kPlayAgain = 30139;
    shop_visits_ = 0;
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk(kPlayAgain, {.ok = WhileAlive([this] { view_.FindChapterCanPlayLevel(); })});
}
