/*
 * Sends simulated fingers through Touches and checks which widgets, listeners and scrolling views
 * hear of them, and in what order. Begin decides who owns a finger, and its owners then hear of
 * Move and End until the touch ends, is cancelled or the widget leaves. The widgets made by Add
 * write their name and the phase into a log. Log() hands that over and empties it, so each
 * expectation covers only what happened since the last call.
 */
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "tests/engine/widgets/Fingers.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The box spans 100 to 300 across and 100 to 200 upwards, so kInside lies in it and kOutside
// beyond it.
constexpr Rect kBox{100, 100, 200, 100};
constexpr Vec2 kInside{150, 150}, kOutside{500, 500};

class TouchesTest : public Fingers {};

TEST_F(TouchesTest, TheTopmostWidgetSwallowsTheTouch) {
    Widget* below = Add(kBox, "below");
    Widget* above = Add(kBox, "above");
    Tap(kInside);
    EXPECT_THAT(Log(), ElementsAre("above began", "above ended"));

    // Without swallowing, the touch goes on to the widget below, and both own it until its end.
    above->SetSwallows(false);
    Tap(kInside);
    EXPECT_THAT(Log(), ElementsAre("above began", "below began", "above ended", "below ended"));

    below->SetOrder(1);  // the new order counts at once, before anything is drawn in it
    Tap(kInside);
    EXPECT_THAT(Log(), ElementsAre("below began", "below ended"));
}

TEST_F(TouchesTest, LiftedOutsideMeansCancelled) {
    Widget* widget = Add(kBox, "it");
    Touches::Get().Begin(0, kInside);
    EXPECT_TRUE(widget->Highlighted());
    Touches::Get().Move(0, kOutside);
    EXPECT_FALSE(widget->Highlighted());
    Touches::Get().End(0);
    EXPECT_THAT(Log(), ElementsAre("it began", "it moved", "it cancelled"));
    // The start stays where the finger came down, even after the touch has ended.
    EXPECT_EQ(widget->CurrentTouch().start, kInside);
    EXPECT_EQ(widget->CurrentTouch().now, kOutside);
}

TEST_F(TouchesTest, AButtonThatShrinksUnderTheFingerIsStillPressed) {
    Widget* button = Add(kBox, "button");
    // The finger is 2 units inside the edge at 300. At scale 0.9 the box is only 180 wide, so the
    // edge moves in past the finger, which itself hasn't moved.
    Touches::Get().Begin(0, {298, 150});
    button->SetScale(0.9f);
    Touches::Get().End(0);
    EXPECT_THAT(Log(), ElementsAre("button began", "button ended"));
}

TEST_F(TouchesTest, WhatTakesNoTouchLetsItPass) {
    Add(kBox, "below");
    Widget* above = Add(kBox, "above");
    // With touch off and the lowest order, the parent stays out of the way until the fourth switch
    // moves the widget under it.
    Widget* parent = Add({0, 0, 400, 400}, "parent", nullptr, -1);
    parent->SetTouchOn(false);
    // Each switch is turned off and on again, so the next one starts from a working widget. The
    // fourth leaves it under the parent, where the scale is then tried.
    const std::vector<std::pair<const char*, std::function<void(bool)>>> switches = {
        {"enabled", [&](bool on) { above->SetEnabled(on); }},
        {"touch on", [&](bool on) { above->SetTouchOn(on); }},
        {"visible", [&](bool on) { above->SetVisible(on); }},
        {"an ancestor visible",
         [&](bool on) {
             above->MoveUnder(parent);
             parent->SetOrder(5);
             parent->SetVisible(on);
         }},
        {"scale", [&](bool on) { above->SetScale(on ? 1.f : 0.f); }},
    };
    for (const auto& [name, set] : switches) {
        set(false);
        Tap(kInside);
        EXPECT_THAT(Log(), ElementsAre("below began", "below ended")) << name;
        set(true);
        Tap(kInside);
        EXPECT_THAT(Log(), ElementsAre("above began", "above ended")) << name;
    }
}

TEST_F(TouchesTest, AClippingAncestorHidesWhatReachesBeyondIt) {
    auto panel = Make<Panel>();
    panel->SetSize({100, 100});
    panel->SetPosition(Vec2{100, 100});
    scene->AddChild(panel);
    // The inner widget covers 100 to 400 on the screen and the panel only 100 to 200, so 250 is
    // beyond the panel and 150 within both.
    Add({0, 0, 300, 300}, "inner", panel);
    Tap({250, 250});
    EXPECT_THAT(Log(), ElementsAre("inner began", "inner ended"));
    panel->SetClips(true);
    Tap({250, 250});
    EXPECT_THAT(Log(), IsEmpty());
    Tap({150, 150});
    EXPECT_THAT(Log(), ElementsAre("inner began", "inner ended"));
}

