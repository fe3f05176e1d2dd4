/*
 * Opens and closes the daily task menu with its help popup, and decides what happens on the way
 * out. EnterDailyTask stores the caller's callbacks, sets the listeners and has the cards and the
 * bar drawn. The close button and the way to a task pass through Leave, which collects what is
 * ready and then calls ExitDailyTask, at once or after a delay. The end of the day skips the
 * collecting and calls ExitDailyTask directly. is_leaving_ keeps a second departure from starting,
 * and each opening resets it.
 */
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(DailyTaskMenuView)

void DailyTaskMenuView::InitView(Node* root) {
    BindPopup(
        root,
        {.mask = "Panel_daily_task", .panel = "Panel_bg", .back_keys = {"Button_close"}, .gives_up = false});
    BindPopup(root, {.mask = "Panel_task_help",
                     .back_keys = {"Text_continue"},
                     .counts = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .sound_out = 4});
    Bind(panel(), {{"Button_close", close_},
                   {"Image_titleBg/Button_help", help_},
                   {"Panel_big_task/Image_bigBarBg", bar_}});
    for (int card = 1; card <= DailyTaskList::kActive; ++card)
        cards_.push_back({Find(panel(), "Panel_small_task/Image_task" + std::to_string(card)),
                          Find(panel(), "Panel_small_task/Image_finish" + std::to_string(card))});
    // A target that isn't found is still stored as null, so that step N stays at index N - 1.
    for (int step = 1; step <= kSteps; ++step)
        targets_.push_back(Find<Widget>(bar_, "Image_bigTarget" + std::to_string(step)));
}

void DailyTaskMenuView::AddListeners() {
    AddListener(DailyTaskList::kCloseViewEvent, [this](void*) { EndDay(); });
}

bool DailyTaskMenuView::EnterDailyTask(Callback on_close, Callback on_go) {
    constexpr float kUntilCollected = 1.5f;
    // on_close_ is emptied before it runs, so it runs once, and it may open the menu again without
    // its new callback being overwritten. The callbacks are stored only after the popup has
    // opened, so a refused call leaves those of the open menu alone.
    if (!ShowPopup("EnterDailyTask", [this] { Run(std::exchange(on_close_, {})); })) return false;
    on_close_ = std::move(on_close);
    on_go_ = std::move(on_go);
    is_leaving_ = is_asking_ = false;
    OnClick(close_, [=, this] { Leave(kUntilCollected); });
    OnClick(help_, [this] { EnterTaskHelp(); });
    for (int step = 1; step <= kSteps; ++step) OnPress(targets_[step - 1], [=, this] { OnTarget(step); });
    UpdateDailyTaskShow();
    UpdateTaskCycleShow();
    UnlockBtnsUI();
    Text* time = Find<Text>(panel(), "Image_cdBg/Text_cd");
    Countdown(time, [time] {
        SetText(time, DailyTasks().GetCurDayWorkLeftTimeStr());
        return 1.f;
    });
    return true;
}

void DailyTaskMenuView::ExitDailyTask(Callback go) {
    is_leaving_ = true;
    DropAnswers();
    // Must come before HidePopup, because the closing callback given to ShowPopup runs whatever
    // on_close_ holds by then.
    if (go && on_close_ && on_go_) on_close_ = on_go_;
    HidePopup(std::move(go));
}

// The buttons are looked up on each call, and any that the layout lacks are skipped.
void DailyTaskMenuView::SetLocked(bool locked) {
    std::vector<Widget*> buttons{close_, help_};
    buttons.insert(buttons.end(), targets_.begin(), targets_.end());
    for (const Card& card : cards_)
        for (const char* name : {"Button_execute", "Button_refresh"})
            buttons.push_back(Find<Widget>(card.node, name));
    for (Widget* button : buttons)
        if (button) button->SetTouchOn(!locked);
}

void DailyTaskMenuView::Leave(float secs, Callback go) {
    // Only the first call goes on. A second tap during the delay would otherwise collect and close
    // again.
    if (std::exchange(is_leaving_, true)) return;
    const Callback exit = WhileOpen([this, go] { ExitDailyTask(go); });
    // The tasks are collected before the bar's reward is tested. If that reward is ready, the menu
    // closes `secs` after it has been shown. If only tasks were collected, it waits `secs`, and
    // with nothing collected it closes at once.
    const bool has_collected = CollectTasks();
    if (CanGetCycleReward())
        GetCycleReward([=] { DelayTimeFunc(secs, exit); });
    else if (has_collected)
        DelayTimeFunc(secs, exit);
    else
        exit();
    // The buttons stay locked while the rewards fly, and the next EnterDailyTask unlocks them.
    LockBtnsUI();
}

// Closes the menu without collecting: DailyTaskList has already dropped the tasks that the cards show.
void DailyTaskMenuView::EndDay() {
    if (!IsPopupShown()) return;
    // The message box is shared with other screens, so it is closed only while it asks this menu's
    // question.
    if (MsgBoxView* box = Views().GetExistMsgBoxView(); box && is_asking_) box->ExitMsg();
    if (IsPopupShown(kHelp)) ExitTaskHelp();
    ExitDailyTask();
}

void DailyTaskMenuView::EnterTaskHelp() {
    if (!ShowPopup("EnterTaskHelp", {}, kHelp)) return;
    for (Widget* area : {mask(kHelp), panel(kHelp), Find<Widget>(panel(kHelp), "Text_continue")})
        OnTap(area, [this] { ExitTaskHelp(); });
}

// False if there is no view or the menu is already open. In either case the caller's continuations
// aren't taken over.
bool OpenDailyTasks(const Continuations& ways) {
    DailyTaskMenuView* view = Views().GetDailyTaskMenuView();
    return view && view->EnterDailyTask(ways.next, ways.finish);
}
