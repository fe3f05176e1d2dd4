/*
 * Keeps a stack of open panels and locks the buttons whenever one enters or leaves. ExitView
 * passes ExitViewAction a callback that unlocks them and then, depending on the action, enters
 * another panel or runs the closing callback.
 */
#include "Implementary/Screen/View/SubPanels.h"

#include <algorithm>

#include "engine/base/Log.h"

void SubPanels::EnterMenu(EView first, Callback open, Callback close) {
    ClearCurLayouts();
    RegisterFun(std::move(open), std::move(close));
    InitMenu();
    EnterView(first);
}

void SubPanels::RegisterFun(Callback open, Callback close) {
    open_ = std::move(open);
    close_ = std::move(close);
}

void SubPanels::EnterView(EView panel) {
    LockBtnsUI();
    PushCurLayout(panel);
    EnterViewAction(panel);
}

void SubPanels::PushCurLayout(EView panel) {
    // A panel already in the stack keeps its place and doesn't move to the top.
    if (std::find(panels_.begin(), panels_.end(), panel) == panels_.end()) panels_.push_back(panel);
}

void SubPanels::PopCurLayout() {
    if (!panels_.empty()) panels_.pop_back();
}

EView SubPanels::GetCurLayoutId() const {
    if (panels_.empty() && DeveloperMode()) LogFault("GetCurLayoutId: no panel is open");
    return panels_.empty() ? 0 : panels_.back();
}

void SubPanels::ExitView(EView panel, EViewAction action, Closer closer) {
    LockBtnsUI();
    EView leaving = panel == -1 ? GetCurLayoutId() : panel;
    Callback done;
    if (action == EViewAction_HandOver) {
        done = [this, closer] {
            UnlockBtnsUI();
            if (closer) closer(close_);
        };
    } else if (action == EViewAction_Switch) {
        // In a switch, `panel` is the one to enter; the top one leaves.
        leaving = GetCurLayoutId();
        PopCurLayout();
        done = [this, panel, closer] {
            UnlockBtnsUI();
            EnterView(panel);
            if (closer) closer({});
        };
    } else {
        // The top panel leaves the stack even if another one was named.
        done = [this, last = IsLastLayout()] {
            // `last` was read before the pop, while the leaving panel still counted. `close_` runs
            // as a copy, since it may lead to ResetViewData, which empties the member.
            UnlockBtnsUI();
            if (last) Run(Callback(close_));
        };
        PopCurLayout();
    }
    ExitViewAction(leaving, std::move(done));
}

void SubPanels::ResetViewData() {
    panels_.clear();
    open_ = close_ = nullptr;
}
