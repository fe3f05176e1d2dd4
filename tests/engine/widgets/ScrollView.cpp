/*
 * Drives scroll views, lists, page views and tables on a running scene, with scripted touches and
 * counted frames, and checks where their container ends up. Positions count from the bottom left,
 * so a container taller than its view shows its top at a negative y, the view's height minus its
 * own, and its bottom at 0. The tests set sizes first, then jump, scroll or drag, and run frames
 * before they look at anything that is animated or laid out late. Several handlers remove the view
 * that calls them, to prove that it survives its own event.
 */
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TableView.h"
#include "tests/engine/widgets/Fingers.h"

using testing::ElementsAre;

namespace {

class ScrollTest : public Fingers {
protected:
    // The scene and the returned reference both own the view. A test that wants to see it die has
    // to let go of the returned one too.
    template <class View>
    Ref<View> AddView(Vec2 size) {
        auto view = Make<View>();
        view->SetSize(size);
        scene->AddChild(Ref<Node>(view.get()));
        return view;
    }
};

TEST_F(ScrollTest, PercentCountsFromTheLeftAndTheTop) {
    auto view = AddView<ScrollView>({200, 100});
    view->SetDirection(ScrollView::Direction::Both);
    view->SetContainerSize({1000, 50});
    // The height asked for, 50, is raised to the view's 100.
    EXPECT_EQ(view->ContainerSize(), (Vec2{1000, 100})) << "never below the view";
    view->SetContainerSize({1000, 500});
    EXPECT_EQ(view->ContainerPosition(), (Vec2{0, -400})) << "what was at the top stays there";

    // Counts container moves from here on; the sizes were set before the handler was there. The
    // first jump goes to where the container already is and still has to be told, which makes
    // three.
    int moved = 0;
    view->on_event = [&](ScrollView*, ScrollView::Event event) {
        moved += event == ScrollView::Event::ContainerMoved;
    };
    view->JumpTo({0, 0});
    EXPECT_EQ(view->ContainerPosition(), (Vec2{0, -400}));
    // The container can travel 1000 - 200 = 800 across and 500 - 100 = 400 up. So 100 percent is
    // -800 and 0, 25 percent across is -200, and 130 percent counts as 100.
    view->JumpTo({100, 100});
    EXPECT_EQ(view->ContainerPosition(), (Vec2{-800, 0}));
    view->JumpTo({25, 130});
    EXPECT_EQ(view->ContainerPosition(), (Vec2{-200, 0}));
    EXPECT_EQ(moved, 3) << "recycled lists live on this";
}

TEST_F(ScrollTest, ATimedScrollArrivesExactlyAndYieldsToTheFinger) {
    auto view = AddView<ScrollView>({200, 100});
    view->SetContainerSize({200, 1100});
    // The way leads from 100 - 1100 = -1000 to -500. Its middle is -750, and the scroll has to be
    // past it while it is still running.
    view->ScrollTo({0, 50}, 0.5f);
    Frames(15);
    EXPECT_TRUE(view->Scrolling());
    EXPECT_GT(view->ContainerPosition().y, -750) << "slows down towards the end";
    Frames(20);
    EXPECT_EQ(view->ContainerPosition().y, -500);
    EXPECT_FALSE(view->Scrolling());

    view->ScrollTo({0, 100}, 0.5f);
    Frames(5);
    // A finger set down stops the timed scroll at once. The place read right after the touch has
    // to hold for as long as the finger rests.
    Touches::Get().Begin(0, {50, 50});
    const float held = view->ContainerPosition().y;
    Frames(20);
    EXPECT_EQ(view->ContainerPosition().y, held);
    Touches::Get().End(0);
}

TEST_F(ScrollTest, AFlingGlidesOnAndStopsAtTheEnd) {
    auto view = AddView<ScrollView>({200, 400});
    view->SetContainerSize({200, 2000});
    // The view starts at 400 - 2000 = -1600 and the finger moves 200 upwards, hence about -1400 at
    // release. The glide then has to add at least 100 more.
    Drag({100, 50}, {100, 250}, 5);
    const float released = view->ContainerPosition().y;
    EXPECT_NEAR(released, -1400, 30);
    Frames(30);
    EXPECT_GT(view->ContainerPosition().y, released + 100);
    // Five drags of 340 make 1700, more than the whole way of 1600, so the end is reached whatever
    // the glides add. Without bounce the container stops at exactly 0.
    for (int i = 0; i < 5; ++i) Drag({100, 50}, {100, 390}, 4);
    Frames(300);
    EXPECT_EQ(view->ContainerPosition().y, 0);
    EXPECT_FALSE(view->Scrolling());

    view->SetInertia(false);
    // This drag goes downwards because the container stands at its upper end and has no room the
    // other way.
    Drag({100, 350}, {100, 250}, 5);
    const float place = view->ContainerPosition().y;
    Frames(30);
    EXPECT_EQ(view->ContainerPosition().y, place);
}

TEST_F(ScrollTest, ABouncingViewReturnsFromBeyondItsEnd) {
    auto view = AddView<ScrollView>({200, 400});
    view->SetContainerSize({200, 800});
    view->SetBounce(true);
    view->SetInertia(false);
    // The container already rests at 400 - 800 = -400, so this drag pulls it beyond its end. The
    // finger stays down, since lifting it would start the way back before the overshoot is
    // checked.
    Drag({100, 350}, {100, 50}, 10, false);
    EXPECT_LT(view->ContainerPosition().y, -450);
    Touches::Get().End(0);
    Frames(60);
    EXPECT_EQ(view->ContainerPosition().y, -400);

    Drag({100, 350}, {100, 50}, 10);
    // No frame runs between the lift and this touch, so the container is still beyond its end. The
    // tap moves nothing, and its release has to send the container home again.
    Touches::Get().Begin(0, {50, 50});
    EXPECT_LT(view->ContainerPosition().y, -400);
    Touches::Get().End(0);
    Frames(60);
    EXPECT_EQ(view->ContainerPosition().y, -400) << "a tap on its way back only delays it";
}

TEST_F(ScrollTest, AHandlerMayRemoveTheViewWhileItScrolls) {
    auto view = AddView<ScrollView>({200, 100});
    view->SetContainerSize({200, 1100});
    // Clears the very handler that is running and then takes the view off the scene. With the
    // test's own reference gone, that drops the last owner in the middle of a scroll step.
    view->on_event = [](ScrollView* it, ScrollView::Event) {
        it->on_event = nullptr;
        it->Remove();
    };
    view->ScrollTo({0, 100}, 0.5f);
    const Weak<ScrollView> life(view);
    view = nullptr;
    Frames(3);
    EXPECT_FALSE(life);
}

TEST_F(ScrollTest, LookupsAndChildrenMeanTheContainer) {
    auto view = AddView<ScrollView>({200, 100});
    Widget* item = Add({0, 0, 50, 50}, "item", view);
    item->SetTag(7);
    EXPECT_EQ(view->Child("item"), item);
    EXPECT_EQ(view->ChildByTag(7), item);
    EXPECT_EQ(view->Children().size(), 1u);
    EXPECT_EQ(item->Parent(), view->Container());

    // The copy has to hold the item once, inside its own container, and not count the container as
    // a child.
    const Ref<Node> copy = view->Clone();
    EXPECT_EQ(copy->Children().size(), 1u);
    EXPECT_TRUE(copy->ChildByTag(7));
    view->RemoveAllChildren();
    EXPECT_TRUE(view->Children().empty());
    view->SetContainerSize({200, 300});
    EXPECT_EQ(view->ContainerPosition().y, -200) << "the container itself stays";
}

// --- Lists

TEST_F(ScrollTest, AListStacksItsItemsFromTheTop) {
    auto list = AddView<ListView>({200, 300});
    list->SetMargin(-10);
    std::vector<Ref<Widget>> items;
    for (int i = 0; i < 4; ++i) {
        items.push_back(Make<Widget>());
        items.back()->SetSize({100, 100});
    }
    list->Push(items[0]);
    list->Push(items[2]);
    list->Insert(items[1], 1);
    EXPECT_EQ(items[1]->Position(), Vec2{}) << "laid out with the next frame";
    list->LayOutNow();
    // Three items of 100 with two margins of -10 need 280, less than the view, so the container
    // keeps the view's 300.
    EXPECT_EQ(list->ContainerSize().y, 300);
    // Centres lie at 300 - 50 = 250, then 90 further down for each item, since the margin of -10
    // makes them overlap: 250, 160, 70.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(items[i]->Position(), (Vec2{100, 250.f - 90 * i})) << i;

    // The list has to notice by itself that a child has left. Items 0, 2 and 3 remain, so item 2
    // moves up to index 1 and, after a frame, to 160.
    items[1]->Remove();  // without telling the list
    list->Push(items[3]);
    EXPECT_EQ(list->Items(), 3);
    EXPECT_EQ(list->IndexOf(items[2]), 1);
    EXPECT_EQ(list->IndexOf(items[1]), -1);
    EXPECT_EQ(list->Item(3), nullptr);
    Frames(1);
    EXPECT_EQ(items[2]->Position().y, 160);

    items[3]->SetName("last");
    // The item is in the list already, so this moves it to the front and the count stays at three.
    list->Insert(items[3], 0);
    const Ref<Node> copy = list->Clone();
    auto* copied = static_cast<ListView*>(copy.get());
    EXPECT_EQ(copied->Items(), 3);
    EXPECT_EQ(copied->Item(0)->Name(), "last") << "in the order of the list, not of adding";
}

// Lists lay themselves out while the scene is drawn, and call `on_event` then.
TEST_F(ScrollTest, WhatAListTellsMayRemoveItAndAllAroundIt) {
    auto panel = Make<Panel>();
    panel->SetSize({300, 300});
    scene->AddChild(Ref<Node>(panel.get()));
    auto list = Make<ListView>();
    list->SetSize({200, 100});
    for (int i = 0; i < 3; ++i) {
        list->Push(Make<Widget>());
        list->Item(i)->SetSize({100, 100});
    }
    panel->AddChild(Ref<Node>(list.get()));
    // Weak references, as the test must see both the panel and the item die.
    const Weak<Node> life(panel.get()), item(list->Item(2));
    // The list is captured as a plain pointer; a counted one inside its own handler would keep it
    // alive for ever.
    list->on_event = [&, list = list.get()](ScrollView*, ScrollView::Event) {
        list->RemoveItem(2);
        life->Remove();
    };
    panel = nullptr, list = nullptr;
    Frames(1);
    EXPECT_FALSE(life);
    EXPECT_FALSE(item);
}

TEST_F(ScrollTest, APageOutsideChangesNothing) {
    auto pages = AddView<PageView>({200, 100});
    for (int i = 0; i < 3; ++i) pages->AddPage(Make<Widget>());
    Frames(1);
    // Pages stand side by side, each as wide as the view, so the third has its centre at 2 * 200 +
    // 100 = 500.
    EXPECT_EQ(pages->Page(2)->Position(), (Vec2{500, 50}));
    pages->ScrollToPage(1);
    EXPECT_EQ(pages->CurrentPage(), 1) << "known at once";
    Frames(30);
    EXPECT_EQ(pages->ContainerPosition().x, -200);
    for (const int outside : {-1, 3}) {
        pages->ScrollToPage(outside);
        pages->JumpToPage(outside);
        EXPECT_EQ(pages->CurrentPage(), 1);
    }
    pages->JumpToPage(2);
    EXPECT_EQ(pages->ContainerPosition().x, -400);
    // The page in view was number 2 and becomes number 1 as the one before it goes. The container
    // follows with the next frame, from -400 to -200.
    pages->RemovePage(0);
    EXPECT_EQ(pages->CurrentPage(), 1);
    Frames(1);
    EXPECT_EQ(pages->ContainerPosition().x, -200);

    Drag({50, 50}, {80, 50});
    Frames(40);
    EXPECT_EQ(pages->CurrentPage(), 1) << "too short to turn the page";
    EXPECT_EQ(pages->ContainerPosition().x, -200);
    Drag({50, 50}, {150, 50});
    EXPECT_EQ(pages->CurrentPage(), 0);
}

// --- Tables

struct Numbers : CellSource {
    int Cells(TableView*) override { return count; }
    Vec2 CellSize(TableView*, int) override { return {100, 50}; }
    Ref<TableCell> CellAt(TableView* table, int index) override {
        // A cell that has left the view is filled again. A new one is made, and counted, just when
        // the table has none to give.
        Ref<TableCell> cell = table->FreeCell();
        if (!cell) {
            cell = Make<TableCell>();
            cell->SetSize({100, 50});
            ++made;
        }
        // Set on every call, since a cell used before still carries the tag of its old row.
        cell->SetTag(index);
        return cell;
    }
    void CellTouched(TableView*, TableCell* cell) override { touched = cell->Index(); }

