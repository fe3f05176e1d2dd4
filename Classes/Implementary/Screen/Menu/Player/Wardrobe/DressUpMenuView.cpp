/*
 * Fills the wardrobe pop-up: a grid of owned guests, a row of clothes for the chosen one, and the
 * coupon count. EnterInfo builds the grid and then selects a guest; SelectRole makes that guest
 * current in the role list and redraws everything that depends on the choice. Cells find their
 * data again by tag: a head's tag is the guest's id, a cloth cell's tag is an index in the guest's
 * list of clothes. So marks and buttons can be refreshed without rebuilding the cells. The coupon
 * count last shown is kept between refreshes, to tell spending from gaining.
 */
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"

#include <algorithm>
#include <tuple>

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/WardrobePrice.h"
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(DressUpMenuView)

void DressUpMenuView::InitView(Node* root) {
    // The two pop-ups are bound in the order of the enum: kWardrobe, then kHelp.
    BindPopup(root, {.mask = "Panel_info", .gives_up = false, .hides_buttons = true, .fade = 0.3f});
    BindPopup(root, {.mask = "Panel_describe",
                     .panel = "Node_bg",
                     .back_keys = {"Text_notice"},
                     .counts = false,
                     .gives_up = false});
    Bind(panel(), {{"Panel_customer/ScrollView_head", heads_},
                   {"ScrollView_dress", clothes_},
                   {"Button_get_way", get_way_},
                   {"Image_up_stage", up_stage_},
                   {"Image_down_stage", down_stage_}});
}

// Handlers and the starting coupon count are set on a new opening only. The lists and the
// selection are refreshed on each call, which is how a second call turns an open wardrobe to
// another guest.
bool DressUpMenuView::EnterInfo(Callback on_close, int role_id, int cloth_index) {
    const bool is_new = ShowPopup("EnterInfo", std::move(on_close));
    if (is_new) {
        // Must be set before RefreshMoney below. With 30 coupons it makes the difference 30 - 30 =
        // 0, so opening the wardrobe doesn't play the animation of spent coupons.
        shown_coupons_ = Wallet().costume_coupon();
        OnPress(Find<Widget>(panel(), "Image_help"), [this] { EnterDescribe(); });
        OnPress(Find<Widget>(panel(), "Image_close"), [this] { ExitInfo({}, true); });
        OnPress(Find<Widget>(panel(), "Image_money"), [] {
            if (HasUseForCoupons()) OpenShop({.by_player = false, .group = ShopGroup::Coupons});
        });
        OnPress(Find<Widget>(panel(), "Image_arrow_left"), [this] { clothes_->ScrollTo({0, 0}, 0.2f); });
        OnPress(Find<Widget>(panel(), "Image_arrow_right"), [this] { clothes_->ScrollTo({100, 0}, 0.2f); });
        RoleClothList::HandleFeaturRoleClothesPop(0);
    }
    // The heads must exist before SelectRole, which sets their marks, and before the search by tag
    // that scrolls to the guest.
    RefreshHead();
    RefreshMoney();
    if (RoleInfo* asked = PlayerLists::GetRoleList()->role(role_id)) {
        // On a guest, SetCurRoleId takes the index of a cloth, not a guest's id. An index without
        // a cloth leaves the outfit as it is. This comes before SelectRole, which draws the cloth
        // worn at that moment.
        if (asked->GetClothInfo(cloth_index)) asked->SetCurRoleId(cloth_index);
        SelectRole(*asked);
        // The head can be missing, because the grid holds only the guests that pass OwnedRoles;
        // then nothing scrolls.
        if (Node* head = heads_ ? heads_->ChildByTag(role_id) : nullptr) ScrollToItem(heads_, head, true);
    } else if (const std::vector<RoleInfo*> roles = OwnedRoles(); !roles.empty()) {
        // An id that matches no guest, such as the default -1, falls back to the first of
        // OwnedRoles. If the player owns nobody, no guest is selected.
        SelectRole(*roles.front());
    }
    return is_new;
}

void DressUpMenuView::ShowWon(int role_id, int cloth_index, const Callback& gone) {
    const bool may_open = Runtime().IsGameSelectScreen() && Runtime().CanShowDressUpView() &&
                          User().IsPassTutor(TutorId::kDressUp);
    DressUpMenuView* view = may_open ? Views().GetDressUpMenuView() : nullptr;
    // EnterInfo gets its own copy of `gone`. If it returns false it has dropped that copy, so
    // running `gone` here doesn't run it twice.
    if (!view || !view->EnterInfo(gone, role_id, cloth_index)) Run(gone);
}

void DressUpMenuView::ExitInfo(Callback gone, bool checks_daily_tasks) {
    // The figure is null until a guest has been selected.
    if (figure_) figure_->StopAllActions();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshDressBtn();
    if (checks_daily_tasks)
        Append([] {
            // The test for a reward is inside the queued step, so it looks at the tasks when the
            // step runs, not when the wardrobe begins to close.
            if (!DailyTasks().HasRewardToGet()) return;
            if (DailyTaskMenuView* tasks = Views().GetDailyTaskMenuView()) tasks->EnterDailyTask();
        });
    HidePopup(std::move(gone));
}

