/*
 * Checks what widgets share, namely simulated presses, cloning and pins, and then those that carry
 * a value: check box, slider and loading bar. Touches go through the same path as a player's, and
 * handlers note what they are told. A value set by code stays silent in these tests, while one
 * changed by touch is reported. The sizes and positions are chosen so that the expected values
 * follow from simple sums.
 */
#include "engine/widgets/Widget.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "tests/engine/widgets/Fingers.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class WidgetTest : public Fingers {};

TEST_F(WidgetTest, ASimulatedPressNeedsWhatAFingerNeeds) {
    Widget* widget = Add({0, 0, 100, 100}, "it");
    EXPECT_TRUE(widget->Press());
    EXPECT_THAT(Log(), ElementsAre("it began", "it ended"));
    widget->SetTouchOn(false);
    EXPECT_FALSE(widget->Press());
    widget->SetTouchOn(true);
    widget->SetEnabled(false);
    EXPECT_FALSE(widget->Press());
    widget->SetEnabled(true);
    widget->Hide();
    EXPECT_FALSE(widget->Press());
    EXPECT_THAT(Log(), IsEmpty());
}

TEST_F(WidgetTest, ACloneIsTappedLikeItsTemplateButHasNoHandler) {
    Widget* original = Add({100, 100, 100, 100}, "card");
    original->SetTag(12);
    // These settings differ from those of a fresh widget, so the copy can't pass by merely having
    // defaults.
    original->SetSwallows(false);
    original->SetEnabled(false);
    original->AddChild(Make<Node>(), 3, "mark");
    original->Hide();
    const Ref<Node> copy = original->Clone();
    auto* card = dynamic_cast<Widget*>(copy.get());
    ASSERT_TRUE(card);
    EXPECT_FALSE(card->HasTouchHandler());
    EXPECT_FALSE(card->Visible());
    EXPECT_FALSE(card->Enabled());
    EXPECT_TRUE(card->TouchOn());
    EXPECT_FALSE(card->Swallows());
    EXPECT_EQ(card->Tag(), 12);
    ASSERT_TRUE(card->Child("mark"));
    EXPECT_EQ(card->Child("mark")->Order(), 3);
}

TEST_F(WidgetTest, PinsActOnlyWhenTheParentsSizeChanges) {
    auto panel = Make<Panel>();
    panel->SetSize({1000, 500});
    Widget* right = Add({900, 400, 80, 80}, "right", panel);
    Widget* wide = Add({100, 0, 800, 50}, "wide", panel);
    right->SetPins({.place = {1, 1}});
    wide->SetPins({.size = {1, 0}});
    // The pin has to add the parent's growth to the place the widget has now, and not go back to
    // the margin it had when it was pinned.
    right->SetPosition(Vec2{700, 400});  // code may move a pinned widget
    // The panel grows by 200 and 100. A place pinned with 1 moves by all of that, from 700, 400 to
    // 900, 500. The wide one gains 200 in width and, with 0 upwards, keeps its height.
    panel->SetSize({1200, 600});
    EXPECT_EQ(right->Position(), (Vec2{900, 500}));
    EXPECT_EQ(wide->Size(), (Vec2{1000, 50}));
    // The same size again is no change, so a position set by code afterwards has to last through
    // the frames.
    panel->SetSize({1200, 600});
    right->SetPosition(Vec2{10, 10});
    Frames(2);
    EXPECT_EQ(right->Position(), (Vec2{10, 10}));
}

// --- Widgets with a value

TEST_F(WidgetTest, ACheckBoxTellsOnlyOfThePlayersChanges) {
    auto box = Make<CheckBox>();
    box->SetSize({50, 50});
    scene->AddChild(box);
    box->SetPosition(Vec2{100, 100});
    std::vector<bool> told;
    box->on_change = [&](CheckBox*, bool selected) { told.push_back(selected); };
    // Set by code and therefore not told. It also means that the tap turns the box off and the
    // press turns it on again.
    box->SetSelected(true);
    EXPECT_THAT(told, IsEmpty());
    Tap({100, 100});
    box->Press();
    EXPECT_THAT(told, ElementsAre(false, true));
    Touches::Get().Begin(0, {100, 100});
    Touches::Get().Move(0, {300, 300});
    Touches::Get().End(0);
    EXPECT_EQ(told.size(), 2u) << "lifted outside";
}

