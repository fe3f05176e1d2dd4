// The three cards of the daily tasks: filling, collecting and exchanging them.
#include "Core/Names/TextIds.h"
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// The list may hold fewer tasks than there are cards. The empty Ref makes UpdateDailyTaskShow hide
// both nodes of such a card.
Ref<DailyTaskInfo> TaskAt(size_t place) {
    return place < DailyTasks().tasks().size() ? DailyTasks().tasks()[place] : Ref<DailyTaskInfo>();
}

// The price is the entry at index 1 of the constant's list. The question and the payment both ask
// here, so they name the same amount.
int ExchangePrice() {
    IntList paid;
    Constants().constant_value_vector(ConstantId::kPaidTaskExchanges, paid);
    return EntryOr0(paid, 1);
}

}  // namespace

// Each place shows either the finished picture or the task, or neither if it has no task. Cards
// follow the order of the list, so after a sort a card may show another task, and its listeners
// are set again with that task.
void DailyTaskMenuView::UpdateDailyTaskShow() {
    for (size_t place = 0; place < cards_.size(); ++place) {
        const Ref<DailyTaskInfo> task = TaskAt(place);
        SetShown(cards_[place].finished, task && task->is_reward_got());
        SetShown(cards_[place].node, task && !task->is_reward_got());
        if (IsShown(cards_[place].node)) UpdateTaskNode(cards_[place], task);
    }
}

void DailyTaskMenuView::UpdateTaskNode(const Card& card, const Ref<DailyTaskInfo>& task) {
    constexpr EStringId kGo = 30512;
    constexpr float kUntilCollected = 1.2f;
    Node* node = card.node;
    const StaticDayWork& row = *task->static_daywork();
    SetText(Find<Text>(node, "Text_taskDesc"),
            task->GetDescribe() + (User().is_dev_ ? "(" + std::to_string(row.id()) + ")" : ""));
    RefreshImageResId(Find<ImageView>(node, "Image_taskType"), row.icon_id());
    const int goal = task->GetProgressMax();
    SetText(Find<Text>(node, "Image_progressBarBg/Text_progress"),
            std::to_string(task->progress()) + "/" + std::to_string(goal));
    // The floating-point factor keeps the fraction: 3 of 4 gives 75. A goal of 0 is raised to 1,
    // as dividing by it would give no usable percentage.
    if (LoadingBar* bar = Find<LoadingBar>(node, "Image_progressBarBg/LoadingBar_taskProgress"))
        bar->SetPercent(100.f * task->progress() / std::max(goal, 1));
    ShowRewardCells(Find(node, "Panel_rewards"), Goods(task->GetRewardInfo()));

    Button* refresh = Find<Button>(node, "Button_refresh");
    // A task can be exchanged once at most, and not after it is complete, when its reward is
    // waiting.
    SetShown(refresh, !task->IsComplete() && !task->has_refreshed());
    OnClick(refresh, [this, task] { OnClickRefreshTask(task); });

    Button* execute = Find<Button>(node, "Button_execute");
    if (!execute) return;
    SetText(Find<Text>(execute, "Text_execute"), task->IsComplete() ? TextId::kCollectReward : kGo);
    const std::string look = task->IsComplete() ? "ui/button-60-green-" : "ui/button-60-blue-";
    execute->SetFiles(look + "normal.png", look + "pressed.png", look + "disabled.png");
    // The listener copies the card's pointers and the Ref, so it stays bound to the task shown
    // here even if the list is sorted later. Completeness is asked again at the tap. An incomplete
    // task goes through Leave, which collects the other ready rewards before the player is led
    // away.
    OnClick(execute, [=, this] {
        if (task->IsComplete())
            Collect(card, *task);
        else
            Leave(kUntilCollected, [task] { Runtime().NavigateToDailyTaskExecution(task.get()); });
    });
}

// --- Collecting

// The next task waits, so that a hasty second tap doesn't press its button.
void DailyTaskMenuView::Collect(const Card& card, DailyTaskInfo& task) {
    constexpr float kUntilNext = 1;
    // False for a task that is unfinished or already paid, so a repeated tap changes nothing.
    if (!GetTaskReward(card.node, task)) return;
    // The two nodes are swapped by hand because the list has been sorted by now, and a full update
    // could put another task on this card at once.
    card.node->Hide();
    card.finished->Show();
    // Each collected reward restarts the wait. With taps at 0 s and 0.5 s, the first delay ends at
    // 1 s holding 1 while collected_ is 2, and does nothing. The second ends at 1.5 s and updates
    // all cards.
    DelayTimeFunc(kUntilNext, WhileOpen([this, collected = ++collected_] {
                      if (collected == collected_) UpdateDailyTaskShow();
                  }));
}

