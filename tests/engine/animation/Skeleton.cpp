/*
 * Checks how animations act on a skeleton's resting pose, how they follow and mix with one
 * another, and which events they tell. The fixture loads kFigure without an atlas and collects the
 * events in `said`, which Said() returns and empties. Most tests drive the skeleton directly
 * through Update, with no scene involved. The expected numbers come from kFigure at 60 frames a
 * second, so a key at frame 30 is reached after half a second. The last test draws real figures
 * from the game's content instead.
 */
#include "engine/animation/Skeleton.h"

#include "engine/base/Log.h"
#include "tests/TempRoot.h"
#include "tests/engine/render/Screen.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// An arm on a body. "wave" keys the arm's turn and the hand's picture, "nod" the body's place.
constexpr const char* kFigure = R"({
"bones": [{"name": "body", "x": 10, "y": 100}, {"name": "arm", "parent": "body", "x": 20, "rot": 30, "sx": 2}],
"slots": [{"name": "hand", "bone": "arm", "attachment": "open"}, {"name": "box", "bone": "body", "attachment": ""}],
"skins": {"default": {"hand": {"open": {"polygon": []}, "fist": {"polygon": []}},
                      "box": {"box": {"polygon": [0, 0, 10, 0, 10, 20]}}}},
"animations": {
  "wave": {"frames": 60, "loop": true,
    "bones": {"arm": {"rotate": [[0, 0], [30, 60, "step"], [60, 0]], "scale": [[0, [1, 1]], [60, [3, 1]]]}},
    "slots": {"hand": {"attachment": [[0, "open"], [30, "fist"]], "rgba": [[0, [1, 1, 1, 0.5]]]}},
    "events": [[0, "begin"], [30, "top"]]},
  "nod": {"frames": 30, "bones": {"body": {"move": [[0, [0, 0]], [30, [0, -6]]]}}}
}})";

class SkeletonTest : public OnStage {
protected:
    SkeletonTest() {
        folder_.Put("figure.json", kFigure);
        skeleton = Make<Skeleton>(SkeletonData::Load("figure.json", ""));
        skeleton->SetListener([this](Skeleton::Event event, const std::string& animation,
                                     const std::string& name) {
            // The order must match Skeleton::Event, whose value is the index. Only named events
            // add a third word, as in "wave event top".
            constexpr const char* kWords[] = {"start", "end", "complete", "event"};
            said +=
                animation + " " + kWords[static_cast<int>(event)] + (name.empty() ? "" : " " + name) + ", ";
        });
    }
    std::string Said() { return std::exchange(said, {}); }
    // Hides the Frames of OnStage and moves just the skeleton, which needn't be in the scene. A
    // test that wants the stage to run must call OnStage::Frames.
    void Frames(int count) {
        while (count-- > 0) skeleton->Update(Stage::kInterval);
    }

    TempRoot folder_;
    Ref<Skeleton> skeleton;
};

TEST_F(SkeletonTest, KeysChangeTheRestingBone) {
    const Bone* arm = skeleton->FindBone("arm");
    skeleton->Play("wave", true);
    Frames(15);
    // Frame 15 is midway between the keys 0 and 60, which gives 30 on top of the resting 30.
    EXPECT_NEAR(arm->rotation, 30 + 30, 0.1) << "turns add";
    // A quarter of the way from 1 to 3 is 1.5, times the resting 2.
    EXPECT_NEAR(arm->scale.x, 2 * 1.5, 0.01) << "scales multiply";
    // The body's (10, 100) plus the arm's own (20, 0). The arm's turn and scale act on what hangs
    // from it, not on its own place.
    EXPECT_EQ(arm->world, (Vec2{30, 100}));
    Frames(30);
    // Frame 45 is past the "step" key at 30, so the turn stays at 60 and doesn't start back
    // towards 0.
    EXPECT_NEAR(arm->rotation, 30 + 60, 0.1) << "a step holds until the next key";
    EXPECT_EQ(skeleton->FindSlot("hand")->attachment, "fist");
}