TEST_F(WidgetTest, ASlidersHandlerMayGoInsideItsOwnEvent) {
    auto slider = Make<Slider>();
    slider->SetSize({200, 20});
    slider->SetPosition(Vec2{200, 100});
    scene->AddChild(slider);
    std::vector<std::pair<Slider::Event, float>> told;
    slider->on_change = [&](Slider* it, Slider::Event event) { told.emplace_back(event, it->Percent()); };
    // The slider reaches from 100 to 300, so 150 is a quarter and 250 three quarters. Far to the
    // right, 900 stops at 100 percent. Setting the finger down already counts as a move.
    Touches::Get().Begin(0, {150, 100});
    Touches::Get().Move(0, {250, 100});
    Touches::Get().Move(0, {900, 100});
    Touches::Get().End(0);
    using enum Slider::Event;
    EXPECT_THAT(told, ElementsAre(std::pair(Moved, 25.f), std::pair(Moved, 75.f), std::pair(Moved, 100.f),
                                  std::pair(Released, 100.f)));

    int calls = 0;
    // The handler clears itself and then reads its own capture, which has to stay alive until the
    // call returns. The tap's release finds no handler any more, hence one call, though the value
    // still changes.
    slider->on_change = [&, keeps = std::string("long enough to live on the heap")](Slider* it,
                                                                                    Slider::Event) {
        it->on_change = nullptr;
        calls += static_cast<int>(keeps.size() > 1);
    };
    Tap({150, 100});
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(slider->Percent(), 25);
}

TEST_F(WidgetTest, ASliderInAListLeavesItTheUprightDrags) {
    auto list = Make<ScrollView>();
    list->SetDirection(ScrollView::Direction::Both);
    list->SetSize({400, 400});
    list->SetContainerSize({800, 800});
    auto slider = Make<Slider>();
    slider->SetSize({200, 40});
    // The container hangs at 400 - 800 = -400, so the slider appears around 200, 200 on the screen
    // and reaches from 100 to 300.
    slider->SetPosition(Vec2{200, 600});
    slider->SetPercent(10);
    list->AddChild(slider);
    scene->AddChild(list);
    std::vector<Slider::Event> told;
    slider->on_change = [&](Slider*, Slider::Event event) { told.push_back(event); };

    // Mostly sideways, so the slider keeps the finger: it ends at 260, which is 160 of 200, or 80
    // percent.
    Drag({200, 200}, {260, 202});
    EXPECT_EQ(list->ContainerPosition().x, 0);
    EXPECT_EQ(slider->Percent(), 80);
    EXPECT_EQ(told.back(), Slider::Event::Released);
    // Mostly upwards, so the list takes the finger over. Touching down at 200 would mean 50
    // percent, but after the cancel the slider has to show its old 80.
    Drag({200, 200}, {205, 260});
    EXPECT_GT(list->ContainerPosition().y, -400);
    EXPECT_EQ(slider->Percent(), 80) << "a list that scrolls changes no value";
    EXPECT_EQ(told.back(), Slider::Event::Cancelled);
}

TEST_F(WidgetTest, ALoadingBarKeepsFractions) {
    LoadingBar bar;
    bar.SetPercent(0);
    // A thousand steps of 0.05 make 50. If the bar kept whole percents, each step would be rounded
    // away and it would never leave 0.
    for (int i = 0; i < 1000; ++i) bar.SetPercent(bar.Percent() + 0.05f);
    EXPECT_NEAR(bar.Percent(), 50, 0.01f);
    bar.SetPercent(250);
    EXPECT_EQ(bar.Percent(), 100);
}

}  // namespace