bool DailyTaskMenuView::GetTaskReward(Node* node, DailyTaskInfo& task) {
    // CollectTasks relies on this check, since it tries each card without looking at the state of
    // its task.
    if (!task.IsComplete() || task.is_reward_got()) return false;
    // The mark sets the flag first, then sorts and saves, so what is saved holds both the flag and
    // the new order.
    ExecuteReward(Find(node, "Panel_rewards"), task.GetRewardInfo(), false, [&task] {
        task.SetGetReward();
        DailyTasks().Sort();
        DailyTasks().SaveDailyTaskInfo();
    });
    DailyTasks().CheckRedDotStatus();
    DailyTaskList::ReportFinishDailyTask(task.static_daywork()->id(), task.static_daywork()->grade_type());
    UpdateTaskCycleShow();
    return true;
}

// Unlike Collect, this updates the cards at once. The result tells Leave whether it has to wait
// for flying rewards.
bool DailyTaskMenuView::CollectTasks() {
    bool has_collected = false;
    for (size_t place = 0; place < cards_.size(); ++place)
        if (const Ref<DailyTaskInfo> task = TaskAt(place); task && GetTaskReward(cards_[place].node, *task))
            has_collected = true;
    UpdateDailyTaskShow();
    return has_collected;
}

// Without a node to start from, the payment is silent. GetCycleReward uses that for the big
// reward, which gets a panel of its own. `mark` carries the change of state that belongs to the
// payment.
void DailyTaskMenuView::ExecuteReward(Node* from, const RewardInfo* reward, bool of_cycle, Callback mark) {
    Economy().PayReward({.goods = Goods(reward),
                         .sources = of_cycle ? RewardSource::kDailyCycle : RewardSource::kDailyTask,
                         .way = from ? Payout::AtOnce : Payout::Silent,
                         .from = from,
                         .mark = std::move(mark)});
}

// --- Exchanging

void DailyTaskMenuView::OnClickRefreshTask(const Ref<DailyTaskInfo>& task) {
    constexpr EStringId kForFree = 30555, kForGems = 30167, kExchange = 30168, kNoOtherTask = 319001;
    const EInitiativeRefreshType kind = DailyTasks().CheckInitiativeRefreshType();
    MsgBoxView* box = Views().GetMsgBoxView();
    if (kind == kNoRefresh || !box) return;
    // The replacement is drawn before the question, so the player isn't asked to pay when there is
    // nothing to exchange for. The same row is handed on to Exchange.
    const StaticDayWork* drawn = DailyTasks().DrawExchange(task.get());
    if (!drawn) return MsgBoxView::ShowTextMsgBox(kNoOtherTask);

    // EndDay reads is_asking_ to decide whether the message box is this menu's, so each answer,
    // and closing the box, must clear it.
    const Callback answered = WhileOpen([this] { is_asking_ = false; });
    // `by` is used only within this call, but the answer it builds runs after the call has
    // returned. The inner lambda therefore copies the task, the row and `answered` instead of
    // referring to them.
    const auto by = [&](EInitiativeRefreshType way, bool reports_failure) {
        return WhileOpen([=, this] {
            answered();
            Exchange(task, drawn, way, reports_failure);
        });
    };
    is_asking_ = true;
    const MsgText question = kind == kRefreshFree ? MsgText(kForFree) : MsgText(kForGems, ExchangePrice());
    // If a video can be watched, yes pays with gems and no starts the video. If the kind is video
    // but none can be watched, the box below offers gems only. Failures are reported just for the
    // box with the two ways.
    if (kind == kRefreshByVideo && User().CheckDayWorkUpdateVideo(false))
        box->EnterMsgWithFree(question, {.yes = by(kRefreshByGems, true),
                                         .no = by(kRefreshByVideo, true),
                                         .close = answered,
                                         .npc = MsgNpc::Waves});
    else
        box->EnterMsgWithOk(question, {.ok = by(kind == kRefreshFree ? kRefreshFree : kRefreshByGems, false),
                                       .close = answered,
                                       .npc = MsgNpc::Waves,
                                       .mask_is_ok = false,
                                       .caption = kExchange});
}

void DailyTaskMenuView::Exchange(const Ref<DailyTaskInfo>& task, const StaticDayWork* drawn,
                                 EInitiativeRefreshType kind, bool reports_failure) {
    constexpr int kExchangeVideo = 5;
    // Read before the exchange, so that both reports name the task the player wanted to give up.
    const int id = task->static_daywork()->id();
    // Not tied to the open menu, unlike `show`: an exchange that has been paid for takes place
    // even if the menu has closed meanwhile. Success is reported only if the list accepts the new
    // task.
    const Callback give = [=] {
        if (DailyTasks().ExchangeTask(task.get(), drawn, kind))
            DailyTaskList::ReportTryToRefreshTask(id, kind, true);
    };
    const Callback show = WhileOpen([this] { UpdateDailyTaskShow(); });
    const Callback failed = [=] {
        if (reports_failure) DailyTaskList::ReportTryToRefreshTask(id, kind, false);
    };
    // A free exchange takes the gem path with a price of 0, so it shares the callbacks of a paid
    // one.
    if (kind == kRefreshByVideo)
        Economy().ForVideo(kExchangeVideo, give, show, failed);
    else
        Economy().ForGems(kind == kRefreshByGems ? ExchangePrice() : 0, -1, give, show, failed);
}
