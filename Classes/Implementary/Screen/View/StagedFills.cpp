/*
 * Turns the descriptions of grids and lists into Steps, which RunSteps carries out batch by batch.
 * Each `make` copies a cell of the layout, has the caller fill or place it, and puts it into the
 * view. Grids get the full size of their container before the first step, so a cell's place
 * follows from its index alone. The last step leads to Finish, which scrolls to the located cell
 * and gives touches and inertia back.
 */
#include "Implementary/Screen/View/StagedFills.h"

#include <algorithm>

#include "Core/Common.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Shared/Tools/ActionCollection.h"

namespace {

constexpr float kSecsForItem = 0.2f;

// For fills that add to a view without clearing it. Steps still waiting are actions of the view
// and would go on adding cells among the new ones.
void StopEarlierFill(ScrollView* view) {
    view->StopScrolling();
    view->StopAllActions();
}

void Finish(ScrollView* view, const std::function<Node*()>& locate, bool animated, float secs) {
    Node* item = locate ? locate() : nullptr;
    ScrollMoves::ScrollToItem(view, item, animated, 0, secs, [view] { view->SetInertia(true); });
    // ScrollToItem drops its callback when there is no item or no animation, so inertia must come
    // back here in those cases. Otherwise it stays off until the scroll is over.
    if (!item || !animated) view->SetInertia(true);
    EnableCells(view);
}

Steps StepsOf(const CellGrid& grid, const GridFill& fill) {
    return {.count = grid.count,
            .per_step = grid.per_step,
            .interval = fill.interval,
            .on_first = fill.on_first_step};
}

// Places beyond `grid.count`, up to `grid.least`, stay empty, but take as much time as filled ones.
void RunGrid(ScrollView* view, const CellGrid& grid, Steps steps) {
    // With count 5, least 12 and per_step 4 there are three steps: cells 0 to 3, cell 4, and one
    // that makes nothing but still runs `on_last`.
    steps.count = std::max(grid.count, grid.least);
    steps.make = [count = grid.count, make = std::move(steps.make)](int index) {
        if (index < count) make(index);
    };
    RunSteps(view, std::move(steps));
}

// Counts the extra cell in. This must happen before MakeRoom and Source, which take the last index
// for the extra cell's.
CellGrid WithExtra(CellGrid grid, const GridFill& fill) {
    if (fill.extra) ++grid.count;
    return grid;
}

Widget* Source(const CellGrid& grid, const GridFill& fill, int index) {
    if (fill.extra && index == grid.count - 1) return fill.extra;
    Widget* chosen = fill.choose ? fill.choose(index) : nullptr;
    return chosen ? chosen : grid.cell;
}

// Makes room for the grid and returns the place of its first cell.
Vec2 MakeRoom(ScrollView* view, const CellGrid& grid, const GridFill& fill) {
    constexpr float kBottom = 20;
    const Vec2 cell = grid.cell->Size();
    const auto lines = static_cast<float>(Lines(grid));
    // Spacing lies above, between and below the lines. Three lines of 100 with a spacing of 10
    // need 300 + 40 + 20 = 360, and the middle of the first cell is then at 360 - 50 - 10 = 300,
    // plus `top`.
    const float height = lines * cell.y + (lines + 1) * grid.spacing.y + kBottom;
    view->SetContainerSize({view->Size().x, height});
    return {cell.x / 2 + static_cast<float>(grid.margin),
            view->ContainerSize().y + static_cast<float>(fill.top) - cell.y / 2 - grid.spacing.y};
}

bool BeginsRow(const CellGrid& grid, int index) { return index % grid.columns == 0; }

Steps StepsOf(ListView* list, const ListFill& fill) {
    Steps steps{.count = fill.count,
                .per_step = fill.per_step,
                .interval = fill.interval,
                .on_first = fill.on_first_step};
    steps.make = [=](int index) {
        const Ref<Widget> row = CopyCell(fill.row);
        // A refused row is never pushed, so the list can end up with fewer rows than `count`, and
        // `locate` has to count only those taken.
        if (!fill.fill(index, row)) return;
        list->Push(row);
        row->SetEnabled(false);
    };
    steps.on_last = [=] {
        const auto locate = [&]() -> Node* {
            return fill.locate ? list->Item(std::max(0, fill.locate())) : nullptr;
        };
        Finish(list, locate, fill.animated, kSecsForItem);
    };
    return steps;
}

}  // namespace