TEST_F(SkeletonTest, AnimationsOverwriteOnlyWhatTheyKey) {
    skeleton->Play("wave", true);
    Frames(1);
    Bone* body = skeleton->FindBone("body");
    BoneSlot* hand = skeleton->FindSlot("hand");
    // "wave" has no keys for the body, so this must last. It does key the hand's colour, so the
    // 0.9 below is overwritten with 0.5.
    body->scale = {0.5f, 0.5f};
    hand->a = 0.9f;
    Frames(5);
    EXPECT_EQ(body->scale, (Vec2{0.5f, 0.5f}));
    EXPECT_FLOAT_EQ(hand->a, 0.5f);
    skeleton->Play("nod", false);
    Frames(1);
    EXPECT_EQ(body->scale, (Vec2{0.5f, 0.5f}));
    // No mix is set between the two, so the arm is back at its resting 30 with the first frame of
    // "nod".
    EXPECT_EQ(skeleton->FindBone("arm")->rotation, 30) << "what the next move leaves out rests";
    EXPECT_EQ(hand->a, 1);
    hand->a = 0.2f;
    Frames(5);
    EXPECT_FLOAT_EQ(hand->a, 0.2f) << "and is free again";
}

TEST_F(SkeletonTest, MixesFromThePoseThatStands) {
    // Half a second is 30 frames, so the 15 frames below stop in the middle of the mix: from 90 to
    // the resting 30, that is 60.
    skeleton->SetMix("wave", "nod", 0.5f);
    skeleton->Play("wave", true);
    Frames(30);  // the arm stands at 90
    skeleton->Play("nod", false);
    Frames(15);
    EXPECT_NEAR(skeleton->FindBone("arm")->rotation, 60, 0.5) << "half the way to rest";
    // "nod" doesn't key the arm, so the mix alone was moving it. Once code writes a value, the mix
    // must leave the arm alone for the ten frames it has left.
    skeleton->FindBone("arm")->rotation = 5;
    Frames(5);
    EXPECT_EQ(skeleton->FindBone("arm")->rotation, 5) << "code takes over what is only on its way to rest";
}

TEST_F(SkeletonTest, TellsWhatHappensOnceAndInOrder) {
    skeleton->Play("wave", true);
    // Play only notes the event, and the next Update tells it. A caller can thus finish its own
    // work before its listener runs.
    EXPECT_EQ(Said(), "") << "never inside Play";
    // One frame more than "wave" has, so the second pass has begun: "complete" and the second
    // "begin" are both in, but no second "start".
    Frames(61);
    EXPECT_EQ(Said(), "wave start, wave event begin, wave event top, wave complete, wave event begin, ");
    skeleton->Play("nod", false);
    // "nod" is over after 30 frames. It completes once and remains the current animation, so its
    // "end" comes only when the tracks are cleared.
    Frames(100);
    EXPECT_EQ(Said(), "wave end, nod start, nod complete, ");
    skeleton->ClearTracks();
    Frames(2);
    EXPECT_EQ(Said(), "nod end, ");
    EXPECT_FALSE(skeleton->Play("dance", true)) << "unknown";
}

TEST_F(SkeletonTest, QueuedAnimationsWaitForTheEndOrTheirDelay) {
    struct {
        bool loop;
        float delay;
        // Without a delay, the second waits for the end of the pass, frame 60, even if the first
        // loops. A delay counts from the start of the first: 0.5 s is frame 30, and 1.5 s is frame
        // 90, well after "wave" has finished.
        int starts;  // the first frame of the second animation
    } cases[] = {{false, 0, 60}, {true, 0, 60}, {true, 0.5f, 30}, {false, 1.5f, 90}};
    for (const auto& [loop, delay, starts] : cases) {
        skeleton->Play("wave", loop);
        Skeleton::Track* next = skeleton->Queue("nod", false, delay);
        // Stops one frame short, so the check pins the change to exactly one frame.
        Frames(starts - 1);
        EXPECT_EQ(skeleton->Current()->animation, "wave") << delay;
        Frames(1);
        EXPECT_EQ(skeleton->Current(), next) << delay;
    }
}

TEST_F(SkeletonTest, ListenersMayChangeWhatPlays) {
    // Every guest does this: the "complete" event of one animation starts the idle loop.
    int completes = 0;
    skeleton->SetListener(Skeleton::Event::Complete, [&](auto, const std::string& animation, auto&) {
        // Only the first "complete" starts "wave", which replaces "nod" while the events of "nod"
        // are still being told.
        if (++completes == 1) skeleton->Play("wave", true);
    });
    skeleton->Play("nod", false);
    Frames(31);
    EXPECT_EQ(skeleton->Current()->animation, "wave");
    EXPECT_EQ(completes, 1);

    // A listener that always starts another animation doesn't hang the frame.
    skeleton->SetListener([&](auto, auto&, auto&) { skeleton->Play("nod", false); });
    Frames(3);

    // A listener may drop the last reference to the skeleton.
    skeleton->SetListener([&](auto, auto&, auto&) { skeleton = nullptr; });
    skeleton->Play("wave", true);
    skeleton->Update(1);
    EXPECT_FALSE(skeleton);
}

