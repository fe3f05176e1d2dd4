/*
 * Checks where the tip board is laid out beside the holes, and how forced tips behave in a running
 * game. The layout is a plain calculation tested with a table of cases. For the rest, the
 * ForcedTips fixture shows a tip, collects the answers it reports and ends it from within the
 * callback, so a test reads the answers list to learn which touches counted. The last test turns
 * to the small function bubbles of the same overlay.
 */
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "engine/run/Sight.h"
#include "engine/widgets/Panel.h"
#include "tests/game/Screen/Tutor/Taught.h"

TEST(TipsBoard, KeepsClearOfTheHoles) {
    // Builds a hole from its middle. For {820, 150} it covers x 620 to 1020 and y -10 to 310; a
    // 500 by 200 board around the expected {370, 410} covers x 120 to 620 and y 310 to 510, so the
    // two meet only at a corner.
    const auto around = [](Vec2 middle) { return Rect{middle.x - 200, middle.y - 160, 400, 320}; };
    const struct {
        float width;
        Rect hole, second;
        Vec2 place;
        bool is_mirrored;
    } kCases[] = {{1580, around({820, 150}), {}, {370, 410}, false},
                  {1580, around({760, 500}), {}, {1180, 150}, true},
                  {1580, around({1300, 500}), {}, {400, 150}, false},
                  {1580, around({820, 150}), {300, 400, 100, 80}, {250, 100}, false},
                  {960, around({400, 150}), {}, {710, 410}, true}};
    for (const auto& test : kCases) {
        const BoardPlace board =
            LayoutTipsBoard({test.width, 720}, {400, 150}, {500, 200}, test.hole, test.second);
        EXPECT_EQ(board.middle, test.place) << board.middle.x << " " << board.middle.y;
        EXPECT_EQ(board.is_mirrored, test.is_mirrored);
    }
}

class ForcedTips : public Taught {
protected:
    static constexpr Rect kHole{100, 100, 200, 160};
    static constexpr Vec2 kInside{200, 180}, kOutside{900, 600};

    // The tip is ended by its first answer, so one Show adds at most one entry unless the overlay
    // reports again after the end.
    void Show(TutorTip tip) {
        Overlay().StartForceTips(std::move(tip), [this](TipAnswer answer) {
            answers.push_back(answer);
            Overlay().EndForceTips();
        });
    }
    std::vector<TipAnswer> answers;
};

TEST_F(ForcedTips, CanBeSkippedOnlyByTheirOwnLeaveAndAfterAWhile) {
    Show({.hole = Hole::At(kHole), .allow_outside = true});
    Play(1);
    // Too early to leave, although this tip allows it; the tap inside is the one that answers.
    Tap(kOutside);
    Tap(kInside);
    Play(1);
    Show({.hole = Hole::At(kHole)});
    // The times add up on the same tip: the touches come after 1 and 8 seconds, and neither may
    // answer, as this tip doesn't allow leaving.
    for (const float secs : {1, 7}) {
        Play(secs);
        Tap(kOutside);
    }
    EXPECT_EQ(answers, std::vector{TipAnswer::Target});

    Show({.hole = Hole::At(kHole), .allow_outside = true});
    Play(3);
    Tap(kOutside);
    EXPECT_EQ(answers.back(), TipAnswer::Outside);
}

TEST_F(ForcedTips, ADoubleTouchMustBeQuickAndEndsWithItsTip) {
    Show({.hole = Hole::At(kHole), .touches = 2});
    // Half a second between the touches is too slow for a pair. The tap after the loop follows the
    // second one with no time between, and those two make the double touch.
    for (int touch = 0; touch < 2; ++touch) {
        Play(0.5f);
        Tap(kInside);
    }
    EXPECT_TRUE(answers.empty());
    Tap(kInside);
    EXPECT_EQ(answers.size(), 1u);

    // A new tip asks for a single touch again; the count of two must not carry over.
    Show({.hole = Hole::At(kHole)});
    Play(0.5f);
    Tap(kInside);
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(ForcedTips, OutlastHintsAndTipsThatEndByThemselves) {
    ASSERT_TRUE(Overlay().AutoHandTips(kOutside, 1, true));
    Show({.text = "Read me"});
    int calls = 0;
    // This tip comes while another one is up. Its callback must still run once, or its caller
    // would wait forever, but the text on show has to stay.
    Overlay().AutoForceTips({.text = "Too late", .hole = Hole::At(kHole)}, 1, [&] { ++calls; });
    TutorManager::ClearCurMissionTutor();
    ASSERT_TRUE(Script("wait 2\nexpect \"Read me\""));
    EXPECT_EQ(calls, 1);
    Tap(kOutside);
    EXPECT_EQ(answers, std::vector{TipAnswer::Target});
}

TEST_F(ForcedTips, ScrollToTheirTargetAndTakeAnyTouchWithoutIt) {
    Node* bus = Map().GetEntraceWidgetIcon();
    Show({.hole = Hole::Around(bus)});
    // The new window size moves things about, so the wanted touch has to be found again within the
    // visible part of the target.
    ASSERT_TRUE(Script("resize 960 720\nwait 0.5"));
    ASSERT_TRUE(Overlay().GetWantedTouch());
    EXPECT_TRUE(VisibleBox(bus).Contains(*Overlay().GetWantedTouch()));
    Tap({5, 5});
    EXPECT_TRUE(answers.empty());

    bus->Hide();
    Play(0.1f);
    // The same touch that was refused a moment ago now counts as the target, since a hidden target
    // would otherwise leave the player stuck.
    Tap({5, 5});
    EXPECT_EQ(answers, std::vector{TipAnswer::Target});
}

TEST_F(ForcedTips, LeaveAnOrderInSightWhoseNewFoodIsNot) {
    const Rect order{700, 300, 180, 140};
    Show({.text = "Read me", .second_hole = Hole::At(order)});
    Play(1);
    EXPECT_FALSE(VisibleBox(FindVisible("\"Read me\"").at(0)).Overlaps(order));
}

TEST_F(ForcedTips, TheFifthBubblePushesTheFirstOut) {
    // Four bubbles fit, so "five" drives out "one". The older ones move towards greater y.
    for (const char* text : {"one", "two", "three", "four", "five"}) Overlay().RefreshFunctionTips(text);
    Play(0.5f);
    ASSERT_EQ(FindVisible("Image_function_tip").size(), 4u);
    EXPECT_GT(VisibleBox(FindVisible("\"two\"").at(0)).y, VisibleBox(FindVisible("\"five\"").at(0)).y);
    EXPECT_TRUE(Script("expect no \"one\"\nwait 3\nexpect no Image_function_tip"));
    Overlay().RefreshFunctionTips("above", true);
    Play(0.5f);
    EXPECT_GT(VisibleBox(FindVisible("Image_function_tip").at(0)).y, 600);
}
