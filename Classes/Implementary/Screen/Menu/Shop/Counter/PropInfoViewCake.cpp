// The cake's menu, and the one that opens when a batch of cakes doesn't all fit into the stock.
#include <algorithm>

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/QuickSureView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"

namespace {

// The number of stars in the layout, named Image_lv1 to Image_lv5. A new grade needs a star there
// too.
constexpr int kGrades = 5;
constexpr EStringId kNoRoomOrNotReady = 30090, kInStock = 30098;

std::string Stock() { return Texts().str(kInStock) + Player().GetCurCakeNumStr(); }
// Grades count from 1. The result may be null if the layout has no such star, so callers check it.
Node* Star(Node* board, int grade) { return Find(board, "Image_lv/Image_lv" + std::to_string(grade)); }

void RefreshShopsCake() {
    // Only refreshes a shop that exists already; opening the cake's menu elsewhere must not create
    // one.
    if (ShopView* shop = Views().GetExistShopView()) shop->RefreshCakeBtn();
}

}  // namespace

void PropInfoView::AddListeners() {
    // After a success the cake may be ready, so the countdown is set up anew and swaps the
    // buttons. After a failure the menu closes.
    AddListener(QuickSureView::kSucceeded, [this](auto&&...) { RefreshCakeTime(); });
    AddListener(QuickSureView::kFailed, [this](auto&&...) { ExitCakeMenu(); });
}

void PropInfoView::RefreshTexts() {
    if (const FunctionPropInfo* cake = PlayerInfo::GetCurCakeProp())
        SetText(Find<Text>(panel(kCake), "Image_title/Text_title"), cake->GetPropName());
}

// Wires the buttons before it fills the menu. RefreshCakeMenu sets what depends on the grade and
// the stock, RefreshCakeTime what depends on the clock, so that each can be repeated alone.
bool PropInfoView::EnterCakeMenu() {
    if (!ShowPopup("EnterCakeMenu", {}, kCake)) return false;
    auto* close = Find<Widget>(panel(kCake), "Image_close");
    OnPress(close, [this] { ExitCakeMenu(); });
    OnClick(level_up_, [this] { LevelUpCake(); });
    OnClick(collect_, [this] { HandleCakeGet(true); });
    OnClick(quick_, [] {
        // Checked at the press and not at opening, because the stock can change while the menu is
        // open.
        if (!Player().HasCurCakeStoreNum()) return EconomyScreens::Say(kNoRoomOrNotReady);
        if (QuickSureView* question = Views().GetQuickSureView()) question->EnterSureView();
    });
    RefreshCakeMenu();
    RefreshCakeTime();
    TurnLights(Find(panel(kCake), "Image_info/cake_panel"));
    PopIn({level_up_, collect_, quick_}, close);
    return true;
}

void PropInfoView::RefreshCakeMenu() {
    const PlayerInfo& baker = Player();
    Node* board = panel(kCake);
    // Shows the stars up to the current grade: grade 3 shows stars 1 to 3 and hides 4 and 5.
    for (int grade = 1; grade <= kGrades; ++grade) SetShown(Star(board, grade), grade <= baker.cake_grade());
    // The clamp gives the flag a star to stand at for any grade: grade 0 uses star 1, and a grade
    // above 5 uses star 5.
    Node *flag = Find(board, "Image_lv/Image_tips"),
         *star = Star(board, std::clamp(baker.cake_grade(), 1, kGrades));
    if (flag && star) flag->SetX(star->Position().x);
    SetText(Find<Text>(flag, "Text_tips"), baker.GetCurCakeLevelStr());

    const std::string batch = std::to_string(baker.GetCurCakeProductNum());
    SetText(Find<Text>(board, "Image_info/Text_cur_num"), batch);
    SetText(Find<Text>(collect_, "Text_num"), batch);
    SetText(Find<Text>(board, "Image_info/Text_next_num"), std::to_string(baker.GetNextCakeProductNum()));
    SetText(Find<Text>(level_up_, "Text_cost"), std::to_string(baker.GetNextCakeGradeUpCost()));
    SetText(Find<Text>(board, "img_kc/kc_tips"), Stock());

    // At the top grade there is no next batch to show or pay for. The button and the preview go,
    // and what remains moves to its places for standing alone.
    const bool is_top = baker.IsCurCakeLvMax();
    SetShown(board, {"Button_levelup", "Image_info/Text_next_num", "Image_info/Image_arrow"}, !is_top);
    for (Node* part : std::initializer_list<Node*>{collect_, quick_, Find(board, "Image_info/Text_cur_num")})
        PlaceAt(part, is_top ? "Node_alone" : "Node_beside");
}