void StagedFills::InitScrollItemsForSubstep(ScrollView* view, const CellGrid& cells, const GridFill& fill) {
    const CellGrid grid = WithExtra(cells, fill);
    view->Clear();
    view->SetInertia(false);
    grid.cell->Hide();
    Steps steps = StepsOf(grid, fill);
    // MakeRoom runs while the lambda is created, not in a step. The lambda holds copies of `grid`
    // and `fill`, so the caller's own may be gone when later steps run.
    steps.make = [=, first = MakeRoom(view, grid, fill)](int index) {
        const Ref<Widget> cell = CopyCell(Source(grid, fill, index));
        cell->SetPosition(first + WayToCell(grid, index, cell->Size()));
        // The first cell of a row brings the backdrop: with 3 columns, these are cells 0, 3 and 6.
        // Rows that only `least` makes room for get none.
        if (BeginsRow(grid, index) && grid.backdrop) {
            Node* backdrop = AddBackdrop(view, grid, index, {view->Size().x / 2, cell->Position().y});
            Node* next = backdrop->Child("Image_next");
            if (index == 0 && next) next->Hide();
        }
        fill.fill(index, cell);
        // Comes after `fill`, so a cell that the caller enabled there is disabled again until
        // Finish.
        AddCell(view, cell);
    };
    steps.on_last = [=] { Finish(view, fill.locate, fill.animated, kSecsForItem); };
    RunGrid(view, grid, std::move(steps));
}

void StagedFills::InitScrollItemsForSubstep2(ScrollView* view, const CellGrid& cells, const GridFill& fill,
                                             const std::vector<std::pair<int, int>>& places) {
    const CellGrid grid = WithExtra(cells, fill);
    const auto place = [places](int index) {
        // Without `places`, cells go down and then right: 0 and 1 share column 0, 2 and 3 column
        // 1. Otherwise `places` needs an entry for each cell, the extra one included.
        return places.empty() ? std::pair{index / 2, index % 2} : places[static_cast<size_t>(index)];
    };
    // Starts at -1 so that a grid without cells has 0 columns. Five cells without `places` reach
    // column 2, which makes 3 columns.
    int last = -1;
    for (int i = 0; i < grid.count; ++i) last = std::max(last, place(i).first);
    const Vec2 size = grid.cell->Size();
    const auto columns = static_cast<float>(last + 1), margin = static_cast<float>(grid.margin);
    view->Clear();
    view->SetInertia(false);
    view->SetContainerSize({2 * columns * size.x + margin + (columns + 1) * grid.spacing.x, view->Size().y});
    grid.cell->Hide();
    Steps steps = StepsOf(grid, fill);
    steps.make = [=, first = Vec2{size.x / 2 + margin, view->Size().y - grid.spacing.y}](int index) {
        const Ref<Widget> cell = CopyCell(Source(grid, fill, index));
        const auto [column, row] = place(index);
        const Vec2 pitch = Vec2{2, 1} * cell->Size() + grid.spacing;
        cell->SetPosition(first + pitch * Vec2{static_cast<float>(column), -static_cast<float>(row)});
        fill.fill(index, cell);
        AddCell(view, cell);
    };
    steps.on_last = [=] { Finish(view, fill.locate, fill.animated, kSecsForItem); };
    RunGrid(view, grid, std::move(steps));
}

