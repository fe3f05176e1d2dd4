// The shop's page of boosters, with the cake as its first item.
#include "Core/Names/BoosterIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"

namespace {

// Fills the page of boosters and handles taps on them. RefreshPropShop lays out one cell for each
// id below, in this order, and the staged fill passes each cell to RefreshPropItem. That method
// tags the cell with the booster's id and wires its buttons to the economy, while the cake
// branches off to RefreshCakeBtn, which shows a timer and offers free cakes instead of a price.
// After a purchase or a gift only the one item is refilled, found again by its tag. Once all cells
// are there, the page scrolls to a marked or free booster.
constexpr int kProps[] = {BoosterId::kCake,         BoosterId::kMoreGuests,   BoosterId::kMoreTime,
                          BoosterId::kSecondChance, BoosterId::kDoubleIncome, BoosterId::kInstantCook,
                          BoosterId::kAutoServe,    BoosterId::kSlowCombo,    BoosterId::kNoBurn,
                          BoosterId::kCandy};

void TellWhereItOpens(const FunctionPropInfo& prop) { EconomyScreens::Say(prop.GetPropLevelOpenStr()); }

}  // namespace

// Finds an item by the booster's id, which RefreshPropItem sets as tag. Gives null while the list
// is missing or the item isn't filled yet.
Widget* ShopView::GetPropItem(int prop) const {
    return props_ ? dynamic_cast<Widget*>(props_->ChildByTag(prop)) : nullptr;
}

// If the booster has no item on the page, it flies to the icon of the boosters' tab instead.
Node* ShopView::GetPropTarget(int prop) const {
    Widget* item = GetPropItem(prop);
    return item ? Find(item, "Image_base/Image_icon") : Find(prop_tab_, "Image_icon");
}

void ShopView::RefreshPropShop(int free_prop) {
    ShowList(props_);
    auto* cell = Find<Widget>(shelves_, "Panel_prop_template");
    if (!cell) return;
    // The count follows kProps, so a booster added there gets its cell without a change here.
    const CellGrid grid{.cell = cell,
                        .count = static_cast<int>(std::size(kProps)),
                        .least = 2,
                        .columns = 2,
                        .margin = 14,
                        .spacing = {12, 14},
                        .per_step = 3};
    GroupFill fill;
    fill.interval = 0.1f;
    // Takes free_prop by value, since the cells are filled in steps and the parameter doesn't
    // outlive this call.
    fill.fill = [this, free_prop](int, int index, Widget* item) {
        RefreshPropItem(item, kProps[index], free_prop);
        Animations().UIMenuEaseIn(nullptr, item);
    };
    fill.done = [this, free_prop] {
        constexpr float kUntilHop = 0.6f;
        is_filled_ = true;
        // Looked up only now, because the items get their tags during the fill.
        Widget* marked = GetPropItem(marked_prop_);
        // A marked booster goes before a free one; with neither on the page, null is passed.
        ScrollToItem(props_, marked ? marked : GetPropItem(free_prop), true);
        if (!marked) return;
        Animations().JeteNode(Find(marked, "Image_base/Image_icon"), false, kUntilHop);
        // Cleared only after the hop, so the booster hops once. If it had no item, the method has
        // returned above and the mark waits for the next build.
        marked_prop_ = 0;
    };
    InitScrollGroupItemsForSubstep(props_, {grid}, fill);
}

// Shared by the cake and the other boosters. A locked one shows the lock in place of its icon and
// tips, and neither number. An unlocked cake shows Image_num, any other unlocked booster
// Image_prop_num.
bool ShopView::ShowProp(Widget* item, const FunctionPropInfo& prop) {
    const bool is_open = prop.CheckActive();
    Node* base = Find(item, "Image_base");
    RefreshImageRes(Find<ImageView>(base, "Image_icon"), prop.GetPropRes());
    SetText(Find<Text>(base, "Text_name"), prop.GetPropName());
    SetShown(base, {"Image_lock"}, !is_open);
    SetShown(base, {"Image_icon", "Image_tips"}, is_open);
    const bool is_cake = prop.function_prop()->is_cake_prop();
    SetShown(base, {"Image_num"}, is_open && is_cake);
    SetShown(base, {"Image_prop_num"}, is_open && !is_cake);
    return is_open;
}

