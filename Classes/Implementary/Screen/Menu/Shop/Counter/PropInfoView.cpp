// The tip that sells a booster.
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"

#include <utility>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"

REGISTER_VIEW(PropInfoView)

void PropInfoView::InitView(Node* root) {
    // Closing the last pop-up releases the layout, so that a new one comes to lie over the shop each time.
    BindPopup(
        root,
        {.mask = "Panel_cake", .gives_up = false, .shows_buttons = false, .releases = true, .sound_out = 4});
    // The pop-ups are bound in the order of their ids in the enum: kCake above, then kStore and
    // kTip. Keep the two orders the same.
    for (const char* mask : {"Panel_cake_less", "Panel_prop_tips"})
        BindPopup(root, {.mask = mask,
                         .counts = false,
                         .closable = false,
                         .gives_up = false,
                         .shows_buttons = false,
                         .releases = true,
                         .sound_out = 4});
    // Each button is looked up inside its own panel, because the name Button_get occurs in both
    // the cake's menu and its store.
    Bind(panel(kTip), {{"Button_pay", pay_}});
    Bind(panel(kCake), {{"Button_levelup", level_up_}, {"Button_get", collect_}, {"Button_quick", quick_}});
    Bind(panel(kStore), {{"Button_get", collect_rest_}});
}

// Fills the tip and wires its controls, but only once the pop-up has opened. `is_free` changes
// just the button's look: the price is hidden and the text takes its place. A press goes through
// Buy in both cases.
bool PropInfoView::EnterShopTips(FunctionPropInfo* prop, bool is_free, Callback on_close) {
    if (!prop || !ShowPopup("EnterShopTips", std::move(on_close), kTip)) return false;
    SetShown(pay_, {"Image_gem", "Text_pay"}, !is_free);
    auto* amount = Find<Text>(pay_, "Text_get");
    SetText(amount, is_free ? Texts().str(TextId::kOnTheHouse) : prop->GetBuyNumStr());
    PlaceAt(amount, is_free ? "Node_alone" : "Node_before_price");
    RefreshPropShopTips(prop);

    auto* close = Find<Widget>(panel(kTip), "Image_close");
    OnClick(pay_, [this, prop] { Buy(prop); });
    OnPress(close, [this] { ExitShopTips(); });
    OnMaskTap([this] { ExitShopTips(); }, kTip);
    PopIn({pay_}, close);
    return true;
}

// Also runs after a purchase, to bring the gems and the numbers up to date. A null booster, or one
// the shop has no goods for, leaves the tip as it was.
void PropInfoView::RefreshPropShopTips(FunctionPropInfo* prop) {
    const ShopItemInfo* goods = prop ? prop->GetShopItemInfo() : nullptr;
    if (!goods) return;
    const EconomyInfo* price = goods->GetEconomyInfo();
    Node* board = panel(kTip);
    // Remembered for ExitShopTips, which gets no booster passed to it.
    tip_prop_ = prop->function_prop()->id();
    // The count of gems lies on the pop-up's mask, not on its board, so it is looked up there.
    ShowGems(Find<Text>(mask(kTip), "Image_gem/Text_gem"));
    RefreshImageRes(Find<ImageView>(board, "Image_base/Image_icon"), goods->GetIconStaticRes());
    // Goods without a price show 0.
    SetText(Find<Text>(pay_, "Text_pay"), std::to_string(price ? price->GetConsume(kWealthGem) : 0));
    SetText(Find<Text>(board, "Image_num/Text_num"), std::to_string(goods->stack()));
    SetText(Find<Text>(board, "Image_title/Text_title"), prop->GetPropName());
    SetText(Find<Text>(board, "Text_tips"), prop->GetPropDescribe());
}

// Locks the button for the length of the purchase, so that a second press can't buy twice. Both
// outcomes unlock it through `refill`; if BuyFunctionProp returns false, the tip closes.
void PropInfoView::Buy(FunctionPropInfo* prop) {
    // The purchase may end after the tip has closed and its layout is released, so this runs only
    // while the view is alive.
    const Callback refill = WhileAlive(this, [this, prop] {
        pay_->SetEnabled(true);
        RefreshPropShopTips(prop);
    });
    const auto bought = [refill] {
        refill();
        // The tip can also be opened where there is no shop, so only an existing one is refreshed.
        if (ShopView* shop = Views().GetExistShopView()) shop->RefreshShop(ShopPage::Props);
    };
    // Must come before the purchase: a callback that runs inside the call would otherwise have its
    // unlocking undone.
    pay_->SetEnabled(false);
    if (!Economy().BuyFunctionProp(prop, bought, refill, pay_)) ExitShopTips();
}

void PropInfoView::ExitShopTips() {
    // A row of boosters may lie below: refreshes the booster's slot in it.
    if (GameFunctionProp* booster = Boosters().GetGamePropWithCheckKeepProp(tip_prop_))
        if (auto* slot = dynamic_cast<Widget*>(booster->node()); slot && slot->ShownInScene())
            booster->RefreshPropRes(slot, false);
    // Runs however the player leaves the tip, by the cross or the mask, since both go through this
    // method.
    MapGuides::StartBoosterTutor({});
    HidePopup({}, kTip);
}

// Returns false both if there is no view and if the menu didn't open.
bool OpenCakeMenu() {
    PropInfoView* view = Views().GetPropInfoView();
    return view && view->EnterCakeMenu();
}
