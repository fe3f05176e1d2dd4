// Brings parts of a scroll view into its middle, at once or animated, and moves rows of rankings to their new
// places. Callbacks come only after animations.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class ListView;
class Node;
class ScrollView;
class Widget;

// One row of a list on its way to another row's place. Rows are found by their tags, which are their numbers.
struct RowMove {
    int from = 0, to = 0;
    float delay = 0;
    std::function<void(int row, Widget* widget)> fill;
    // Runs first, for effects on the row. The row sets off when `go_on` is called.
    std::function<void(Widget* row, const Callback& go_on)> animate;
};

class ScrollMoves {
public:
    // A view that scrolls both ways moves only up or down to the item.
    static void ScrollToItem(ScrollView* view, Node* item, bool animated, float delay = 0, float secs = 0.2f,
                             Callback done = {});
    static void ScrollToPos(ScrollView* view, Vec2 point, bool animated, float delay = 0, float secs = 0.2f,
                            Callback done = {});
    static void ScrollToIndex(ListView* view, int index, bool animated, float delay = 0, float secs = 0.2f,
                              Callback done = {});

    // Moves the row `from` to the place `to`. If that is near, the rows between make way; if it is far, a
    // copy of the row floats above the list, which scrolls below it. Of `row` only the height counts.
    static void MoveScrollItem(ScrollView* view, const Widget* row, RowMove move, Callback done);
};