void ShopView::RefreshPropItem(Widget* item, int id, int free_prop) {
    FunctionPropInfo* prop = FindProp(id);
    const ShopItemInfo* goods = prop ? prop->GetShopItemInfo() : nullptr;
    // Hides the cell of a booster that isn't known or isn't sold. The item can be null too, as the
    // refill below passes on whatever GetPropItem finds.
    SetShown(item, goods != nullptr);
    if (!item || !goods) return;
    // Set before the cake branches off, since RefreshCakeBtn() finds the cake by this tag.
    item->SetTag(id);
    if (prop->function_prop()->is_cake_prop()) return RefreshCakeBtn(item);

    const bool is_open = ShowProp(item, *prop);
    const EconomyInfo* price = goods->GetEconomyInfo();
    SetText(Find<Text>(item, "Button_pay/Text_pay"),
            std::to_string(price ? price->GetConsume(kWealthGem) : 0));
    SetText(Find<Text>(item, "Image_base/Image_prop_num/Text_num"), std::to_string(goods->stack()));
    SetText(Find<Text>(item, "Text_get"), prop->GetBuyNumStr());
    // The listeners keep is_open as it was at this fill, so a booster unlocked later needs a
    // refill before its parts open the info.
    for (const char* part : {"Image_base/Image_icon", "Image_base/Image_lock", "Image_base/Image_tips"})
        AddTouchListener(Find<Widget>(item, part), [prop, is_open] {
            if (!is_open) return TellWhereItOpens(*prop);
            if (PropInfoView* info = Views().GetPropInfoView()) info->EnterShopTips(prop, false);
        });

    auto *get = Find<Button>(item, "Button_get"), *pay = Find<Button>(item, "Button_pay");
    // Exactly one of the two buttons is meant to show. With free_prop 0, which is no booster's
    // wish, each item here shows its price.
    SetShown(get, id == free_prop);
    SetShown(pay, id != free_prop);
    // A free booster can be taken even while it is locked; buying needs it unlocked.
    SetUsable(get, true);
    SetUsable(pay, is_open);
    if (is_open) Shine(pay);
    // Passes 0 as free_prop, so after the gift is taken the item changes from "Button_get" to
    // "Button_pay". The item is looked up by id when the callback runs, not kept from this fill.
    const Callback refill = WhileAlive(this, [this, id] { RefreshPropItem(GetPropItem(id), id, 0); });
    AddClickListener(get, [=] {
        // Keeps a second tap from asking for the gift again. The refill swaps the button for the
        // price; the other callback enables it again.
        get->SetEnabled(false);
        Economy().GetFreeFunctionProp(
            prop, refill, [get] { get->SetEnabled(true); }, get);
    });
    AddClickListener(pay, [=] { Economy().BuyFunctionProp(prop, refill, {}, pay); });
}

// --- The cake

void ShopView::RefreshCakeBtn() { RefreshCakeBtn(GetPropItem(BoosterId::kCake)); }

void ShopView::RefreshCakeBtn(Widget* item) {
    constexpr float kUntilHint = 0.5f;
    const FunctionPropInfo* cake = PlayerInfo::GetCurCakeProp();
    if (!item || !cake) return;
    const PlayerInfo& player = Player();
    // Baking means unlocked and still waiting. A locked cake counts as not baking, so it gets no
    // timer and no hint.
    const bool is_open = ShowProp(item, *cake), is_baking = is_open && !player.IsCurCakeGetRewardTimeOut();
    SetText(Find<Text>(item, "Image_base/Image_num/Text_num"), player.GetCurCakeNumStr());
    SetText(Find<Text>(item, "Text_get"), player.GetCurCakeProductNumStr());
    // The cake isn't bought with gems here, so only "Button_get" is used.
    HideAll(item, {"Button_pay"});

    auto* get = Find<Button>(item, "Button_get");
    auto* words = Find<Text>(get, "Text_words");
    SetShown(get, true);
    SetUsable(get, is_open);
    RedDotComponent::AddTo(get, red_dot::kShopFreeCake, {.offset = {-4, 0}});
    // While baking the button shows the time left, otherwise the words for collecting; for a
    // locked cake it shows these but can't be used.
    SetText(words, is_baking ? player.GetCurCakeRewardTime(false) : Texts().str(TextId::kCollectGift));
    // This method also runs between two ticks, for example after a video, so the old timer is
    // stopped before a new one may start.
    StopCountdown(words);
    // Each refresh plans the next one for when the text changes. Once the time is out, is_baking
    // is false and the chain ends.
    if (is_baking)
        RefreshAfter(words, player.GetCurCakeTimeUpdateDelta(), [this, item] { RefreshCakeBtn(item); });

    auto* hint = Find<Widget>(item, "Image_free");
    // Read before the hint is set, so that it eases in only when it newly appears and not at every
    // tick of the timer.
    const bool was_hinted = IsShown(hint);
    SetShown(hint, is_baking && player.CanGetFreeCake(true));
    if (IsShown(hint) && !was_hinted) Animations().UIRewardBtnEaseIn(hint, kUntilHint, true);

    AddClickListener(get, [this] { OnCakeTapped(); });
    for (Widget* part : {hint, Find<Widget>(item, "Image_base/Image_lock")})
        AddTouchListener(part, [this] { OnCakeTapped(); });
    for (const char* part : {"Image_base/Image_icon", "Image_base/Image_tips"})
        AddTouchListener(Find<Widget>(item, part), [] { OpenCakeMenu(); });
}

void ShopView::OnCakeTapped() {
    constexpr int kCakeVideo = 10;
    const FunctionPropInfo& cake = *PlayerInfo::GetCurCakeProp();
    // The order matters: a locked cake only says where it opens, an unlocked one without a free
    // cake opens the cake menu, and only the rest go on to the video.
    if (!cake.CheckActive()) return TellWhereItOpens(cake);
    if (!Player().CanGetFreeCake(true)) return void(OpenCakeMenu());

    // Taken before the video, so that only the gain flies: with 3 cakes before and 5 after, 2 are
    // shown.
    const int before = PlayerInfo::GetCurCakeNum();
    const auto fly = [this, before] {
        EconomyManager::GetPropRewardTips(BoosterId::kCake, PlayerInfo::GetCurCakeNum() - before,
                                          WhileAlive(this, [this] { RefreshCakeBtn(); }),
                                          Find(GetPropItem(BoosterId::kCake), "Button_get"));
    };
    // The cake is granted by a callback that isn't tied to the view, so the player gets it even if
    // the shop is gone. Only the flight needs the view.
    Economy().ForVideo(kCakeVideo, [] { Player().GetFreeCake(); }, WhileAlive(this, fly), {});
}
