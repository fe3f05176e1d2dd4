/*
 * Reaches into the shop, the piggy bank, the diary, the voucher machine and two events for
 * tutorials, whose overlay takes the player's touch. Nothing is kept between calls: menus are
 * looked up afresh, so one that has closed in the meantime shows up as null instead of a stale
 * pointer. The finders return a widget for a step to point at, and the other functions act on the
 * menu itself.
 */
#include "Implementary/GameObject/Tutor/TutorMenus.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"
#include "Implementary/Screen/ViewLogic.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"

namespace {

// Treats a widget that exists but can't be seen like a missing one, so that a step doesn't point
// at something invisible.
Node* IfShown(Node* node) { return node && node->ShownInScene() ? node : nullptr; }

}  // namespace

// --- A booster's page

void TutorMenus::OpenBoosterTips(FunctionPropInfo& prop) {
    if (ShopView* shop = Views().GetExistShopView()) shop->MarkProp(prop.function_prop()->id());
    if (PropInfoView* page = Views().GetPropInfoView()) page->EnterShopTips(&prop, true);
}

Node* TutorMenus::BoosterButton() {
    const PropInfoView* page = Views().GetExistPropInfoView();
    return page ? IfShown(page->GetPropItemBtn()) : nullptr;
}

void TutorMenus::CloseBoosterTips(FunctionPropInfo& prop) {
    PropInfoView* page = Views().GetExistPropInfoView();
    if (!page) return;
    page->RefreshPropShopTips(&prop);
    page->ExitShopTips();
}

// --- The cake

Node* TutorMenus::CakeInShop() {
    const ShopView* shop = Views().GetExistShopView();
    // The search starts at the cake's own item, because a search of the whole shop could find the
    // "Button_get" of another booster. Below() accepts a null item.
    return shop ? TutorSteps::Below(shop->GetPropItem(BoosterId::kCake), "Button_get") : nullptr;
}

Node* TutorMenus::CakeButton() {
    const PropInfoView* page = Views().GetExistPropInfoView();
    return page ? IfShown(page->GetCakeBtn()) : nullptr;
}

void TutorMenus::TakeCake() {
    if (PropInfoView* page = Views().GetExistPropInfoView()) page->HandleCakeGet(true);
}

// --- Others

Node* TutorMenus::InPiggyBank(std::string_view path) {
    constexpr EViewId kPiggyBank = 40;
    const ViewLogic* menu = Views().GetViewNow(kPiggyBank);
    // Below() falls back to a hidden node if no match is visible. IfShown() turns that fallback
    // into null.
    return menu ? IfShown(TutorSteps::Below(menu->editor_root(), path)) : nullptr;
}

Node* TutorMenus::FirstPhoto() {
    const ObjectiveMenuView* diary = Views().GetExistObjectiveMenuView();
    return diary ? diary->GetFirstPhotoItem() : nullptr;
}

Node* TutorMenus::InVoucherMachine(std::string_view path) {
    const PokeBallMenuView* menu = Views().GetExistPokeBallMenuView();
    // The first draw button serves as an anchor: `path` is searched below its parent, so it can
    // name the button's siblings and what they contain.
    const Node* button = menu ? menu->GetDrawButton(0) : nullptr;
    return button ? TutorSteps::Below(button->Parent(), path) : nullptr;
}

void TutorMenus::RefreshVoucherMachine() {
    if (PokeBallMenuView* menu = Views().GetExistPokeBallMenuView()) menu->UpdateView();
}

void TutorMenus::DrawFromVoucherMachine(const Callback& done) {
    PokeBallMenuView* menu = Views().GetExistPokeBallMenuView();
    // Without the menu there is nothing to draw from, but `done` must still run, or a tutorial
    // waiting for it would stand still.
    menu ? menu->TutorGetReward(done) : Run(done);
}

// --- Events

void TutorMenus::OpenChefRoad() {
    ActivityMenus::Open(
        {.reason = ActivityReason::Info, .activity = TutorPlaces::ChefRoad(), .by_tutorial = true});
}

Node* TutorMenus::InChefRoad(std::string_view path) {
    const ActivityInfo* road = TutorPlaces::ChefRoad();
    // The menu's id comes from the event's static data. An event that isn't being played gives
    // null here, just like a closed menu.
    const ViewLogic* menu = road ? Views().GetViewNow(road->static_activity()->menu()) : nullptr;
    return menu ? TutorSteps::Below(menu->editor_root(), path) : nullptr;
}

Node* TutorMenus::FirstChefRoadReward() {
    const Node* list = InChefRoad("ScrollView_process");
    // Tag 1 is looked up twice: first for the stage within the list, then for the reward within
    // that stage.
    const Node* stage = list ? list->ChildByTag(1) : nullptr;
    return stage ? stage->ChildByTag(1) : nullptr;
}

void TutorMenus::ScrollChefRoadToEnd() {
    // A cast of null gives null, so this one test covers a closed menu, a missing list and a
    // widget of another type.
    if (auto* list = dynamic_cast<ScrollView*>(InChefRoad("ScrollView_process")))
        list->ScrollTo({100, 0}, 0.5f);
}

Node* TutorMenus::InAdventureParty(PartyPlace place) {
    const ActivityInfo* party = TutorPlaces::AdventureParty();
    const ViewLogic* menu = party ? Views().GetViewNow(party->static_activity()->menu()) : nullptr;
    if (!menu) return nullptr;
    // The number of rewards already taken picks the cell: after 2 rewards the name is
    // "Panel_gift_cell_2". It is used only for PartyPlace::NextReward.
    const std::string gift = "Panel_gift_cell_" + std::to_string(party->reward_got_count());
    return TutorSteps::Below(menu->editor_root(), place == PartyPlace::Piece  ? "Panel_host/Skeleton"
                                                  : place == PartyPlace::Cell ? "Image_next"
                                                                              : gift);
}