TEST_F(SkeletonTest, PolygonsFollowTheirBone) {
    skeleton->Play("nod", false);
    Frames(30);
    const auto polygon = skeleton->Polygon("box");
    ASSERT_EQ(polygon.size(), 3u);
    // "nod" has moved the body by -6: 10 + 10 = 20 and 100 - 6 + 20 = 114. The six numbers in the
    // file are three points.
    EXPECT_EQ(polygon[2], (Vec2{20, 114}));
    EXPECT_TRUE(skeleton->Polygon("hand").empty());
}

TEST_F(SkeletonTest, SlotsLendTheirPictures) {
    const auto first = Make<Picture>(), second = Make<Picture>();
    // Returns the picture that was there before, which is none at first, since the figure was
    // loaded without an atlas.
    EXPECT_FALSE(skeleton->SetSlotPicture("hand", first, "open"));
    EXPECT_EQ(skeleton->SetSlotPicture("hand", second, "open"), first);
    EXPECT_FALSE(skeleton->SetSlotPicture("hand", {}, "fist")) << "each attachment has its own";
    EXPECT_EQ(skeleton->SetSlotPicture("hand", {}, "open"), second);
    EXPECT_FALSE(skeleton->SetSlotPicture("foot", first));
}

TEST_F(SkeletonTest, BrokenFilesAreNamedWithThePlace) {
    std::string log;
    SetLogSink([&](std::string_view line) { log += std::string(line) + '\n'; });
    // The text breaks off inside its third line, and the log has to name that line.
    folder_.Put("torn.json", "{\"bones\": [\n{\"name\": \"body\"},\n{\"na");
    EXPECT_FALSE(SkeletonData::Load("torn.json", ""));
    EXPECT_THAT(log, testing::HasSubstr("torn.json:3: "));
    folder_.Put("lost.json",
                "{\"bones\": [\n{\"name\": \"body\"},\n{\"name\": \"arm\", \"parent\": \"bdy\"}]}");
    EXPECT_FALSE(SkeletonData::Load("lost.json", ""));
    EXPECT_THAT(log, testing::HasSubstr("lost.json:3: no bone \"bdy\" before this one"));
    EXPECT_FALSE(SkeletonData::Load("none.json", ""));
    EXPECT_THAT(log, testing::HasSubstr("none.json: missing or empty"));
    // The sink refers to the local `log` and must not outlive it.
    SetLogSink({});

    const auto nothing = Make<Skeleton>(Ref<SkeletonData>());  // the game goes on with an empty figure
    EXPECT_FALSE(nothing->Play("idle", true));
    nothing->Update(1);
    EXPECT_FALSE(nothing->FindSlot("hand"));
}

TEST_F(SkeletonTest, PausesWithItsNodeAndGoesOnHidden) {
    scene->AddChild(skeleton);
    const Skeleton::Track* wave = skeleton->Play("wave", true);
    skeleton->Hide();
    skeleton->SetTimeScale(2);
    OnStage::Frames(6);
    // Six frames at double speed are 12/60 = 0.2 s, hidden or not. The pause adds nothing, and
    // three more frames bring 0.3 s.
    EXPECT_NEAR(wave->Time(), 0.2, 0.001);
    skeleton->Pause();
    OnStage::Frames(6);
    EXPECT_NEAR(wave->Time(), 0.2, 0.001);
    skeleton->Resume();
    OnStage::Frames(3);
    EXPECT_NEAR(wave->Time(), 0.3, 0.001);
}

TEST(SkeletonDrawing, FiguresOfOneDataShareTheirCall) {
    Screen screen(400, 400);
    const auto data = SkeletonData::Load("role/guest1.json", "role/guest1.atlas");
    ASSERT_TRUE(data);
    const auto scene = Make<Node>();
    for (int i = 0; i < 5; ++i) {
        const auto guest = Make<Skeleton>(data);
        guest->Play("walking", true);
        guest->SetPosition(60.f * static_cast<float>(i), 10);
        scene->AddChild(guest);
    }
    const Pixels shown = screen.Show(scene.get());
    // The five guests share one set of data, so they can be drawn together. A separate call for
    // each would give 5.
    EXPECT_EQ(Painter::Get().DrawCalls(), 1);
    // The second guest stands at x = 60, so this column runs through a figure.
    const Color head = shown.At(60, 400 - 200);
    EXPECT_GT(head.r, 100) << "somebody stands there";
}

}  // namespace
