// Lists in scroll views: which rows have widgets, and what brings rows into view.
#include <map>

#include "tests/game/Screen/ScrollFixture.h"

using testing::ElementsAre;

namespace {

// Adds to the scroll view a way to read which rows are visible and a count of how often each row
// was filled. Rows are told apart by the tags of their widgets.
class ScrollLists : public ScrollFixture {
protected:
    // The numbers of the rows that the player sees, whole or in part, in the order in which the rows stand.
    std::vector<int> Seen() const {
        // The container moves against the window: at y = -450 the window's lower edge stands at
        // 450 in the content.
        const Vec2 corner = view->ContainerPosition() * -1;
        // A tenth is taken off every side, so rows that merely touch the edge don't count as seen.
        const Rect window{corner.x + 0.1f, corner.y + 0.1f, view->Size().x - 0.2f, view->Size().y - 0.2f};
        // Sorted by x - y, which grows both to the right and downwards, so one key serves
        // horizontal and vertical lists. Rows with an equal key would overwrite each other.
        std::map<float, int> seen;
        for (const Ref<Node>& child : view->Children()) {
            const Rect box = child->Box();
            if (child->Visible() && box.x < window.x + window.w && box.x + box.w > window.x &&
                box.y < window.y + window.h && box.y + box.h > window.y)
                seen[box.x - box.y] = child->Tag();
        }
        std::vector<int> rows;
        for (const auto& [place, row] : seen) rows.push_back(row);
        return rows;
    }

    // The fill function counts into this fixture's `fills`, under the row's number.
    RowList List(int count) {
        return {.count = count, .fill = [this](int row, Widget*) { ++fills[row]; }};
    }
    int Fills() const {
        int sum = 0;
        for (const auto& [row, times] : fills) sum += times;
        return sum;
    }