// Shows either the button to collect or the one to hurry, never both. The function given to
// Countdown updates the menu and returns the delay until its next run, or kCountdownOver once the
// cake is ready.
void PropInfoView::RefreshCakeTime() {
    auto* time = Find<Text>(quick_, "Image_time_bg/timeLabel");
    Countdown(
        time,
        [this, time] {
            const bool is_ready = Player().IsCurCakeGetRewardTimeOut();
            SetShown(panel(kCake), {"Button_get", "Image_info/cake_panel"}, is_ready);
            SetShown(panel(kCake), {"Button_quick", "Image_info/cake_prepare_image"}, !is_ready);
            // HandleCakeGet disables this button, and the refresh after the reward must bring it
            // back for the next batch.
            if (collect_) collect_->SetEnabled(true);
            SetText(time, Player().GetCurCakeRewardTime(false));
            return is_ready ? kCountdownOver : Player().GetCurCakeTimeUpdateDelta();
        },
        kCake);
}

void PropInfoView::LevelUpCake() {
    constexpr int kGradeUp = 31;
    // The menu is refreshed before the effect, so that the new star is already visible when the
    // effect plays on it.
    const auto raised = [this] {
        RefreshShopsCake();
        RefreshCakeMenu();
        if (Node* star = Star(panel(kCake), Player().cake_grade()))
            PlayOnce(panel(kCake), kGradeUp, star, {});
    };
    // If the upgrade fails, the menu closes before the shop opens, so that it doesn't lie over the
    // shop.
    Economy().LevelUpCake(raised, [this] {
        ExitCakeMenu();
        OpenShop({.by_player = false});
    });
}

// Collects the batch, for the menu and for the store alike. If a batch doesn't fit, the first
// call, with `in_menu` true, only opens the store; its button calls again with false, which skips
// that check. Otherwise the store would be asked for again and again and nothing collected.
void PropInfoView::HandleCakeGet(bool in_menu) {
    PlayerInfo& baker = Player();
    if (!baker.CanGetCurCakeReward()) return EconomyScreens::Say(kNoRoomOrNotReady);
    if (in_menu && baker.IsCurCakeRewardLess()) return EnterCakeStore();
    if (!IsPopupShown(kCake) && !IsPopupShown(kStore)) return;

    // The store opens over the menu, so while it shows, its button is the one that was pressed.
    Button* button = IsPopupShown(kStore) ? collect_rest_ : collect_;
    if (button) button->SetEnabled(false);
    // The reward is announced by the change in stock, not by the batch's size: if the stock goes
    // from 8 to 10, the tip says 2, even for a batch of 5.
    const int before = PlayerInfo::GetCurCakeNum();
    baker.GetCurCakeReward();
    RedDotMgr::GetInstance()->ResetRedDotState(red_dot::kShopFreeCake, 0);
    // The tip about the reward may end after the view is gone. Only the view's part is guarded;
    // the shop's button is refreshed in any case.
    const Callback refill = WhileAlive(this, [this] {
        // Starts the countdown for the next batch, which ended when this one became ready.
        RefreshCakeTime();
        RefreshCakeMenu();
        if (IsPopupShown(kStore)) HidePopup({}, kStore);
    });
    EconomyManager::GetPropRewardTips(
        BoosterId::kCake, PlayerInfo::GetCurCakeNum() - before, [refill] { RefreshShopsCake(), refill(); },
        Find(button, "Image_icon"));
}

// Asks before a batch that only partly fits is collected. Leaving by the cross or the mask takes
// nothing, since only HandleCakeGet collects, and the batch stays where it is.
void PropInfoView::EnterCakeStore() {
    if (!ShowPopup("EnterCakeStore", {}, kStore)) return;
    SetText(Find<Text>(panel(kStore), "Image_info/kc_tips"), Stock());
    SetText(Find<Text>(panel(kStore), "Text_tips"), Player().GetCurCakeRewardLessTips());
    SetText(Find<Text>(collect_rest_, "Text_num"), std::to_string(Player().GetCurCakeLessReward()));

    auto* close = Find<Widget>(panel(kStore), "Image_close");
    const auto leave = [this] { HidePopup({}, kStore); };
    OnMaskTap(leave, kStore);
    OnPress(close, leave);
    OnClick(collect_rest_, [this] { HandleCakeGet(false); });
    PopIn({collect_rest_}, close);
}
