/*
 * Plays a timeline frame by frame and checks its pose, its events and its end. The same JSON text
 * yields both the tree and the timeline, which finds its nodes by name under the root that RunOn
 * gives it. What the callbacks say gathers in one string that the tests read.
 */
#include "engine/layout/Timeline.h"

#include "engine/layout/Layout.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// The turn goes from 0 to 60 degrees in 30 frames, 2 a frame. The move is an offset from the arm's
// own place at (10, 20).
constexpr const char* kBell = R"({"name": "Node_bell", "size": [0, 0], "children": [
  {"name": "Node_arm", "pos": [10, 20], "children": [{"name": "Image_bell"}]}],
"timeline": {
  "ranges": {"ring": [0, 30], "fade": [40, 60]},
  "events": [[0, "begin"], [15, "ding"], [50, "hush"]],
  "tracks": {
    "Image_bell": {"rotate": [[0, 0], [30, 60]], "opacity": [[40, 255], [60, 0]], "visible": [[0, true], [60, false]]},
    "Node_arm": {"move": [[0, [0, 0]], [30, [30, 0]]]}
  }}})";

class TimelineTest : public OnStage {
protected:
    TimelineTest() {
        scene->AddChild(root_);
        timeline_->RunOn(root_);
        timeline_->OnEvent([this](const std::string& name) { said += name + ", "; });
        timeline_->OnLastFrame(Say("last, "));
    }
    std::string Said() { return std::exchange(said, {}); }

    // arm_ and bell_ are looked up in root_, so they must be declared after it.
    Ref<Node> root_ = BuildLayoutFrom(kBell, "bell");
    Ref<Timeline> timeline_ = BuildTimelineFrom(kBell, "bell");
    Node* arm_ = root_->Child("Node_arm");
    Node* bell_ = arm_->Child("Image_bell");
};

TEST_F(TimelineTest, PlaysRangesWithTheirEvents) {
    EXPECT_FALSE(timeline_->Play("sing"));
    EXPECT_TRUE(timeline_->Play("ring"));
    Frames(15);
    EXPECT_EQ(Said(), "begin, ding, ");
    EXPECT_NEAR(bell_->Rotation(), 30, 0.1);
    Frames(20);
    EXPECT_EQ(Said(), "last, ");
    EXPECT_TRUE(timeline_->Done());
    EXPECT_FALSE(timeline_->Playing());
    EXPECT_NEAR(bell_->Rotation(), 60, 0.1);

    // Two rounds of 30 frames: a repeated range tells its last frame in each round but is not
    // done.
    timeline_->Play("ring", true);
    Frames(60);
    EXPECT_EQ(Said(), "begin, ding, last, begin, ding, last, ");
    EXPECT_FALSE(timeline_->Done());
}

TEST_F(TimelineTest, PosesWithoutPlaying) {
    timeline_->Play("fade");
    timeline_->StopPlaying();
    Frames(5);
    EXPECT_EQ(bell_->Opacity(), 255) << "the pose of the range's first frame, at once and to stay";
    timeline_->PoseAt(50);
    // Halfway from 40 to 60 is 127.5, rounded up. "visible" doesn't blend but switches at its key,
    // and posing tells no events, not even the one at 50.
    EXPECT_EQ(bell_->Opacity(), 128);
    EXPECT_TRUE(bell_->Visible());
    timeline_->PoseAt(60);
    EXPECT_FALSE(bell_->Visible());
    EXPECT_EQ(Said(), "");
}

TEST_F(TimelineTest, MovesAddToWhatCodeDoes) {
    timeline_->Play("ring");
    Frames(15);
    arm_->SetPosition(arm_->Position() + Vec2{0, 100});
    Frames(15);
    // The track adds only its own change to the position: (25, 20) + (0, 100) + (15, 0). Posing at
    // 0 takes back the 30 and leaves the 100.
    EXPECT_EQ(arm_->Position(), (Vec2{40, 120}));
    timeline_->PoseAt(0);
    EXPECT_EQ(arm_->Position(), (Vec2{10, 120}));
}

TEST_F(TimelineTest, StopsWithTheActionsOfItsRoot) {
    timeline_->Play("ring", true);
    Frames(10);
    root_->StopAllActions();
    Frames(30);
    EXPECT_NEAR(bell_->Rotation(), 20, 0.1);
    timeline_->RunOn(root_);
    timeline_->RunOn(root_);  // no second run beside the first
    timeline_->Play("ring");
    Frames(10);
    // Two runs at once would have reached 40 after 10 frames.
    EXPECT_NEAR(bell_->Rotation(), 20, 0.1);
}

TEST_F(TimelineTest, CallbacksMayChangeOrEndEverything) {
    timeline_->OnEvent([this](const std::string& name) {
        if (name == "ding") timeline_->Play("fade");
    });
    timeline_->Play("ring");
    Frames(16);
    // The event at 15 jumps to 40, and the sixteenth step plays on from there.
    EXPECT_EQ(timeline_->Frame(), 41);

    // The callback drops itself, the tree and the timeline while it runs, so callback and timeline
    // must be kept alive until the call returns.
    timeline_->OnLastFrame([this] {
        timeline_->OnLastFrame({});
        scene->RemoveAllChildren();
        root_ = nullptr;
        timeline_ = nullptr;
    });
    Frames(30);
    EXPECT_FALSE(timeline_);
}

// A damaged file may name any number.
TEST_F(TimelineTest, LastsAsLongAsNumbersGo) {
    // No integer or float can hold 1e308, though a double can.
    const Ref<Timeline> endless = BuildTimelineFrom(
        R"({"timeline": {"tracks": {"": {"opacity": [[0, 0], [1e308, 255]]}}}})", "endless");
    endless->RunOn(root_);
    endless->PlayFrom(0);
    Frames(5);
    EXPECT_TRUE(endless->Playing());
}

TEST_F(TimelineTest, RunsOnAnotherTree) {
    const auto other = BuildLayoutFrom(kBell, "bell");
    scene->AddChild(other);
    timeline_->RunOn(other);
    timeline_->Play("ring");
    Frames(30);
    EXPECT_EQ(arm_->Position(), (Vec2{10, 20}));
    EXPECT_EQ(other->Child("Node_arm")->Position(), (Vec2{40, 20}));
}

}  // namespace