// A button's action may show the panel that locks the screen while the button is still touched.
TEST_F(TouchesTest, AnOwnerKeepsItsTouchUntilItEnds) {
    Widget* button = Add(kBox, "button");
    Widget* lock = Add({0, 0, 1580, 720}, "lock", nullptr, 100);
    lock->Hide();
    Touches::Get().Begin(0, kInside);
    // Neither being disabled nor being covered takes the running touch away; both count only for
    // the next one.
    button->SetEnabled(false);
    lock->Show();
    Touches::Get().End(0);
    EXPECT_THAT(Log(), ElementsAre("button began", "button ended"));
    Tap(kInside);
    EXPECT_THAT(Log(), ElementsAre("lock began", "lock ended"));
}

TEST_F(TouchesTest, AWidgetHasOneFinger) {
    // This widget fills the screen and would hear of the second finger if it were passed on.
    Add({0, 0, 1580, 720}, "below");
    Add(kBox, "above");
    Touches::Get().Begin(1, kInside);
    Touches::Get().Begin(2, kInside + Vec2{10, 0});
    Touches::Get().Move(2, kInside + Vec2{20, 0});
    Touches::Get().End(2);
    EXPECT_THAT(Log(), ElementsAre("above began")) << "the second finger is lost, not passed on";
    Touches::Get().End(1);
    EXPECT_THAT(Log(), ElementsAre("above ended"));
}

TEST_F(TouchesTest, AHandlerMayReplaceItselfAndRemoveItsWidget) {
    Widget* widget = Add(kBox, "it");
    std::string told;
    // Replacing the handler must not destroy the function that is still running, since it reads
    // its captured text afterwards. A long text lies in memory of its own, so a use after its
    // destruction is more likely to show.
    widget->SetTouchHandler(
        [&, text = std::string("a text too long to be kept in place")](Widget* it, TouchPhase) {
            it->SetTouchHandler([&](Widget*, TouchPhase) { told += "second "; });
            it->Remove();
            Frames(1);  // the frame's end would delete it
            told += text;
        });
    Tap(kInside);
    EXPECT_EQ(told, "a text too long to be kept in place") << "a widget that left hears no end";
    EXPECT_EQ(Touches::Get().At(kInside), nullptr);
}

TEST_F(TouchesTest, ATouchRestsWhileScenesFade) {
    Add(kBox, "old");
    Touches::Get().Begin(1, kInside);
    // Empties the log of "old began", so that only what happens during the fade is checked.
    Log();
    auto next = Make<Scene>();
    Add(kBox, "new", next);
    Stage::Get().Show(next, 0.5f);
    Frames(1);
    ASSERT_TRUE(Stage::Get().Fading());
    Tap(kInside);
    EXPECT_THAT(Log(), IsEmpty());
    // The touch that began before the fade still gets its end, while the tap made during it went
    // to neither scene.
    Touches::Get().End(1);
    EXPECT_THAT(Log(), ElementsAre("old ended"));
    Frames(40);
    Tap(kInside);
    EXPECT_THAT(Log(), ElementsAre("new began", "new ended"));
}

TEST_F(TouchesTest, ListenersTakeTheirNodesPlaceInTheDrawingOrder) {
    Add(kBox, "below");
    Widget* node = Add(kBox, "node");
    // Covers only 100 to 150 both ways, so a tap at 120 hits it, while one at 200, 150 reaches the
    // node below.
    Add({100, 100, 50, 50}, "above");
    node->SetTouchOn(false);
    auto listener = Make<TouchListener>();
    bool claims = true;
    // The comma writes the log entry first and then returns claims, which tells whether the
    // listener wants the touch.
    listener->began = [&](const Touch&) { return log_.emplace_back("listener"), claims; };
    listener->ended = [&](const Touch&) { log_.emplace_back("listener ended"); };
    Touches::Get().Add(node, listener);

    Tap({120, 120});
    EXPECT_THAT(Log(), ElementsAre("above began", "above ended")) << "covered";
    Tap(kInside + Vec2{50, 0});
    EXPECT_THAT(Log(), ElementsAre("listener", "below began", "listener ended", "below ended"));
    listener->swallow = true;
    Tap(kInside + Vec2{50, 0});
    EXPECT_THAT(Log(), ElementsAre("listener", "listener ended"));
    // swallow is still true here but has no effect on a touch that the listener doesn't claim; nor
    // does it hear the end.
    claims = false;
    Tap(kInside + Vec2{50, 0});
    EXPECT_THAT(Log(), ElementsAre("listener", "below began", "below ended"));
    Touches::Get().Remove(node);
    Tap(kInside + Vec2{50, 0});
    EXPECT_THAT(Log(), ElementsAre("below began", "below ended"));
}

