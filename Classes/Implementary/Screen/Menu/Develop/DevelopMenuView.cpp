/*
 * Joins the floating button, the page behind it and the boxes above the page. A touch on the
 * button goes to DragButton, which moves it or, for a tap, opens the page; opening fills the page
 * from the tables and hides the screen's own buttons, and ExitDevMenu brings those back. Outside
 * developer mode InitView removes the button and the page and sets both pointers to null, so later
 * code has to allow for that. The input boxes and the day works are popups, reached by their ids.
 */
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Develop/DayWorksEditor.h"
#include "Implementary/Screen/Menu/Develop/DevButtons.h"
#include "Implementary/Screen/Menu/Develop/DevEntries.h"
#include "Implementary/Screen/Menu/Develop/DevSwitches.h"
#include "Implementary/Screen/Menu/Develop/LevelTuning.h"
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ASTController.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ScrollView.h"

REGISTER_VIEW(DevelopMenuView)

namespace {

constexpr float kTapReach = 5;  // a finger that moves less has tapped

}  // namespace

DevelopMenuView::DevelopMenuView(EViewId id) : PopupView(id) {}
DevelopMenuView::~DevelopMenuView() = default;

void DevelopMenuView::InitView(Node* root) {
    // The ids of these popups aren't kept: EnterInput and ExitInput get them from
    // DevInputs::PanelOf.
    for (const char* panel : DevInputs::kPanels)
        BindPopup(root, {.mask = panel,
                         .on_back = Popup::Ignore,
                         .counts = false,
                         .closable = false,
                         .gives_up = false,
                         .sound_out = 4});
    day_works_ = BindPopup(root, {.mask = "Panel_day_work",
                                  .on_back = Popup::Ignore,
                                  .counts = false,
                                  .closable = false,
                                  .gives_up = false});
    Bind(root, {{"Panel_dev", button_}, {"Panel_dev_menu", page_}, {"Node_achievement", work_steps_}});
    tuning_ = std::make_unique<LevelTuning>(Find<Widget>(root, "Panel_level_process_select"));
    SetShown({page_, work_steps_}, false);
    // Comes after Bind, which sets both pointers. They are cleared because the removed widgets
    // must not be used again.
    if (!User().is_dev_) {
        for (Node* of_developers : {static_cast<Node*>(button_), static_cast<Node*>(page_)})
            if (of_developers) of_developers->Remove();
        button_ = nullptr, page_ = nullptr;
    }
    ASTController::SharedController()->Launch();
}

void DevelopMenuView::RefreshData() {
    PopupView::RefreshData();
    tuning_->Hide();
    SetShown(work_steps_, false);
    // The stored place may come from a screen of another size; PlaceButton brings it back inside
    // this one.
    PlaceButton(User().dev_button_position_);
}

void DevelopMenuView::Open() {
    if (button_) button_->SetTouchHandler([this](Widget*, TouchPhase phase) { DragButton(phase); });
    // The steps count from 0 and the widgets from 1: Button_reward1 sets step 0, Button_reward4
    // sets step 3.
    for (int step = 0; step < 4; ++step)
        AddClickListener(Find<Widget>(work_steps_, "Button_reward" + std::to_string(step + 1)), [step] {
            ChapterWorks().SetWorksPrograss(step);
            // The step is set even when there is no works menu to redraw.
            if (AchievementMenuView* works = Views().GetExistAchievementMenuView())
                works->RefreshChapterWorks(AchievementMenuView::kSameEntry);
        });
}

// --- The button

void DevelopMenuView::PlaceButton(Vec2 place) {
    if (!button_) return;
    // Keeps the whole button on the screen, with its position taken as its centre. A button 80
    // wide on a screen 1000 wide can have x from 40 to 960. The button must not be larger than the
    // screen, since std::clamp needs its lower bound not to exceed the upper one.
    const Vec2 half = button_->Size() * 0.5f, screen = Stage::Get().DesignSize();
    button_->SetPosition(std::clamp(place.x, half.x, screen.x - half.x),
                         std::clamp(place.y, half.y, screen.y - half.y));
}

