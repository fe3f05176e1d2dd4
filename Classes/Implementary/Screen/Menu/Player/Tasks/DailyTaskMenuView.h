// The day's tasks as three cards, below the bar of five days with a reward each. Leaving collects what is
// ready. The cards and the bar have a source file each.
#pragma once

#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Screen/PopupView.h"

class RewardInfo;
class StaticDayWork;

class DailyTaskMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `on_go` runs instead of `on_close` when the player is led to a task. On purpose: without an `on_close`,
    // `on_go` doesn't run either. Returns false if the menu is open already.
    bool EnterDailyTask(Callback on_close = {}, Callback on_go = {});
    void ExitDailyTask(Callback go = {});
    void SetCloseFunc(Callback on_close) { on_close_ = std::move(on_close); }
    void EnterTaskHelp();
    void ExitTaskHelp() { HidePopup({}, kHelp); }

    void InitView(Node* root) override;
    void AddListeners() override;
    void LockBtnsUI() override { SetLocked(true); }
    void UnlockBtnsUI() override { SetLocked(false); }

private:
    enum : Id { kTasks, kHelp };
    static constexpr int kSteps = DailyTaskList::kCycleSteps;

    // Owned by the layout.
    struct Card {
        Node *node = nullptr, *finished = nullptr;
    };

    void SetLocked(bool locked);
    // Collects the rewards that are ready, lets them fly for `secs`, and closes.
    void Leave(float secs, Callback go = {});
    void EndDay();

    // --- Cards
    void UpdateDailyTaskShow();
    void UpdateTaskNode(const Card& card, const Ref<DailyTaskInfo>& task);
    void Collect(const Card& card, DailyTaskInfo& task);
    bool GetTaskReward(Node* node, DailyTaskInfo& task);
    bool CollectTasks();
    static void ExecuteReward(Node* from, const RewardInfo* reward, bool of_cycle, Callback mark);
    void OnClickRefreshTask(const Ref<DailyTaskInfo>& task);
    void Exchange(const Ref<DailyTaskInfo>& task, const StaticDayWork* drawn, EInitiativeRefreshType kind,
                  bool reports_failure);

    // --- The bar. Steps count from 1.
    static bool CanGetCycleReward();
    void UpdateTaskCycleShow();
    void OnTarget(int step);
    // `shown` runs when the big reward's panel has closed, and at once for a small reward.
    void GetCycleReward(const Callback& shown);

    Callback on_close_, on_go_;
    bool is_leaving_ = false, is_asking_ = false;
    int collected_ = 0;  // rewards collected by a tap
    std::vector<Card> cards_;
    std::vector<Widget*> targets_;
    Node* bar_ = nullptr;
    Button *close_ = nullptr, *help_ = nullptr;
};
