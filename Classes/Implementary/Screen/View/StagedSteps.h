// What the staged fills share. See StagedFills.h.
#pragma once

#include "Implementary/Screen/View/StagedFills.h"
#include "engine/widgets/ScrollView.h"

struct Steps {
    int count = 0, per_step = 1;
    float interval = 0;
    float start = 0;       // seconds until the first step
    bool at_once = false;  // the first step runs inside the call
    std::function<void(int index)> make;
    Callback on_first, on_last;  // come without anything to make, too
};
float RunSteps(Node* view, Steps steps);  // answers when the next steps may start

Ref<Widget> CopyCell(Widget* cell);  // shown; the layout's is hidden
constexpr int kCellOrder = 100;      // above the backdrops
void AddCell(ScrollView* view, const Ref<Widget>& cell);
void EnableCells(ScrollView* view);

// The backdrop of the row that begins with a cell has a tag of its own.
constexpr int kBackdropTag = 2324435;
Node* AddBackdrop(ScrollView* view, const CellGrid& grid, int index, Vec2 place);

int Lines(const CellGrid& grid);
// From the place of the first cell.
Vec2 WayToCell(const CellGrid& grid, int index, Vec2 size, bool across = false);