void DressUpMenuView::EnterDescribe() {
    // If the help is already up, its tap handlers are in place and there is nothing to do.
    if (!ShowPopup("EnterDescribe", {}, kHelp)) return;
    for (Widget* area : {mask(kHelp), panel(kHelp), Find<Widget>(panel(kHelp), "Text_notice")})
        OnTap(area, [this] { ExitDescribe(); });
}

void DressUpMenuView::RefreshMoney() {
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshGem(true);
    SetShown(panel(), {"Image_money/Image_add"}, HasUseForCoupons());
    // The animation below can call this after the label is gone, so it holds a weak pointer.
    const auto show = [text = Weak<Text>(Find<Text>(panel(), "Image_money/Text_money_num"))](int count) {
        SetText(text.get(), std::to_string(count));
    };
    // The exchange stores the new count and returns the old one. From 50 to 20 coupons, `spent` is
    // 30 and the loss is animated; from 20 to 50 it is -30 and the label is simply set.
    const int coupons = Wallet().costume_coupon(), spent = std::exchange(shown_coupons_, coupons) - coupons;
    if (spent <= 0) return show(coupons);
    RewardFlights::RefreshItemLoseAni(spent, coupons, Find(panel(), "Image_money/Image_icon"), {}, show,
                                      [=] { show(coupons); });
}

// --- Heads

std::vector<RoleInfo*> DressUpMenuView::OwnedRoles() {
    // This is a copy, so filtering and sorting leave the player's own list untouched.
    std::vector<RoleInfo*> roles = PlayerLists::GetRoleList()->role_infos();
    std::erase_if(roles, [](const RoleInfo* role) { return !role->IsOpenDressUp() || !role->IsPurchase(); });
    // Negated times put later purchases first: 200 becomes -200 and precedes -100. Equal times are
    // settled by the smaller role_id, which keeps the order the same at each refresh.
    std::ranges::sort(roles, {}, [](const RoleInfo* role) {
        return std::tuple(-role->purchase_time(), role->static_role()->role_id());
    });
    return roles;
}

RoleInfo* DressUpMenuView::CurrentRole() {
    const RoleList& roles = *PlayerLists::GetRoleList();
    return roles.role(roles.cur_role_id());
}

void DressUpMenuView::RefreshHead() {
    constexpr int kColumns = 4;
    Widget* model = Find<Widget>(panel(), "Image_head_item");
    if (!heads_ || !model) return;
    const std::vector<RoleInfo*> roles = OwnedRoles();
    const int count = static_cast<int>(roles.size());
    const float room = heads_->Size().x / kColumns;
    heads_->RemoveAllChildren();
    // Rows are rounded up: 9 heads give (9 + 3) / 4 = 3 rows, 4 heads give 1, and none give 0.
    heads_->SetContainerSize({room * kColumns, room * ((count + kColumns - 1) / kColumns)});
    for (int place = 0; place < count; ++place) {
        RoleInfo* role = roles[place];
        const Ref<Widget> item = CopyCell(model);
        item->SetTag(role->static_role()->id());
        // Adding 0.5 gives the centre of the cell. Place 5 is column 1, row 1: x is 1.5 rooms, and
        // y is 1.5 rooms below the container's height, so row 0 has the largest y.
        item->SetPosition(room * (place % kColumns + 0.5f),
                          heads_->ContainerSize().y - room * (place / kColumns + 0.5f));
        heads_->AddChild(item);
        RefreshImageRes(Find<ImageView>(item.get(), "Image_head"), role->GetHeadIconRes());
        // The handler keeps a plain pointer, so the guest must live as long as its head is in the
        // grid.
        OnPress(item.get(), [this, role] { SelectRole(*role); });
    }
}

void DressUpMenuView::RefreshHeadMarks() {
    if (!heads_) return;
    for (const Ref<Node>& item : heads_->Children())
        if (const RoleInfo* role = PlayerLists::GetRoleList()->role(item->Tag())) {
            SetShown(Find(item.get(), "Image_add"), role == CurrentRole());
            SetShown(Find(item.get(), "Image_add2"), role->is_on_stage());
            SetShown(Find(item.get(), "Image_mark"), role->IsHasNewCloth());
        }
}

void DressUpMenuView::SelectRole(RoleInfo& role) {
    // The changes to the data come before the redraws. RefreshHeadMarks compares each head with
    // CurrentRole(), so it would mark the previous guest if this came later.
    PlayerLists::GetRoleList()->SetCurRoleId(role.static_role()->id());
    role.ResetTempSelectClothId();
    role.SetClothMark(role.worn_cloth());
    figure_ = ShowRoleFigure(Find(panel(), "Node_role"), role, role.worn_cloth());
    RefreshCloth(role);
    RefreshHeadMarks();
    RefreshObtainWay(role, role.worn_cloth());
}

// --- Clothes