// Began stores how far the button lies from the finger, and Moved adds that to the finger's new
// place, so the button doesn't jump under the finger. With the button at (100, 100) and the finger
// at (110, 95), the offset is (-10, 5); a finger at (210, 95) then puts it at (200, 100). On
// lifting, a move shorter than kTapReach opens the page, and a longer one saves the place.
void DevelopMenuView::DragButton(TouchPhase phase) {
    const Touch& touch = button_->CurrentTouch();
    // A cancelled touch counts as an end only if the finger was really lifted; other cancelled
    // touches neither open the page nor save a place.
    const bool lifted = phase == TouchPhase::Ended || (phase == TouchPhase::Cancelled && touch.lifted);
    if (phase == TouchPhase::Began)
        finger_to_button_ = button_->AnchorToWorld() - touch.start;
    else if (phase == TouchPhase::Moved)
        PlaceButton(button_->Parent()->FromWorld(touch.now + finger_to_button_));
    else if (lifted && (touch.now - touch.start).Length() < kTapReach)
        EnterDevMenu();
    else if (lifted)
        User().RecordDevBtnPos(button_->Position());
}

// Developer mode can be switched off while the button still exists, so the mode is asked each time
// the button would come back.
void DevelopMenuView::ShowBtnsUI() { SetShown(button_, User().is_dev_); }
void DevelopMenuView::HideBtnsUI() { SetShown(button_, false); }

// --- The page

void DevelopMenuView::EnterDevMenu() {
    if (!page_) return;
    page_->Show();
    // The refresh sets the size of the scrolled area, so the jump back to its start comes after
    // it.
    RefreshDevMenu();
    page_->JumpTo({});
    CurrentScreen()->HideBtnsUI();
}

void DevelopMenuView::ExitDevMenu() {
    // The page may be null here. The screen's buttons come back all the same.
    SetShown(page_, false);
    CurrentScreen()->ShowBtnsUI();
}

void DevelopMenuView::RefreshDevMenu() {
    if (!page_) return;
    // The width follows the page, so there is nothing to scroll sideways; the height of the
    // content stays.
    page_->SetContainerSize({page_->Size().x, page_->ContainerSize().y});
    DevSwitches::Refresh(*this);
    DevEntries::Refresh(*this);
    DevButtons::Refresh(*this);
    // Has to be last: the refreshes before it can show again what it hides.
    DevSwitches::HideForDemonstrations(*this);
}

bool DevelopMenuView::IsCurUIShow() { return IsShown(page_); }

void DevelopMenuView::RefreshDataOnScreenSizeChanged(Vec2) {
    if (!button_) return;
    // Placing the button where it already is applies the limits of the new screen size.
    PlaceButton(button_->Position());
    if (IsShown(page_)) RefreshDevMenu();
}

// --- Boxes over the page

void DevelopMenuView::EnterInput(DevInput input) {
    const Id id = DevInputs::PanelOf(input);
    // The box is filled only if the popup has really opened.
    if (ShowPopup("", {}, id)) DevInputs::Fill(*this, input, panel(id));
}

void DevelopMenuView::EnterDayWorks() {
    if (!ShowPopup("", {}, day_works_)) return;
    FillDayWorks(panel(day_works_));
    for (const char* way_out : {"Button_return", "Image_close"})
        AddTouchListener(Find<Widget>(panel(day_works_), way_out), [this] { ExitDayWorks(); });
}

void DevelopMenuView::StartLevel() { tuning_->Enter(); }
void DevelopMenuView::ShowWorkSteps(bool shown) {
    // The buttons need both developer mode and the free economy, whatever the caller asks for.
    SetShown(work_steps_, shown && User().is_dev_ && User().is_economy_free_);
}
