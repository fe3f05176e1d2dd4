// Lists of any length in a scroll view, shown with a handful of widgets: copies of one row of the layout,
// filled again as they leave the view at one end and are needed at the other. A row's tag is its number. Rows
// count from 0, columns of horizontal lists from 1.
//
// The scroll view is emptied first. The layout's row stands outside of it and is hidden.
#pragma once

#include <functional>
#include <vector>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class ScrollView;
class Widget;

struct RowList {
    int count = 0;
    std::function<void(int number, Widget* row)> fill;
    float gap = 0;
    float indent = 0;  // of vertical lists
    int focus = -1;    // a row that the list opens at
    Callback ready;    // once `focus` is in view
    Callback moved;    // runs at each move of the list
    // Runs after each move for every row with a widget. `whole`: all of the row shows, but for `tolerance`.
    std::function<void(int number, Widget* row, bool whole)> on_seen;
    Vec2 tolerance;
};

class RecycledLists {
public:
    static void InitScrollDynamicItemsList(ScrollView* view, Widget* row, const RowList& list);
    // Rows of different heights.
    static void InitScrollDynamicHeightItemsList(ScrollView* view, Widget* row, const RowList& list,
                                                 const std::vector<int>& heights);

    // `reused` says where a column's widget comes from: '0' new, 'R' from the start of the list, 'L' from its
    // end.
    using FillColumn = std::function<void(int number, Widget* column, char reused)>;
    static void InitScrollDynamicItemsHorizontalList(ScrollView* view, Widget* column, const RowList& list,
                                                     const FillColumn& fill);
    // Columns are made when first seen, and stay.
    static void InitScrollItemsHorizontalList(ScrollView* view, Widget* column, const RowList& list);
};
