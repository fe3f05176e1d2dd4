// Scroll views and lists that are filled a few cells at a time.
#include "tests/game/Screen/ScrollFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records the order in which cells are filled and finds them again by their tags. Time moves just
// by Frames and Secs, so each test can stop between two steps.
class StagedFillsTest : public ScrollFixture {
protected:
    // Tags a cell, so that tests find it again.
    GridFill Fill() {
        // A step comes every 0.1 seconds. The tag is set while filling, so Cell and Place work for
        // an index after its step has run.
        return {.interval = 0.1f, .fill = [this](int index, Widget* cell) {
                    cell->SetTag(index);
                    filled.push_back(index);
                }};
    }
    Vec2 Place(int index) const { return view->ChildByTag(index)->Position(); }
    Widget* Cell(int index) const { return static_cast<Widget*>(view->ChildByTag(index)); }

    // Three columns and three cells a step mean that a step fills one row. Room is kept for nine
    // places even if count is lower.
    CellGrid Grid(int count) {
        return {.cell = cell, .count = count, .least = 9, .columns = 3, .spacing = {10, 20}, .per_step = 3};
    }

    // The pattern for the cells. Its 80 by 100 is the base of the sizes and places expected below.
    Widget* const cell = Row({80, 100});
    std::vector<int> filled;
};

// The nine places take three steps: cells 0 to 2 on the first frame, then cell 3, the extra one as
// 4 and an empty place, then three empty places. Cells stay disabled until the last step is over.
TEST_F(StagedFillsTest, AGridGrowsByStepsAndOpensWhenAllOfItIsThere) {
    CellGrid grid = Grid(4);
    grid.backdrop = Row({300, 20});
    auto next = Make<Widget>();
    next->SetName("Image_next");
    grid.backdrop->AddChild(next);
    GridFill fill = Fill();
    fill.extra = Row({80, 100});
    std::vector<size_t> there;
    // Both callbacks note how many cells exist when they run: 3 after the first step, and 5 when
    // the place to scroll to is asked for.
    fill.on_first_step = [&] { there.push_back(filled.size()); };
    fill.locate = [&] {
        there.push_back(filled.size());
        return Cell(4);
    };
    ViewLogic::InitScrollItemsForSubstep(view, grid, fill);
    // Nothing is filled inside the call itself; the first step waits for the next frame.
    EXPECT_THAT(filled, IsEmpty());
    Frames(1);
    EXPECT_THAT(filled, ElementsAre(0, 1, 2));
    EXPECT_FALSE(Cell(0)->Enabled());
    Secs(0.15f);
    EXPECT_THAT(filled, ElementsAre(0, 1, 2, 3, 4)) << "the extra one comes last";
    EXPECT_FALSE(Cell(0)->Enabled()) << "the empty places take a step too";
    Secs(0.1f);
    EXPECT_THAT(there, ElementsAre(3, 5));
    EXPECT_TRUE(Cell(0)->Enabled());

    // Nine places make three rows, so the height is 300 + 80 + 20 = 400, although five cells
    // exist.
    EXPECT_EQ(view->ContainerSize().y, 3 * 100 + 4 * 20 + 20) << "room for nine";
    EXPECT_EQ(Place(0), (Vec2{40, 330}));
    // Index 4 is row 1, column 1: 40 + 80 + 10 = 130 across, and 330 - 100 - 20 = 210 up, since y
    // falls from row to row.
    EXPECT_EQ(Place(4), (Vec2{130, 210}));
    EXPECT_EQ(view->Children().size(), 7) << "five cells, two backdrops";
    // The backdrops come first among the children, one for each row that has cells, so a row's
    // number is also its index. The mark shows on the last of these rows.
    const auto shows_next = [&](size_t row) { return view->Children()[row]->Child("Image_next")->Visible(); };
    EXPECT_FALSE(shows_next(0));
    EXPECT_TRUE(shows_next(1));
}

// Here count means the new cells and existing those already there: 4 + 6 = 10 cells in four rows.
// Old cells are moved but not filled again.
TEST_F(StagedFillsTest, AGrowingGridMovesWhatIsThereAndFillsWhatIsNew) {
    CellGrid grid = Grid(4);
    grid.least = 0;
    grid.backdrop = Row({300, 20});
    ViewLogic::InitScrollItemsForSubstep(view, grid, Fill());
    Secs(0.3f);
    filled.clear();
    Widget* const old = Cell(3);
    // Two rows would need 2 * 100 + 3 * 20 + 20 = 280, but the container doesn't shrink to that.
    EXPECT_EQ(view->ContainerSize().y, 400);

    grid.count = 6;
    ViewLogic::AddScrollItemsForSubstep(view, grid, Fill(),
                                        {.existing = 4, .find = [this](int index) { return Cell(index); }});
    EXPECT_EQ(view->ContainerSize().y, 4 * 100 + 5 * 20 + 20);
    Secs(0.5f);
    EXPECT_THAT(filled, ElementsAre(4, 5, 6, 7, 8, 9));
    EXPECT_EQ(Cell(3), old);
    // The container grew from 400 to 520, so cell 3 has to rise by 120, from 210 to 330, to keep
    // its distance from the top.
    EXPECT_EQ(Place(3), (Vec2{40, 520 - 20 - 50 - 120}));
    EXPECT_EQ(view->Children().size(), 10 + 4);
    for (int row = 0; row < 4; ++row)
        EXPECT_EQ(view->Children()[static_cast<size_t>(row)]->Position().y, Place(row * 3).y)
            << "backdrops move, too";
}