void DressUpMenuView::RefreshCloth(RoleInfo& role) {
    constexpr ERoleAniType kPleased = 5;
    constexpr float kGap = 12;
    Widget* model = Find<Widget>(panel(), "Image_dress_item");
    if (!clothes_ || !model) return;
    std::vector<int> places;  // of the clothes that the player owns, can buy, or can win in an event now
    // The index in the full list is kept, gaps included: if cloth 1 is left out, the cells get the
    // tags 0 and 2. The handlers and RefreshClothItems rely on this.
    for (int place = 0; place < std::ssize(role.static_role()->cloth_ids()); ++place)
        if (const RoleClothInfo* cloth = role.GetClothInfo(place);
            cloth && cloth->IsShowCloth() &&
            (cloth->is_status_purchase() || cloth->IsObtainWayOpening() ||
             WardrobePrice(cloth->GetShopItemInfo()).amount > 0))
            places.push_back(place);

    const float room = model->Size().x + kGap, width = room * places.size();
    clothes_->RemoveAllChildren();
    clothes_->SetContainerSize({width, clothes_->Size().y});
    SetShown(panel(), {"Image_arrow_left", "Image_arrow_right"}, width > clothes_->Size().x);
    // Starts one room before the first centre, because the loop adds a room before each use. With
    // 3 cells of room 100 in a container 500 wide, x starts at 50 and the centres are 150, 250 and
    // 350, which is the middle of the container.
    float x = (clothes_->ContainerSize().x - width - room) / 2;
    for (const int place : places) {
        const Ref<Widget> item = CopyCell(model);
        item->SetTag(place);
        item->SetPosition(x += room, clothes_->Size().y / 2);
        clothes_->AddChild(item);
        // The picture previews the cloth, the button below acts on it. Both capture the RoleInfo
        // itself by reference, so they work after this method returns, for as long as the guest
        // exists.
        OnPress(Find<Widget>(item.get(), "Image_icon"),
                [=, this, &role] { PreviewSkin(role, place, kPleased); });
        OnClick(Find<Button>(item.get(), "Button_purchase"),
                [=, this, &role] { OnClothButton(role, place); });
    }
    RefreshClothItems(role);
}

// Repaints the existing cells, so a change of state needs no new row and leaves the scroll
// position alone.
void DressUpMenuView::RefreshClothItems(const RoleInfo& role) {
    if (!clothes_) return;
    for (const Ref<Node>& item : clothes_->Children())
        if (const RoleClothInfo* cloth = role.GetClothInfo(item->Tag()))
            RefreshClothItem(item.get(), role, *cloth);
}

void DressUpMenuView::RefreshClothItem(Node* item, const RoleInfo& role, const RoleClothInfo& cloth) {
    constexpr EStringId kWear = 100062, kWorn = 100063;
    constexpr int kPlainFrame = 20388, kRareFrame = 20389;
    const StaticCloth& row = *cloth.static_cloth();
    const bool is_worn = item->Tag() == role.worn_cloth(), is_owned = cloth.is_status_purchase();
    RefreshImageResId(dynamic_cast<ImageView*>(item), row.frame_color() > 0 ? kRareFrame : kPlainFrame);
    RefreshImageRes(Find<ImageView>(item, "Image_icon"), cloth.GetIconRes());
    // Picked and worn are separate marks: with cloth 0 worn and cloth 2 picked, cell 2 shows
    // Image_add and cell 0 shows Image_add2.
    SetShown(item, {"Image_add"}, item->Tag() == role.picked_cloth);
    SetShown(item, {"Image_add2"}, is_worn);
    SetShown(item, {"Image_mark"}, cloth.IsShowCloth() && cloth.is_new());
    SetShown(item, {"Image_flag"}, row.label_tip() > 0);

    Button* button = Find<Button>(item, "Button_purchase");
    if (!button) return;
    const WardrobePrice price(cloth.GetShopItemInfo());
    // A cloth that isn't owned has a button only if it has a price and no other way to obtain it
    // is open. While such a way is open, the cell stays in the row but can't be bought there.
    button->SetVisible(is_owned || (!cloth.IsObtainWayOpening() && price.amount > 0));
    button->SetEnabled(!is_worn);
    // The button shows either a state or a price, never both. The worn cloth keeps its button,
    // disabled, with the caption kWorn.
    SetShown(button, {"Text_state"}, is_owned);
    SetShown(button, {"Image_gem", "Text_purchase_num"}, !is_owned);
    SetText(Find<Text>(button, "Text_state"), is_worn ? kWorn : kWear);
    price.Show(button, "Text_purchase_num");
}

// --- Doors

bool OpenWardrobe() {
    DressUpMenuView* view = Views().GetDressUpMenuView();
    // False also if the wardrobe was open already, since EnterInfo reports only a new opening.
    return view && view->EnterInfo();
}

void ShowInWardrobe(int role, int cloth_index, const Callback& done) {
    DressUpMenuView::ShowWon(role, cloth_index, done);
}

void RefreshWardrobeMoney() {
    // Looks for an existing view only, so a change of money doesn't bring up a wardrobe.
    if (DressUpMenuView* view = Views().GetExistDressUpMenuView()) view->RefreshMoney();
}
