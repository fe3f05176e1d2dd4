/*
 * Sells the rest of the cake's waiting time for gems, in a pop-up with a running countdown. The
 * pay button hands the purchase to the economy manager, and either outcome is dispatched as an
 * application event before the pop-up hides, so other views learn of it without knowing this one.
 * The countdown shares no state with the button: both ask the player's data whether the cake is
 * ready.
 */
#include "Implementary/Screen/Menu/Shop/Counter/QuickSureView.h"

#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/WidgetLookup.h"

REGISTER_VIEW(QuickSureView)

void QuickSureView::InitView(Node* root) {
    BindPopup(
        root,
        {.mask = "Panel_cake", .gives_up = false, .shows_buttons = false, .releases = true, .sound_out = 4});
}

bool QuickSureView::EnterSureView() {
    constexpr EGameEconomyId kPrice = 13015;
    if (!ShowPopup("EnterSureView")) return false;
    auto* pay = Find<Button>(panel(), "Button_quick");
    auto* close = Find<Widget>(panel(), "Image_close");
    SetText(Find<Text>(pay, "costLabel"), std::to_string(PriceOf(kPrice, kWealthGem)));
    const auto tell = [this](const char* event) {
        return [this, event] {
            ZREventDispatcher::DispatchEvent(event);
            HidePopup();
        };
    };
    OnClick(pay, [this, tell] {
        // The cake may become ready between two updates of the countdown. This check keeps a late
        // tap from paying for it.
        if (Player().IsCurCakeGetRewardTimeOut()) return HidePopup();
        Economy().skipCakeFreeTimeBuy(tell(kSucceeded), tell(kFailed));
    });
    OnPress(close, [this] { HidePopup(); });
    PopIn({pay}, close);
    TurnLights(Find(panel(), "Image_info"));

    auto* time = Find<Text>(panel(), "Image_time_bg/timeLabel");
    Countdown(time, [this, time] {
        const PlayerInfo& player = Player();
        SetText(time, player.GetCurCakeRewardTime(false));
        // A delta keeps the countdown going, and kCountdownOver ends it after the pop-up hides.
        if (!player.IsCurCakeGetRewardTimeOut()) return player.GetCurCakeTimeUpdateDelta();
        HidePopup();
        return kCountdownOver;
    });
    return true;
}