// The first fill is stopped after one of its three steps. If it went on, 3 to 8 would turn up in
// the record, and its three cells would remain among the children.
TEST_F(StagedFillsTest, ANewFillEndsTheOneBefore) {
    ViewLogic::InitScrollItemsForSubstep(view, Grid(9), Fill());
    Frames(1);
    ViewLogic::InitScrollItemsForSubstep(view, Grid(2), Fill());
    Secs(0.5f);
    EXPECT_THAT(filled, ElementsAre(0, 1, 2, 0, 1));
    EXPECT_EQ(view->Children().size(), 2);
}

// Neither a count of 0 nor a step of 0 may keep the end from being reported, and it is reported
// once.
TEST_F(StagedFillsTest, AnEmptyFillEndsLikeAnyOther) {
    int ends = 0;
    GridFill fill = Fill();
    // Counts the call, then returns null, which stands for no cell to scroll to.
    fill.locate = [&]() -> Node* { return ++ends, nullptr; };
    ViewLogic::InitScrollItemsForSubstep(view, {.cell = cell, .per_step = 0}, fill);
    Frames(1);
    EXPECT_EQ(ends, 1);

    // An empty group at the end must not hold back the end of the whole fill, which also enables
    // the cells of the group before it.
    ViewLogic::InitScrollGroupItemsForSubstep(view, {Grid(3), Grid(0)},
                                              {.fill = [](int, int, Widget*) {}, .done = [&] { ++ends; }});
    Secs(0.1f);
    EXPECT_EQ(ends, 2);
    EXPECT_TRUE(static_cast<Widget*>(view->Children()[0].get())->Enabled());
}

// The callback returns false for 1, 4 and 7, and those rows are dropped without leaving a gap in
// the list.
TEST_F(StagedFillsTest, AListTakesOnlyTheRowsThatTheFillKeeps) {
    const Ref<ListView> list = AddScrollView<ListView>();
    ListFill fill{.row = cell, .count = 9, .per_step = 4};
    fill.fill = [](int index, Widget* row) { return row->SetTag(index), index % 3 != 1; };
    // Six of the nine rows are kept, so place 5 is the last one and the list scrolls to its end.
    fill.locate = [] { return 5; };
    ViewLogic::InitListItemsForSubstep(list, fill, 10, true);
    Secs(1);
    std::vector<int> rows;
    for (int i = 0; i < list->Items(); ++i) {
        rows.push_back(list->Item(i)->Tag());
        EXPECT_TRUE(list->Item(i)->Enabled());
        EXPECT_EQ(list->Item(i)->Scale(), (Vec2{1, 1}));
    }
    EXPECT_THAT(rows, ElementsAre(0, 2, 3, 5, 6, 8));
    EXPECT_EQ(list->ContainerPosition().y, 0) << "the last row is in view";
}

// Five cells in two columns make three rows, 3 * 100 + 4 * 8 = 332 high. The empty group takes no
// length, no gap and no call of on_group, but the group after it keeps its number 2.
TEST_F(StagedFillsTest, GroupsFollowEachOtherAndTheNearestIsReported) {
    const CellGrid five{
        .cell = cell, .count = 5, .columns = 2, .margin = 8, .spacing = {5, 8}, .per_step = 3};
    CellGrid none = five;
    none.count = 0;
    GroupFill fill{.gap = 10};
    std::vector<int> begun;
    int nearest = -1;
    // Group and index share one tag: 20 is the first cell of group 2.
    fill.fill = [](int group, int index, Widget* widget) { widget->SetTag(group * 10 + index); };
    fill.on_group = [&](int group) { begun.push_back(group); };
    fill.on_nearest = [&](int group) { nearest = group; };
    ViewLogic::InitScrollGroupItemsForSubstep(view, {five, none, five}, fill);
    Secs(0.1f);
    const float length = 3 * 100 + 4 * 8;
    EXPECT_EQ(view->ContainerSize().y, 10 + 2 * (length + 10));
    EXPECT_THAT(begun, ElementsAre(0, 2));
    // The height is 10 + 2 * 342 = 694. Taking off the gap of 10, the spacing of 8 and half a cell
    // gives 626.
    EXPECT_EQ(Place(0), (Vec2{8 + 40, 2 * length + 20 - 8 - 50}));
    EXPECT_EQ(Place(4).x, Place(0).x) << "alone in its row";
    EXPECT_EQ(Place(20), Place(0) - (Vec2{0, length + 10}));
    view->JumpTo({0, 30});
    EXPECT_EQ(nearest, 0);
    view->JumpTo({0, 70});
    EXPECT_EQ(nearest, 2);
    // Reset to a value that no group has, so that any report would show. The container's end is at
    // y = 0, and 20 lies beyond it.
    nearest = -1;
    view->SetContainerPosition({0, 20});
    EXPECT_EQ(nearest, -1) << "pulled beyond the end";
}

}  // namespace