    int count = 1000, made = 0, touched = -1;
};

TEST_F(ScrollTest, ATableMakesOnlyTheCellsInView) {
    Numbers numbers;
    auto table = AddView<TableView>({100, 200});
    table->SetSource(&numbers);
    table->Reload();
    // A view of 200 holds four rows of 50, so four of the thousand cells are made.
    EXPECT_EQ(numbers.made, 4);
    ASSERT_TRUE(table->Cell(0));
    EXPECT_EQ(table->Cell(0)->ToWorld(Vec2{}), (Vec2{0, 150})) << "filled from the top";

    table->ScrollTo({0, 100}, 1);
    Frames(70);
    EXPECT_LE(numbers.made, 6) << "cells are filled again";
    ASSERT_TRUE(table->Cell(999));
    EXPECT_EQ(table->Cell(999)->Tag(), 999);
    EXPECT_FALSE(table->Cell(0));
    // At the bottom, row 999 covers heights 0 to 50 and row 998 covers 50 to 100, so a tap at 60
    // hits 998.
    Tap({50, 60});
    EXPECT_EQ(numbers.touched, 998);

    // Two rows need 100 of the 200, so there is nothing left to scroll, and the cells of the old
    // rows have to leave the container.
    numbers.count = 2;
    table->Reload();
    EXPECT_EQ(table->ContainerPosition().y, 0);
    EXPECT_TRUE(table->Cell(1));
    EXPECT_EQ(table->Children().size(), 2u);
}

}  // namespace
