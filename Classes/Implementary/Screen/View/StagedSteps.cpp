/*
 * Spreads the making of cells over delayed actions of one node, and holds the helpers that copy,
 * place and tag cells and backdrops. The steps share one constant plan, which lives until the last
 * of them is gone. Cells join the view disabled, and EnableCells is for the caller's last step.
 */
#include "Implementary/Screen/View/StagedSteps.h"

#include <algorithm>
#include <memory>

#include "Core/Common.h"
#include "Shared/Tools/ActionCollection.h"

float RunSteps(Node* view, Steps steps) {
    steps.per_step = std::max(1, steps.per_step);  // callers pass the count, perhaps 0, to make all in one
    const auto plan = std::make_shared<const Steps>(std::move(steps));
    float secs = plan->start;
    // Runs at least once, so both callbacks come even with a count of 0. Ten cells, 4 per step and
    // an interval of 0.1 give steps at 0, 0.1 and 0.2 seconds, and 0.3 is returned.
    for (int first = 0; first == 0 || first < plan->count; first += plan->per_step) {
        const Callback step = [plan, first] {
            const int end = std::min(first + plan->per_step, plan->count);
            for (int index = first; index < end; ++index) plan->make(index);
            if (first == 0) Run(plan->on_first);
            if (end == plan->count) Run(plan->on_last);
        };
        if (first == 0 && plan->at_once)
            step();
        else
            Common::SharedActionCollection()->DelayTimeFunc(view, secs, step);
        secs += plan->interval;
    }
    return secs;
}

Ref<Widget> CopyCell(Widget* cell) {
    const Ref<Node> copy = cell->Clone();
    copy->Show();
    cell->Hide();
    return static_cast<Widget*>(copy.get());
}

void AddCell(ScrollView* view, const Ref<Widget>& cell) {
    view->AddChild(cell, kCellOrder);
    cell->SetEnabled(false);
}

void EnableCells(ScrollView* view) {
    for (const Ref<Node>& child : view->Children())
        if (auto* cell = dynamic_cast<Widget*>(child.get())) cell->SetEnabled(true);
}

Node* AddBackdrop(ScrollView* view, const CellGrid& grid, int index, Vec2 place) {
    const Ref<Widget> backdrop = CopyCell(grid.backdrop);
    backdrop->SetPosition(place + grid.backdrop_offset);
    backdrop->SetTag(kBackdropTag + index);
    view->AddChild(backdrop, 10);
    return backdrop;
}

int Lines(const CellGrid& grid) {
    // Rounds up: 7 cells in 3 columns take (7 + 2) / 3 = 3 lines. `columns` must be at least 1.
    return (std::max(grid.count, grid.least) + grid.columns - 1) / grid.columns;
}

Vec2 WayToCell(const CellGrid& grid, int index, Vec2 size, bool across) {
    const auto line = static_cast<float>(index / grid.columns);
    const auto place = static_cast<float>(index % grid.columns);
    if (across) return {line * (size.x + grid.spacing.y), -place * (size.y + grid.spacing.x)};
    return {place * (size.x + grid.spacing.x), -line * (size.y + grid.spacing.y)};
}
