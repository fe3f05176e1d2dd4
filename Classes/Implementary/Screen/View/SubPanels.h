// The panels open inside one view, as a stack. As a DataCache it also holds values that others leave for the
// view before it is shown.
#pragma once

#include <functional>
#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Shared/Tools/DataCache.h"

class SubPanels : public DataCache {
public:
    virtual ~SubPanels() = default;

    // What follows when a panel is left; ExitView explains it.
    enum EViewAction { EViewAction_Close = 0, EViewAction_HandOver = 1, EViewAction_Switch = 2 };
    using Closer = std::function<void(Callback)>;

    void EnterMenu(EView first, Callback open, Callback close);
    void RegisterFun(Callback open, Callback close);
    void EnterView(EView panel);
    // Leaves `panel`, or the top one for -1. Close runs the menu's close callback after the last panel;
    // HandOver gives that callback to the closer; Switch leaves the top panel for `panel`.
    void ExitView(EView panel, EViewAction action, Closer closer = {});
    void ClearCurLayouts() { panels_.clear(); }
    void PushCurLayout(EView panel);
    void PopCurLayout();
    EView GetCurLayoutId() const;  // 0 when nothing is open
    bool IsLastLayout() const { return panels_.size() == 1; }
    void ResetViewData();
    void call_func() { Run(open_); }
    void call_func_close() { Run(close_); }

    // --- What a view does when one of its panels comes and goes. ExitViewAction runs `done` at the end.
    virtual void InitMenu() {}
    virtual void EnterViewAction(EView panel) {}
    virtual void ExitViewAction(EView panel, Callback done) {}
    virtual void LockBtnsUI() {}
    virtual void UnlockBtnsUI() {}

private:
    Callback open_, close_;
    std::vector<EView> panels_;  // the top one last
};
