// Steps, cells and backdrops for StagedFills.h, which fills scroll views a few cells at a time.
#pragma once

#include "Implementary/Screen/View/StagedFills.h"
#include "engine/widgets/ScrollView.h"

struct Steps {
    int count = 0, per_step = 1;
    float interval = 0;
    float start = 0;       // seconds until the first step
    bool at_once = false;  // the first step runs inside the call
    std::function<void(int index)> make;
    Callback on_first, on_last;  // run even if there is nothing to make
};
float RunSteps(Node* view, Steps steps);  // returns the seconds until the next steps may start

Ref<Widget> CopyCell(Widget* cell);  // the copy shows, the layout's cell is hidden
constexpr int kCellOrder = 100;      // above the backdrops
void AddCell(ScrollView* view, const Ref<Widget>& cell);
void EnableCells(ScrollView* view);

// A row's backdrop has this tag plus the index of the row's first cell.
constexpr int kBackdropTag = 2324435;
Node* AddBackdrop(ScrollView* view, const CellGrid& grid, int index, Vec2 place);

int Lines(const CellGrid& grid);
// The way from the first cell to cell `index`.
Vec2 WayToCell(const CellGrid& grid, int index, Vec2 size, bool across = false);