    std::map<int, int> fills;
};

TEST_F(ScrollLists, AHundredRowsShowWithFiveWidgets) {
    ViewLogic::InitScrollDynamicItemsList(view, Row({300, 100}), List(100));
    // Four rows of 100 fill the height of 400; the fifth widget is for positions where two rows
    // are cut.
    EXPECT_THAT(Seen(), ElementsAre(0, 1, 2, 3));
    EXPECT_EQ(view->Children().size(), 5);

    view->JumpTo({0, 100});
    EXPECT_THAT(Seen(), ElementsAre(96, 97, 98, 99));
    EXPECT_EQ(Fills(), 9) << "the rows jumped over are never filled";

    view->SetContainerPosition({0, 60});  // pulled beyond the end
    EXPECT_THAT(Seen(), ElementsAre(96, 97, 98, 99));
    // The content is measured from the bottom, where row 99 covers 0 to 100. The window from 450
    // to 850 therefore cuts rows 95 and 91 and shows five in all.
    view->SetContainerPosition({0, -450});
    EXPECT_THAT(Seen(), ElementsAre(91, 92, 93, 94, 95));
    EXPECT_EQ(view->Children().size(), 5);
}

// Lists that load more when the player comes to their end are rebuilt in this way.
TEST_F(ScrollLists, AListMayBeBuiltAnewWhileItMoves) {
    Widget* const model = Row({300, 100});
    for (const bool when_seen : {false, true}) {
        bool done = false;
        // Runs inside a callback of the very list it replaces, so the old list must cope with
        // being gone when the call returns.
        const Callback rebuild = [&] {
            // The exchange lets only the first call rebuild, however many rows the old list
            // reports.
            if (!std::exchange(done, true)) ViewLogic::InitScrollDynamicItemsList(view, model, List(3));
        };
        RowList list = List(100);
        if (when_seen)
            list.on_seen = [&](int, Widget*, bool) { rebuild(); };
        else
            list.moved = rebuild;
        ViewLogic::InitScrollDynamicItemsList(view, model, list);
        view->JumpTo({0, 50});
        EXPECT_THAT(Seen(), ElementsAre(0, 1, 2));
        EXPECT_EQ(view->Children().size(), 3) << "none of the old list's";
    }
    ViewLogic::InitScrollDynamicItemsList(view, model, List(100));
    // All nine cells are made in a single step. If the replaced list still followed the scrolling,
    // the jump below would add its rows to them.
    ViewLogic::InitScrollItemsForSubstep(view, {.cell = model, .count = 9, .per_step = 9},
                                         {.fill = [](int, Widget*) {}});
    Secs(0.1f);
    view->JumpTo({0, 50});
    EXPECT_EQ(view->Children().size(), 9) << "a grid has taken its place";
}

TEST_F(ScrollLists, ADistantFocusOpensInTheMiddleWithoutFillingTheRest) {
    RowList list = List(1000);
    bool ready = false;
    list.gap = 10;
    list.focus = 900;
    list.ready = [&] { ready = true; };
    ViewLogic::InitScrollDynamicItemsList(view, Row({300, 100}), list);
    // The focus isn't reached inside the call but some frames later, and `ready` waits for that.
    EXPECT_FALSE(ready);
    Secs(0.3f);
    EXPECT_TRUE(ready);
    // Rows stand 110 apart with the gap. Around the middle of row 900 the window reaches 200 each
    // way, and the second neighbour begins at 170, so two rows show on either side.
    EXPECT_THAT(Seen(), ElementsAre(898, 899, 900, 901, 902));
    EXPECT_LT(Fills(), 15);

    // One past the last row, 999. The list stays at its top and reports ready within the call.
    list.focus = 1000;
    ready = false;
    ViewLogic::InitScrollDynamicItemsList(view, Row({300, 100}), list);
    EXPECT_TRUE(ready) << "there is no such row";
    EXPECT_THAT(Seen(), ElementsAre(0, 1, 2, 3));
}

TEST_F(ScrollLists, RowsOfDifferentHeightsLeaveNoHoles) {
    std::vector<int> heights(60, 40);  // small ones first, so that the end needs the fewest widgets
    heights.resize(90, 250);
    RowList list = List(90);
    // The widget takes its height from the same numbers the list was given, so both agree on where
    // rows lie.
    list.fill = [&](int row, Widget* widget) { widget->SetSize({300, static_cast<float>(heights[row])}); };
    list.gap = 5;
    list.focus = 89;
    ViewLogic::InitScrollDynamicHeightItemsList(view, Row({300, 250}), list, heights);
    Secs(0.3f);
    EXPECT_EQ(Seen().back(), 89) << "a chat opens at its newest message";
    // Steps of 2.5 are exact in a float, so the loop really ends at 100.
    for (float percent = 0; percent <= 100; percent += 2.5f) {
        view->JumpTo({0, percent});
        const std::vector<int> seen = Seen();
        float height = 0;
        for (int row : seen) height += static_cast<float>(heights[row]) + 5;
        // The seen rows, each with its gap, must cover the window of 400. The 10 below that allow
        // for a gap at the edge and for the narrowed window in Seen().
        EXPECT_GE(height, 390) << "at " << percent << " %";
        // Consecutive numbers prove that no row between the first and the last is missing.
        EXPECT_EQ(seen.back() - seen.front() + 1, std::ssize(seen));
    }
}

TEST_F(ScrollLists, HorizontalListsCountFromOneAndSayWhereAWidgetComesFrom) {
    std::string reused;
    view->SetDirection(ScrollView::Direction::Horizontal);
    RowList list{.count = 20, .focus = 14};
    ViewLogic::InitScrollDynamicItemsHorizontalList(view, Row({100, 400}, {}), list,
                                                    [&](int, Widget*, char way) { reused += way; });
    Secs(0.3f);
    // Column n covers (n - 1) * 100 to n * 100. With 14 in the middle the window is 1200 to 1500,
    // which holds 13 to 15.
    EXPECT_THAT(Seen(), ElementsAre(13, 14, 15));
    // Drops what was noted while the list was built and focused, so only the two moves below
    // count.
    reused.clear();
    view->SetContainerPosition({-1600, 0});
    EXPECT_THAT(Seen(), ElementsAre(17, 18, 19));
    view->SetContainerPosition({-1300, 0});
    EXPECT_THAT(Seen(), ElementsAre(14, 15, 16));
    EXPECT_EQ(reused, "RRRRLL");
}

TEST_F(ScrollLists, AKeptListFillsEachColumnOnce) {
    view->SetDirection(ScrollView::Direction::Horizontal);
    ViewLogic::InitScrollItemsHorizontalList(view, Row({100, 400}, {}), List(12));
    // Goes over the same columns several times. As many fills as widgets at the end means that no
    // widget was given to a second column.
    for (float percent : {0, 30, 60, 100, 50, 0, 100}) view->JumpTo({percent, 0});
    EXPECT_THAT(Seen(), ElementsAre(10, 11, 12));
    EXPECT_EQ(Fills(), view->Children().size());
}

TEST_F(ScrollLists, RowsAreToldWhetherAllOfThemShows) {
    std::map<int, bool> whole;
    RowList list = List(100);
    list.tolerance = {0, 6};
    list.on_seen = [&](int row, Widget*, bool all) { whole[row] = all; };
    ViewLogic::InitScrollDynamicItemsList(view, Row({300, 100}), list);
    // The top is at 400 - 10000 = -9600. Moved on by 5, row 0 loses 5 of its height, which the
    // tolerance of 6 forgives, while row 4 shows only 5 and isn't whole.
    view->SetContainerPosition({0, -9600 + 5});
    EXPECT_EQ(whole, (std::map<int, bool>{{0, true}, {1, true}, {2, true}, {3, true}, {4, false}}));
    // Moved on by 120, row 0 is out of view, row 1 has lost 20 and row 2 is still whole.
    view->SetContainerPosition({0, -9600 + 120});
    EXPECT_FALSE(whole[0]) << "its widget is another row's by now";
    EXPECT_FALSE(whole[1]);
    EXPECT_TRUE(whole[2]);
    view->JumpTo({0, 100});
    // The entry was true before, so false here means that the row was told when it left the view.
    EXPECT_FALSE(whole[2]);
    EXPECT_TRUE(whole[99]);
}

TEST_F(ScrollLists, ScrollingStopsAtTheEndsOfTheContent) {
    view->SetDirection(ScrollView::Direction::Both);
    view->SetContainerSize({1000, 1400});
    Widget* const item = Row({100, 100});
    // Row() puts the item on the screen; its position has to count inside the scrolled content
    // instead.
    item->MoveUnder(view);
    struct Case {
        Vec2 item, expected;
    };
    // An item is centred by height only: 700 - 200 gives 500. For 1350 that would be 1150, which
    // is held at 1400 - 400 = 1000, and for 40 it would be negative, which is held at 0.
    for (const Case& at :
         {Case{{500, 700}, {0, -500}}, Case{{500, 1350}, {0, -1000}}, Case{{500, 40}, {0, 0}}}) {
        item->SetPosition(at.item);
        ViewLogic::ScrollToItem(view, item, false);
        EXPECT_EQ(view->ContainerPosition(), at.expected);
    }
    ViewLogic::ScrollToPos(view, {500, 700}, false);
    // Sideways the middle is 500 - 150 = 350.
    EXPECT_EQ(view->ContainerPosition(), (Vec2{-350, -500})) << "a point is followed both ways";
}

// --- Rows of rankings

class MovingRows : public ScrollLists {
protected:
    // `model` is declared below but already set here, as members are initialized before the
    // constructor's body runs.
    MovingRows() {
        ViewLogic::InitScrollDynamicItemsList(view, model, List(100));
        view->JumpTo({0, 50});
    }
    // Moves a row, and returns the seconds until it has arrived.
    float Move(int from, int to) {
        bool done = false;
        RowMove move{.from = from,
                     .to = to,
                     .delay = 0.5f,
                     .fill = [](int, Widget*) {},
                     .animate = [](Widget*, const Callback& go_on) { go_on(); }};
        ViewLogic::MoveScrollItem(view, model, move, [&] { done = true; });
        int frames = 0;
        // Gives up after ten seconds, so a move that never reports its end fails the comparison
        // instead of hanging the test.
        for (; !done && frames < 600; ++frames) Frames(1);
        return static_cast<float>(frames) / 60;
    }
    Widget* const model = Row({300, 100});
};

TEST_F(MovingRows, ANearbyRowChangesPlacesWithThoseBetween) {
    ASSERT_THAT(Seen(), ElementsAre(48, 49, 50, 51));
    // Both widgets are fetched before the move, because their tags change with their places.
    Node* const player = view->ChildByTag(51);
    Node* const passed = view->ChildByTag(49);
    EXPECT_NEAR(Move(51, 49), 0.5f + 0.1f + 0.6f + 0.1f + 0.5f, 0.1f);
    EXPECT_EQ(player->Tag(), 49);
    EXPECT_EQ(passed->Tag(), 50);
    EXPECT_EQ(player->Order(), passed->Order());
    // Scrolling lays the rows out from the list's own records, so this shows that the swap reached
    // those as well.
    view->JumpTo({0, 50});
    EXPECT_THAT(Seen(), ElementsAre(48, 49, 50, 51)) << "the list goes on with the new order";
}

TEST_F(MovingRows, ADistantRowFliesThere) {
    // Counted before the move, with the pattern row already among the children, so a leftover copy
    // would show as one more.
    const auto things = Screen()->Children().size();
    // Row 12 is far outside the visible 48 to 51. The first half second is the delay set in
    // Move().
    EXPECT_NEAR(Move(50, 12), 0.5f + 2 + 0.2f, 0.1f);
    EXPECT_THAT(Seen(), testing::Contains(12));
    EXPECT_EQ(Screen()->Children().size(), things) << "the flying copy is gone";
}

}  // namespace
