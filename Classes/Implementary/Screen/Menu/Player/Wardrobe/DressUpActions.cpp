// What the wardrobe does to the chosen guest: trying on, wearing, buying, inviting and sending home.
#include "Core/Names/TextIds.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"

#include <algorithm>

#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/WardrobePrice.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"

namespace {

void CountTask(EDayWorkLogicType kind, const RoleClothInfo& cloth) {
    DailyTasks().UpdateDailyTaskInfo(kind, cloth.static_cloth()->id(), 1);
}

}  // namespace

// Trying on changes the picked outfit but not the worn one, which only Wear sets. The pick is
// stored before the lists are refreshed, so that they are drawn with the new choice.
void DressUpMenuView::PreviewSkin(RoleInfo& role, int cloth, int move) {
    role.picked_cloth = cloth;
    role.SetClothMark(cloth);
    DressRoleFigure(figure_, role, cloth, move);
    RefreshClothItems(role);
    RefreshHeadMarks();
    RefreshObtainWay(role, cloth);
}

// An outfit the player has is worn at once. One that is still to be bought takes two taps: with
// outfit 0 picked, the first tap on 2 tries it on, and the second, now that 2 is picked, starts
// the purchase.
void DressUpMenuView::OnClothButton(RoleInfo& role, int place) {
    constexpr ERoleAniType kPleased = 5;
    const RoleClothInfo* cloth = role.GetClothInfo(place);
    if (!cloth) return;
    if (cloth->is_status_purchase())
        Wear(role, place);
    else if (place != role.picked_cloth)
        PreviewSkin(role, place, kPleased);
    else
        PurchaseCloth(role, place);
}

// The caller must know that the place holds an outfit, as the result of GetClothInfo is used
// unchecked. The outfit is set before the preview, so the refreshed items already see it as worn.
void DressUpMenuView::Wear(RoleInfo& role, int place) {
    constexpr ERoleAniType kIdle = 0;
    role.SetCurRoleId(place);
    PreviewSkin(role, place, kIdle);
    CountTask(DayWorkKind::kClothWorn, *role.GetClothInfo(place));
}

// --- Buying

void DressUpMenuView::PurchaseCloth(RoleInfo& role, int place) {
    RoleClothInfo* cloth = role.GetClothInfo(place);
    // Without a positive price the outfit isn't for sale, and the second tap does nothing.
    if (WardrobePrice(cloth->GetShopItemInfo()).amount <= 0) return;
    const auto report = [&](bool failed) {
        RoleClothList::HandleFeaturRoleClothesProcess(role.static_role()->id(), cloth->static_cloth()->id(),
                                                      failed);
    };
    // Wear must come before Celebrate, which reads worn_cloth() to choose the outfit it presents.
    // A purchase thus counts for two daily tasks, one for buying and one for wearing.
    const auto bought = [&] {
        report(false);
        CountTask(DayWorkKind::kClothBought, *cloth);
        Wear(role, place);
        Celebrate(role);
    };
    Economy().BuyRoleCloth(cloth, bought,
                           [&] { report(true), EconomyScreens::Say(TextId::kPurchaseFailed); });
}

// A new guest is celebrated in the outfit worn at that moment, and no daily task is counted here.
void DressUpMenuView::PurchaseRole(RoleInfo& role) {
    Economy().BuyRole(
        &role, [&] { Celebrate(role); }, [] { EconomyScreens::Say(TextId::kPurchaseFailed); });
}

void DressUpMenuView::Celebrate(const RoleInfo& role) {
    // Both ids are copied because `refill` may run much later, when the reward window closes.
    const int id = role.static_role()->id(), cloth = role.worn_cloth();
    const Callback refill = WhileOpen([=, this] { EnterInfo({}, id, cloth); });
    RefreshMoney();
    RewardMenuView* window = Views().GetRewardMenuView();
    // If the window is missing or refuses to open, nobody else would run `refill`, so it runs
    // here.
    if (!window || !window->EnterClothRewards(id, cloth, refill)) refill();
}