TEST_F(TouchesTest, AListenerForManyHearsOfAllFingersThatMove) {
    auto listener = Make<TouchListener>();
    std::vector<size_t> counts;
    // Notes how many fingers each call reports. A begin or an end brings only its own finger, a
    // move brings all that are down, so only the move with both down gives 2.
    listener->many = [&](const std::vector<Touch>& touches, TouchPhase) { counts.push_back(touches.size()); };
    Touches::Get().Add(scene, listener);
    Touches::Get().Begin(1, {10, 10});
    Touches::Get().Begin(2, {20, 20});
    Touches::Get().Move(1, {15, 15});
    Touches::Get().End(1);
    Touches::Get().Move(2, {25, 25});
    Touches::Get().End(2);
    EXPECT_THAT(counts, ElementsAre(1, 1, 2, 1, 1, 1));
}

// --- Views that scroll

class TouchesInAList : public Fingers {
protected:
    TouchesInAList() {
        list_->SetSize({200, 200});
        list_->SetContainerSize({200, 600});
        scene->AddChild(list_);
        Add({0, 400, 200, 200}, "item", list_);
    }
    Ref<ScrollView> list_ = Make<ScrollView>();
};

TEST_F(TouchesInAList, PastTheThresholdTheListTakesTheTouch) {
    Touches::Get().Begin(0, {100, 50});
    // 23 units are still a tap for the item. The move to 75 makes it 25, which is past the
    // threshold: the item is cancelled and the list takes over.
    Touches::Get().Move(0, {100, 73});
    EXPECT_THAT(Log(), ElementsAre("item began", "item moved"));
    EXPECT_EQ(list_->ContainerPosition().y, -400);
    Touches::Get().Move(0, {100, 75});
    EXPECT_THAT(Log(), ElementsAre("item moved", "item cancelled"));
    Touches::Get().Move(0, {100, 95});
    // The finger went 20 units further after the list took over, so the container has moved from
    // -400 to at least -380.
    EXPECT_GE(list_->ContainerPosition().y, -380);
    Touches::Get().End(0);
    EXPECT_THAT(Log(), IsEmpty());
}

TEST_F(TouchesInAList, AListWithTouchOffDoesNotScrollButItsItemsCanBeTapped) {
    list_->SetTouchOn(false);
    Drag({100, 50}, {100, 150});
    EXPECT_EQ(list_->ContainerPosition().y, -400);
    EXPECT_THAT(Log(), testing::Contains("item ended"));
}

TEST_F(TouchesInAList, AWidgetThatDoesNotForwardKeepsItsTouch) {
    // The item keeps the moves to itself, so the list never learns of the drag and stays where it
    // is.
    static_cast<Widget*>(list_->Child("item"))->SetForwards(false);
    Drag({100, 50}, {100, 150});
    EXPECT_EQ(list_->ContainerPosition().y, -400);
}

TEST_F(TouchesInAList, AnAncestorThatOwnsTheTouchTooGoesOnHearingOfIt) {
    // For a background that closes its panel on a tap: it has to learn that a swipe has ended.
    Widget* back = Add({0, 0, 200, 200}, "back");
    list_->MoveUnder(back);
    // Neither the list nor its item may swallow the touch, or the widget behind them would not own
    // it as well.
    list_->SetSwallows(false);
    static_cast<Widget*>(list_->Child("item"))->SetSwallows(false);
    Drag({100, 50}, {100, 150});
    EXPECT_THAT(Log(), testing::IsSupersetOf({"item cancelled", "back ended"}));
}

TEST_F(TouchesInAList, AListInAPageViewScrollsUpAndDownAndThePagesTurnSideways) {
    auto pages = Make<PageView>();
    pages->SetSize({200, 200});
    scene->AddChild(pages);
    auto first = Make<Panel>(), second = Make<Panel>();
    pages->AddPage(first);
    pages->AddPage(second);
    list_->MoveUnder(first);
    Frames(1);

    // The drag goes 100 up and 10 sideways, so the list takes it and the pages stay. The next one
    // is 100 sideways and 10 up, and turns the page.
    Drag({100, 50}, {110, 150});
    EXPECT_GT(list_->ContainerPosition().y, -400);
    EXPECT_EQ(pages->CurrentPage(), 0);
    EXPECT_EQ(pages->ContainerPosition().x, 0);
    Drag({150, 50}, {50, 60});
    EXPECT_EQ(pages->CurrentPage(), 1);
}

}  // namespace
