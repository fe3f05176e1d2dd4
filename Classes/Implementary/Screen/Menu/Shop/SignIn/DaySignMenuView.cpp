/*
 * Shows the week's gifts on a strip and lets the player collect the active day. AddDaysSign shows
 * the strip, hands it to the shop and fills it through RefreshDaysSign. A tap on the day's button
 * plays fireworks, after which Collect hides the strip, pays the reward and refreshes the shop.
 */
#include "Implementary/Screen/Menu/Shop/SignIn/DaySignMenuView.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"

REGISTER_VIEW(DaySignMenuView)

void DaySignMenuView::RefreshData() { SetShown(strip_, false); }

bool DaySignMenuView::EnterDaysSign(Callback on_close) {
    ShopView* shop = Views().GetShopView();
    return shop && shop->EnterShop({.by_player = false, .on_close = std::move(on_close)});
}

void DaySignMenuView::AddDaysSign() {
    SetShown(strip_, true);
    ShopView::AddDaySign(strip_);
    RefreshDaysSign();
}

void DaySignMenuView::RemoveDaysSign() {
    SetShown(strip_, false);
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshShopGift();
}

void DaySignMenuView::RefreshDaysSign() {
    constexpr int kInFront = 100;
    for (int index = 0; index < DaySignInfo::kDays; ++index) {
        const DaySignInfo* day = SignInWeek().day_sign_info(index);
        // Days count from 0 in the data and from 1 in the layout: index 0 is Image_day1.
        Node* item = Find(strip_, "Image_bg/Node_days/Image_day" + std::to_string(index + 1));
        if (!day || !item) continue;
        SetText(Find<Text>(item, "Text_name"), day->GetName());
        SetShown(item, {"Image_get_icon", "Image_pre"}, day->is_received);
        SetShown(item, {"Image_light", "Image_cur", "Button_get"}, day->is_active);
        SetShown(item, {"Text_name"}, !day->is_active);
        // The active day is drawn 15% larger and may overlap its neighbours, so it goes in front
        // of them.
        item->SetOrder(day->is_active ? kInFront : 1);
        item->SetScale(day->is_active ? 1.15f : 1);

        auto* icon = Find<ImageView>(item, "Image_icon");
        // A day has a single icon here, so a gift of several things shows its first.
        if (const RewardIcons icons = IconsOf(Goods(day->GetRewardInfo())); !icons.empty())
            RefreshImageRes(icon, icons.front().res);
        // An earlier refresh may have left the icon rocking. Stopping can freeze it at a slant,
        // hence the reset of its rotation.
        if (icon) icon->StopAllActions(), icon->SetRotation(0);
        if (day->is_active) Animations().RockNode(icon, 4, true, 0.1f);
        auto* get = Find<Button>(item, "Button_get");
        SetUsable(get, true);
        AddClickListener(get, [this, get] {
            // Blocks a second tap while the fireworks play, which would run Collect twice. The
            // next refresh makes the button usable again.
            get->SetEnabled(false);
            FireworksView::PlayFireworks(WhileAlive(this, [this] { Collect(); }));
        });
    }
}

void DaySignMenuView::Collect() {
    RemoveDaysSign();
    // The callback captures nothing of this view and looks up the shop again, so it can run after
    // the view is gone.
    Economy().GetDaySignReward([] {
        if (ShopView* shop = Views().GetShopView()) shop->RefreshGiftShop();
    });
}
