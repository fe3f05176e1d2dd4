// The bar above the daily tasks: a step for each day on which all were done.
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Ready once a day's tasks are all complete, and until the reward is taken. Leave, OnTarget and
// the rocking target all depend on this one test.
bool DailyTaskMenuView::CanGetCycleReward() {
    return !DailyTasks().is_cycle_reward_got() && DailyTasks().IsTodayTaskAllComplete();
}

void DailyTaskMenuView::UpdateTaskCycleShow() {
    if (!bar_) return;
    const int today = DailyTasks().cycle_step(), done = DailyTasks().GetTodayTaskFinishNum();
    const bool is_taken = DailyTasks().is_cycle_reward_got();
    // The first step lies at the left end and the last at the right, so there is one gap fewer
    // than steps. With five steps, day 3 gives (3 - 1) / 4 = 0.5: the bar is half full and the
    // marker stands in the middle.
    const float share = (today - 1.f) / (kSteps - 1);
    if (LoadingBar* passed = Find<LoadingBar>(bar_, "LoadingBar_bigBarProgress"))
        passed->SetPercent(100 * share);

    Node* marker = Find(bar_, "Image_curDayBarBg");
    for (Node* node : {marker, Find(bar_, "Text_today")})
        if (node) node->SetX(share * bar_->Size().x);
    SetShown(marker, !is_taken);
    SetText(Find<Text>(marker, "Text_progress"),
            std::to_string(done) + "/" + std::to_string(DailyTaskList::kTasks));
    if (LoadingBar* bar = Find<LoadingBar>(marker, "LoadingBar_curDayProgress"))
        bar->SetPercent(100.f * done / DailyTaskList::kTasks);

    for (int step = 1; step <= kSteps; ++step) {
        Node* dot = Find(bar_, "Image_dot" + std::to_string(step));
        // Today's dot gives way to the marker until the reward is taken. Then the marker goes, and
        // the dot returns with its tick.
        SetShown(dot, step != today || is_taken);
        SetShown(Find(dot, "Image_gou"), step < today || (step == today && is_taken));
        // Steps count from 1, the vector from 0. A target missing from the layout is a null entry.
        Widget* target = targets_[step - 1];
        if (!target) continue;
        // The last step keeps the picture from the layout, since OnTarget opens a preview of its
        // contents instead.
        if (const RewardIcons icons = IconsOf(Goods(DailyTaskList::CycleReward(step)));
            step < kSteps && !icons.empty())
            FillRewardCell(target, icons.front());
        if (step != today) continue;
        if (CanGetCycleReward()) Animations().RockNode(target, 2, true, 0.1f);
        if (!is_taken) continue;
        // Stopping the rocking leaves the target at whatever angle and size it had reached, so
        // both are put back.
        target->StopAllActions();
        target->SetRotation(0);
        target->SetScale(1);
    }
}

// A tap on today's target collects if the reward is ready. Otherwise only the last target reacts,
// with its preview.
void DailyTaskMenuView::OnTarget(int step) {
    constexpr Vec2 kBesideTarget{5, 10};
    if (step == DailyTasks().cycle_step() && CanGetCycleReward())
        GetCycleReward({});
    else if (step == kSteps)
        OpenRewardPreview(DailyTaskList::CycleReward(step), targets_.back()->AnchorToWorld() + kBesideTarget);
}

void DailyTaskMenuView::GetCycleReward(const Callback& shown) {
    // Read once at the start, so that storing the reward can't change which step is paid, drawn
    // and shown below.
    const int step = DailyTasks().cycle_step();
    const bool is_big = step == kSteps;
    // The big reward, too, is stored before its panel shows: the day may end while the panel is open.
    ExecuteReward(is_big ? nullptr : targets_[step - 1], DailyTaskList::CycleReward(step), true,
                  [] { DailyTasks().GetTaskCycleReward(); });
    DailyTasks().CheckRedDotStatus();
    DailyTasks().ReportFinishTodayCycleTask();
    UpdateTaskCycleShow();
    // A small reward flies from its target, and `shown` runs without waiting for it. The big one
    // was paid silently above, so this second call carries no mark and serves to open the panel.
    if (!is_big) return Run(shown);
    Economy().PayReward(
        {.goods = Goods(DailyTaskList::CycleReward(step)), .way = Payout::Shown, .done = shown});
}