// --- Below the figure

void DressUpMenuView::RefreshObtainWay(RoleInfo& role, int place) {
    // Shows at most one way to get or use the guest, and the first branch that fits wins. An
    // outfit with an open event goes before the guest's own state: for a guest the player has,
    // picking such an outfit shows the event button instead of the one for the stage.
    constexpr int kFromAGift = 26;
    const StaticRole& row = *role.static_role();
    const RoleClothInfo* cloth = role.GetClothInfo(place);
    // One button serves both for events and for buying. Its price with the gem and its plain text
    // exclude each other, so each is set on every call.
    const auto offer = [this](bool with_price, Callback take) {
        SetShown(get_way_, true);
        SetShown(get_way_, {"Image_gem", "Text_num"}, with_price);
        SetShown(get_way_, {"Text_purchase_num"}, !with_price);
        OnClick(get_way_, std::move(take));
    };
    // The branches below only show widgets, so what an earlier guest or outfit left visible has to
    // go first. If no branch fits, nothing is shown.
    HideAll(panel(), {"Button_get_way", "Image_up_stage", "Image_down_stage", "Text_describe"});
    if (cloth && !cloth->is_status_purchase() && cloth->IsObtainWayOpening()) {
        offer(false, [this, cloth] {
            GoToEvent({cloth->static_cloth()->obtain_way()}, cloth->static_cloth()->id());
        });
    } else if (role.IsPurchase()) {
        Widget* button = role.is_on_stage() ? down_stage_ : up_stage_;
        SetShown(button, true);
        OnPress(button, [this, &role] { SetOnStage(role, !role.is_on_stage()); });
    } else if (role.IsObtainWayOpening()) {
        offer(false, [this, &row] { GoToEvent(row.obtain_way(), row.id()); });
    } else if (EntryOr0(row.obtain_way(), 0) == kFromAGift) {
        ShowAll(panel(), {"Text_describe"});
    } else if (const WardrobePrice price(role.GetShopItemInfo()); price.amount > 0) {
        // Fills in the amount before `offer` makes the button and its price visible.
        price.Show(get_way_, "Text_num");
        offer(true, [this, &role] { PurchaseRole(role); });
    }
}

void DressUpMenuView::SetOnStage(RoleInfo& role, bool on_stage) {
    constexpr int kLeastOnStage = 10;
    constexpr EStringId kTooFewWouldStay = 810004;
    // The count still includes this guest: with 11 on stage one may leave and 10 stay, with 10 the
    // request is refused. Inviting has no such limit.
    if (!on_stage && std::ranges::count_if(OwnedRoles(), &RoleInfo::is_on_stage) <= kLeastOnStage)
        return MsgBoxView::ShowTextMsgBox(kTooFewWouldStay);
    role.setComeStage(on_stage);
    RefreshHeadMarks();
    // The button must change from inviting to sending home or back, and its listener with it.
    RefreshObtainWay(role, role.picked_cloth);
}

// Takes the first event in the list that is running and has something to open. The wardrobe closes
// first and hands the opening over to ExitInfo. `sought` is the id of the outfit or guest wanted,
// passed on to the event's menu.
void DressUpMenuView::GoToEvent(const std::vector<int>& events, int sought) {
    for (const int id : events) {
        ActivityInfo* event = Events().activity(id);
        if (!event || !event->IsRunning()) continue;
        // A party without a gift isn't opened here. It goes on to the next check, and from there
        // to the next event.
        if (GiftInfo* gift = event->IsSingleParty() ? event->GetGift(0) : nullptr)
            return ExitInfo([=] { ActivityMenus::OpenGift({.activity = event, .gift = gift}); });
        if (event->Is({ActivityKinds::kChefRoads, ActivityType::kLottery}) && ActivityMenus::Has(event))
            return ExitInfo([=] { ActivityMenus::Open({.activity = event, .value = sought}); });
    }
    // The event has ended since the outfit was picked, so the wardrobe no longer lists it.
    if (RoleInfo* role = CurrentRole()) SelectRole(*role);
}