void StagedFills::AddScrollItemsForSubstep(ScrollView* view, const CellGrid& cells, const GridFill& fill,
                                           const GridGrowth& growth) {
    CellGrid grid = WithExtra(cells, fill);
    // Taken before the existing cells are counted in: 5 new cells give a scroll of 1 second,
    // however many were there.
    const float secs = kSecsForItem * static_cast<float>(grid.count);
    grid.count += growth.existing;
    StopEarlierFill(view);
    view->SetInertia(false);
    grid.cell->Hide();
    Steps steps = StepsOf(grid, fill);
    steps.at_once = true;
    // Runs for the existing cells too. Places are measured from the top of the container, so when
    // it grows by a line, the old cells and backdrops have to move as well.
    steps.make = [=, first = MakeRoom(view, grid, fill)](int index) {
        const bool is_new = index >= growth.existing;
        Ref<Widget> cell = growth.find(index);
        const bool found = cell != nullptr;
        if (!found) {
            Widget* source = Source(grid, fill, index);
            cell = CopyCell(source);
            if (source != fill.extra && growth.set_up) growth.set_up(index, cell);
        }
        cell->SetPosition(first + WayToCell(grid, index, cell->Size()));
        if (BeginsRow(grid, index)) {
            const Vec2 place{view->Size().x / 2, cell->Position().y};
            // The tag holds the index of the row's first cell, so the backdrop of an earlier fill
            // is found again as long as the number of columns stays the same.
            Node* backdrop = view->ChildByTag(kBackdropTag + index);
            if (backdrop)
                backdrop->SetPosition(place + grid.backdrop_offset);
            else if (is_new && grid.backdrop)
                AddBackdrop(view, grid, index, place);
        }
        if (is_new) fill.fill(index, cell);
        // A cell that was found is already in the view and must not be added twice. It only gets
        // the order and the lock that AddCell gives to the others.
        if (!found) return AddCell(view, cell);
        cell->SetOrder(kCellOrder);
        cell->SetEnabled(false);
    };
    steps.on_last = [=] { Finish(view, fill.locate, fill.animated, secs); };
    RunGrid(view, grid, std::move(steps));
}

void StagedFills::AddScrollItemsForSubstepOneByOne(ScrollView* view, const SingleFill& fill) {
    StopEarlierFill(view);
    view->SetInertia(false);
    Steps steps{.count = fill.count, .interval = fill.interval, .at_once = true, .on_first = fill.on_first};
    steps.make = [=](int index) {
        const Ref<Widget> cell = CopyCell(fill.make(index));
        // Here the cell joins the view before `place` is asked, so `place` can rely on its having
        // a parent.
        AddCell(view, cell);
        cell->SetPosition(fill.place(index, cell));
    };
    steps.on_last = [=] {
        Finish(view, fill.locate, fill.animated, kSecsForItem * static_cast<float>(fill.count));
    };
    RunSteps(view, std::move(steps));
}

void StagedFills::InitListItemsForSubstep(ListView* list, const ListFill& fill, float margin, bool pop_in) {
    list->Clear();
    list->SetMargin(margin);
    fill.row->Hide();
    Steps steps = StepsOf(list, fill);
    if (pop_in)
        steps.make = [=, make = steps.make](int index) {
            // Must come first, because the effect needs the row that this pushes. With `per_step`
            // 4, rows 0 to 7 get the effect.
            make(index);
            // Rows further down are not in view yet.
            if (index < 2 * fill.per_step)
                Common::SharedActionCollection()->UIBtnEaseIn(list->Item(index),
                                                              0.1f * static_cast<float>(index));
        };
    RunSteps(list, std::move(steps));
}

// Appends to the rows already there. `fill` counts the new rows from 0, while `locate` must give
// the place in the whole list.
void StagedFills::AddListItemsForSubstep(ListView* list, const ListFill& fill) {
    StopEarlierFill(list);
    fill.row->Hide();
    RunSteps(list, StepsOf(list, fill));
}
