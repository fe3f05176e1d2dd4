/*
 * Announces the mystic shop in a pop-up with two answers, go or close. Each answer is reported and
 * hides the pop-up, and the close callback then either opens the shop or runs the caller's
 * on_close.
 */
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopView.h"
#include "Implementary/Screen/View/WidgetLookup.h"

REGISTER_VIEW(MysticShopMenuView)

bool MysticShopMenuView::EnterMySticShopMenu(Callback on_close, bool by_player) {
    constexpr int kWent = 0, kClosed = 2, kCouponShop = 1;
    // Shared by the handlers and the close callback, which outlive this method. It starts false,
    // so a close without the go button never opens the shop.
    const auto goes = std::make_shared<bool>(false);
    const auto go_on = [goes, on_close] {
        MysticShopView* shop = *goes ? Views().GetMysticShopView() : nullptr;
        // If the shop can't open, on_close runs here, so the caller isn't left waiting.
        if (!shop || !shop->EnterShop(true, on_close)) Run(on_close);
    };
    if (!ShowPopup("EnterMySticShopMenu", go_on)) return false;

    // On purpose: Amazon's shop is also reported as the coupon shop.
    const GrowthValues shown{{ParamId::kOpenedBy, !by_player}, {ParamId::kMysticShopKind, kCouponShop}};
    const auto leave = [this, goes, shown](int result) {
        GrowthValues values = shown;
        values[ParamId::kOfferResult] = result;
        // Must be set before HidePopup, because go_on reads it on closing.
        Growth().Report(FeatureId::kMysticShopPopHandle, values);
        *goes = result == kWent;
        HidePopup();
    };
    auto* go = Find<Button>(panel(), "Button_go");
    auto* close = Find<Widget>(panel(), "Image_close");
    OnClick(go, [leave] { leave(kWent); });
    OnPress(close, [leave] { leave(kClosed); });
    PopIn({go}, close);
    Growth().Report(FeatureId::kMysticShopPop, shown);
    return true;
}

// Opens the offer as not asked for by the player. On false, `closed` hasn't run.
bool OpenMysticShopOffer(Callback closed) {
    MysticShopMenuView* view = Views().GetMysticShopMenuView();
    return view && view->EnterMySticShopMenu(std::move(closed), false);
}
