// Fills scroll views and lists with copies of the layout's cells, a few at a time, so that a long list
// doesn't hold up a frame. Until the last cell is there, cells take no touches and the view doesn't glide.
//
// The steps are actions of the view. Filling the view again, or stopping its actions, ends a fill half-way,
// and the fill's callbacks don't run.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class ListView;
class Node;
class ScrollView;
class Widget;

// Cells in rows, from the top left.
struct CellGrid {
    Widget* cell = nullptr;  // the layout's cell to copy; a fill hides it
    int count = 0;
    int least = 0;  // makes room for at least so many
    int columns = 1;
    int margin = 0;
    Vec2 spacing;
    int per_step = 1;
    Widget* backdrop = nullptr;  // behind the middle of each row
    Vec2 backdrop_offset;
};

struct GridFill {
    float interval = 0;  // seconds between two steps
    std::function<void(int index, Widget* cell)> fill;
    Callback on_first_step;
    std::function<Node*()> locate;  // called when all cells are there: returns the cell to scroll to, or null
    bool animated = true;
    int top = 0;                               // moves the cells up
    Widget* extra = nullptr;                   // one more cell at the end
    std::function<Widget*(int index)> choose;  // another cell of the layout to copy, or null
};

// For a grid that has cells already.
struct GridGrowth {
    int existing = 0;
    std::function<Widget*(int index)> find;
    std::function<void(int index, Widget* cell)> set_up;  // runs for a new cell, before it is filled
};

struct SingleFill {
    int count = 0;
    float interval = 0;
    std::function<Widget*(int index)> make;  // the layout's cell to copy
    std::function<Vec2(int index, Widget* cell)> place;
    Callback on_first;
    std::function<Node*()> locate;
    bool animated = true;
};

struct ListFill {
    Widget* row = nullptr;
    int count = 0, per_step = 1;
    float interval = 0;
    std::function<bool(int index, Widget* row)> fill;  // whether the list takes the row
    Callback on_first_step;
    std::function<int()> locate;  // the row to scroll to; -1 is the first
    bool animated = true;
};

// Several grids, one after another in the direction of scrolling. In a horizontal view their rows are
// columns: `margin` is at the top, and the spacing's y lies between columns.
struct GroupFill {
    float interval = 0;
    std::function<void(int group, int index, Widget* cell)> fill;
    std::function<void(int group)> on_group;  // runs after the group's first step
    std::function<Node*(int group)> locate;
    Callback done;
    bool animated = true;
    float lead = 0, gap = 0;                    // space before the first group, and around each
    std::function<void(int group)> on_nearest;  // at each move: the group nearest to the view's middle
};

class StagedFills {
public:
    static void InitScrollItemsForSubstep(ScrollView* view, const CellGrid& grid, const GridFill& fill);
    // `places`: column and row of each cell; if empty, two rows. Columns stand two cells apart.
    static void InitScrollItemsForSubstep2(ScrollView* view, const CellGrid& grid, const GridFill& fill,
                                           const std::vector<std::pair<int, int>>& places);
    // Makes the first cells inside the call. `grid.count` is the number of new cells.
    static void AddScrollItemsForSubstep(ScrollView* view, const CellGrid& grid, const GridFill& fill,
                                         const GridGrowth& growth);
    static void AddScrollItemsForSubstepOneByOne(ScrollView* view, const SingleFill& fill);

    static void InitListItemsForSubstep(ListView* list, const ListFill& fill, float margin, bool pop_in);
    static void AddListItemsForSubstep(ListView* list, const ListFill& fill);

    static void InitScrollGroupItemsForSubstep(ScrollView* view, const std::vector<CellGrid>& groups,
                                               const GroupFill& fill);
};
