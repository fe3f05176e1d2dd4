// The mystic shop's board and its help.
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"

#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/ServiceSettings.h"

REGISTER_VIEW(MysticShopView)

void MysticShopView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_shop", .closable = false, .gives_up = false, .closes_others = true});
    BindPopup(root, {.mask = "Panel_help",
                     .counts = false,
                     .closable = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .sound_out = 4});
    // Fills cards_ from the panel just bound, so it has to follow BindPopup.
    Bind(panel(), {{"ScrollView_items", cards_}});
}

bool MysticShopView::EnterShop(bool by_player, Callback on_close) {
    if (!ShowPopup("EnterShop")) return false;
    // Kept here and not given to ShowPopup, because leaving for the gem shop must delay it until
    // that shop closes.
    on_close_ = std::move(on_close);
    by_player_ = by_player;
    const MysticShopInfo& stock = MysticShopNow();
    // Fixed at opening, so that later reports name the same kind even if the stock changes: 0 for
    // Amazon's shop, 1 for the coupon shop, -1 for neither.
    reported_kind_ = stock.IsAmazonSticShop() ? 0 : stock.IsCouponSticShop() ? 1 : -1;
    was_item_pressed_ = false;
    auto* close = Find<Widget>(panel(), "Image_close");
    OnPress(close, [this] {
        ExitShop();
        // Reported only if no item was pressed since the opening. When the time runs out, ExitShop
        // is called directly and this report isn't sent.
        if (!was_item_pressed_) Report(kLeftUntried);
    });
    OnPress(Find<Widget>(panel(), "Image_help"), [this] { EnterHelp(); });
    OnPress(Find<Widget>(panel(), "Image_add_token"), [this] { LeaveForGems(); });
    PopIn({}, close);
    RefreshShop();
    // A player who didn't open the shop gets the help at once, on top of the board.
    if (!by_player) EnterHelp();
    return true;
}

// The exchange empties on_close_, so a second call can't run the caller's callback again.
void MysticShopView::ExitShop() { HidePopup(std::exchange(on_close_, {})); }

void MysticShopView::LeaveForGems() {
    // Hands the callback on to the gem shop once this board is hidden. If that shop is missing or
    // refuses to open, the callback runs at once.
    HidePopup([closed = std::exchange(on_close_, {})] {
        ShopView* shop = Views().GetShopView();
        if (!shop || !shop->EnterShop({.on_close = closed})) Run(closed);
    });
}

void MysticShopView::RefreshShop() {
    RefreshShopInfo();
    RefreshCards();
    auto* time = Find<Text>(panel(), "Text_time");
    // The function returns the seconds until its next call, or kCountdownOver to stop. While the
    // shop is active, the shop's info sets the pace.
    Countdown(time, [this, time] {
        constexpr float kLookAgainSecs = 1;
        const MysticShopInfo& shop = MysticShopNow();
        if (shop.IsCurMysticActive()) {
            SetText(time, shop.GetCurMysticShopLeftTimeStr());
            return shop.GetCurMysticShopTimeUpdateDelta();
        }
        // The shop's time is over, but the player may be reading the help or waiting for an order.
        if (IsCovered() || CurrentScreen()->IsLock() || CurrentScreen()->IsWaitingShow())
            return kLookAgainSecs;
        ExitShop();
        return kCountdownOver;
    });
}

void MysticShopView::RefreshShopInfo() {
    SetText(Find<Text>(panel(), "Text_cur_token"), std::to_string(MysticShopNow().tokens()));
    SetShown(panel(), {"Image_add_token"}, MysticShopNow().HasUseForTokens());
}

void MysticShopView::EnterHelp() {
    if (!ShowPopup("EnterHelp", {}, kHelp)) return;
    Node* board = panel(kHelp);
    const bool is_amazon = MysticShopNow().IsAmazonSticShop();
    constexpr EStringId kSwapForRewards = 30206, kSwapForBoosters = 30324;
    SetTexts(board, {{"Image_step3/Text_info", is_amazon ? kSwapForRewards : kSwapForBoosters}});
    SetShown(board, {"Text_step4", "Button_help"}, is_amazon);
    // Moves the three steps to the height of one marker node and leaves their x alone. Amazon's
    // help uses the high row, as it also shows a fourth step and a button. A missing step or
    // marker is skipped.
    for (const char* name : {"Image_step1", "Image_step2", "Image_step3"})
        if (Node* step = Find(board, name), *row = Find(board, is_amazon ? "Node_high" : "Node_low");
            step && row)
            step->SetY(row->Position().y);

    auto* close = Find<Widget>(board, "Image_close");
    const auto leave = [this] { HidePopup({}, kHelp); };
    OnPress(close, leave);
    // The help is bound as not closable, so a tap beside it gets its own handler here.
    OnMaskTap(leave, kHelp);
    OnClick(Find<Button>(board, "Button_help"),
            [] { Platform().OpenUrl(ServiceSettings::Address(ServiceSettings::Get().campaign_help)); });
    PopIn({}, close);
}

// Uses the values stored by EnterShop, so it has to be called after an opening. kOpenedBy is
// inverted, as in the other reports.
void MysticShopView::Report(Outcome outcome) const {
    Growth().Report(FeatureId::kMysticShop, {{ParamId::kOpenedBy, !by_player_},
                                             {ParamId::kMysticShopKind, reported_kind_},
                                             {ParamId::kMysticShopAction, outcome}});
}

// Closes the restaurant's screen, which comes back after the shop.
bool OpenMysticShop() {
    MysticShopView* shop = Views().GetMysticShopView();
    // Tested before the restaurant's screen is touched, so nothing needs to be restored here.
    if (!shop) return false;
    const auto come_back = [] { Runtime().HandleAllChapterUIShow(); };
    Runtime().CheckAllChapterUIShow();
    if (shop->EnterShop(true, come_back)) return true;
    // A refused EnterShop doesn't keep or run its callback, so the screen has to be brought back
    // here.
    come_back();
    return false;
}
