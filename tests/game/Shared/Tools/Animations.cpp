// The catalogue of animations, as the player sees it at 60 frames a second.
#include <map>

#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Effects.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class Animations : public OnStage {
protected:
    Animations() {
        scene->AddChild(button);
        // Neither the scale nor the position is a default, so an animation that ends at scale 1 or
        // at the origin is noticed.
        button->SetScale(0.8f);
        button->SetPosition(10, 20);
    }
    // Frames until the animation's callback has added to `said`.
    int FramesUntilNews() {
        // Compares lengths, so text from earlier callbacks may stay in `said`. If nothing comes,
        // the count ends at 600 frames.
        const size_t before = said.size();
        int frames = 0;
        while (said.size() == before && frames < 600) Frames(1), ++frames;
        return frames;
    }

    ActionCollection& play = *ActionCollection::SharedActionCollection();
    Ref<Widget> button = Make<Widget>();
    // The button's scale at rest, which the touch animations are given to return to.
    const Vec2 small{0.8f, 0.8f};
};

TEST_F(Animations, AButtonPopsInAndTakesNoTouchesMeanwhile) {
    EXPECT_FLOAT_EQ(play.UIBtnEaseIn(button, -1, true, false, Say("in")), 1 / 7.f);
    EXPECT_FALSE(button->Enabled());
    // 4/7 s is 34.3 frames, so the end falls into frame 35. By then the button has its touches
    // back.
    EXPECT_EQ(FramesUntilNews(), 35) << "4/7 s";
    EXPECT_EQ(button->Scale(), small);
    EXPECT_EQ(button->Opacity(), 255);
    EXPECT_TRUE(button->Enabled());

    // The pop-in takes touches away itself and returns them at its end, unless someone else has
    // disabled the button in between.
    play.UIBtnEaseIn(button, -1, true);
    button->SetEnabled(false);  // it was pressed while it popped in
    Frames(60);
    EXPECT_FALSE(button->Enabled());
}

TEST_F(Animations, ARewardDropsInOnceWhenAskedTwice) {
    play.UIRewardBtnEaseIn(node, 0.2f);
    Frames(6);
    // The second call starts the delay of 0.2 s again, so its first callback comes 12 frames from
    // here and not 6.
    play.UIRewardBtnEaseIn(node, 0.2f, false, Say("end"), Say("start "));
    EXPECT_EQ(FramesUntilNews(), 12) << "the first callback comes before the node shows";
    Frames(60);
    EXPECT_EQ(said, "start end");
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
}

TEST_F(Animations, AMenuOpensAndCloses) {
    const Ref<Node> mask = Make<Node>();
    scene->AddChild(mask);
    play.UIMenuEaseIn(mask, node, Say("middle "), Say("open "));
    // The first callback comes after 13 frames and the second 6 frames later, when the menu is
    // open.
    EXPECT_EQ(FramesUntilNews(), 13);
    EXPECT_EQ(FramesUntilNews(), 6);

    for (const bool slowly : {false, true}) {
        play.UIMenuEaseOut(mask, node, Say("closed"));
        // Closing takes 13 frames, so after 11 it's nearly done. Opening now has to cancel its
        // callback and bring both nodes back to full opacity.
        Frames(11);
        EXPECT_LT(node->Opacity(), 200);
        slowly ? play.UIMenuEaseInSlowly(mask, node) : play.UIMenuEaseIn(mask, node);
        Frames(60);
        EXPECT_EQ(said, "middle open ") << "opened again, it never closes";
        for (const Node* part : {mask.get(), node.get()}) {
            EXPECT_TRUE(part->Visible());
            EXPECT_EQ(part->Opacity(), 255);
        }
    }

    play.UIMenuEaseOut(mask, node, Say("closed"));
    EXPECT_EQ(FramesUntilNews(), 13);
    EXPECT_FALSE(mask->Visible() || node->Visible());
    Frames(60);
    // The mask is hidden, but its opacity is put back so that it isn't transparent when shown
    // again.
    EXPECT_EQ(mask->Opacity(), 255);
}

TEST_F(Animations, AMenuWhoseLayoutHasGoneClosesAtOnce) {
    const Ref<Node> mask = Make<Node>();
    scene->AddChild(mask);
    // The only reference is a temporary that ends with this statement, so the weak one is already
    // empty.
    const Weak<Node> gone = Make<Node>();
    play.UIMenuEaseOut(mask, gone, Say("closed"));
    // No frame has run: without a node to animate, the callback comes within the call and the mask
    // is hidden at once.
    EXPECT_EQ(said, "closed");
    EXPECT_FALSE(mask->Visible());
}

TEST_F(Animations, AReleasedButtonBouncesBeforeItsClick) {
    play.NodeTouchBegin2(button, {}, small);
    Frames(5);
    // The callback notes whether the button is enabled when it runs, so "click" means that the
    // lock was lifted first. The release comes after 5 frames, while the press may still be
    // moving.
    play.NodeTouchEnd2(
        button, [&] { said += button->Enabled() ? "click" : "locked"; }, small, true, 0.1f, true);
    EXPECT_FALSE(button->Enabled());
    EXPECT_EQ(FramesUntilNews(), 12);
    EXPECT_EQ(said, "click");
    EXPECT_EQ(button->Scale(), small);
}

TEST_F(Animations, AButtonPressedBeforeItHasFadedInIsSeen) {
    play.UICloseBtnEaseIn(button, 0.2f, false);
    Frames(5);
    // The press cuts the fade-in off, so it has to make the button opaque itself, or it would stay
    // as faint as it was.
    play.NodeTouchBegin2(button, {}, small);
    EXPECT_EQ(button->Opacity(), 255);
}

TEST_F(Animations, ALockPassesToWhateverCutsItsAnimationOff) {
    play.NodeTouchEnd2(button, {}, small, true);
    // The fade replaces the bounce that held the lock, so it must return the touches at its own
    // end, 0.1 s or 6 frames later.
    play.FadeInNode(button, true, 0.1f);
    EXPECT_FALSE(button->Enabled());
    Frames(6);
    EXPECT_TRUE(button->Enabled());

    play.NodeTouchEnd2(button, {}, small, true);
    // An idle animation has no end at which to lift the lock, so it's lifted straight away.
    play.UIBtnIdle(button);
    EXPECT_TRUE(button->Enabled()) << "what never ends can't hold touches back";

    // Disabled before the bounce, the button isn't the animation's to enable. The click is still
    // reported.
    button->SetEnabled(false);
    play.NodeTouchEnd2(button, Say("click"), small, true);
    Frames(12);
    EXPECT_EQ(said, "click");
    EXPECT_FALSE(button->Enabled()) << "disabled by somebody else";
}

TEST_F(Animations, ATextRisesFadesAndIsPutBack) {
    node->SetPosition(10, 20);
    node->SetOpacity(200);
    play.FadeOutMoveNode(node, {0, 30}, 0.5f);
    // Half of the 0.5 s is 15 frames, and half of the way is 15 points: 20 + 15 = 35.
    Frames(15);
    EXPECT_EQ(node->Position(), (Vec2{10, 35}));
    Frames(15);
    EXPECT_FALSE(node->Visible());
    // Once hidden, the node gets its old place and its old opacity of 200, not 255, so it can be
    // used again.
    EXPECT_EQ(node->Position(), (Vec2{10, 20}));
    EXPECT_EQ(node->Opacity(), 200);
}

TEST_F(Animations, AClickListenerAnswersAFinger) {
    button->SetTouchOn(true);
    play.AddBtnClickListener(button, Say("released "), Say("clicked"));
    button->Press();
    EXPECT_EQ(said, "released ");
    // 8/45 s is 10.7 frames, so the click falls into frame 11. Touches stay locked for a while
    // after it.
    EXPECT_EQ(FramesUntilNews(), 11) << "8/45 s";
    EXPECT_FALSE(button->Enabled());
    Frames(12);
    EXPECT_TRUE(button->Enabled());
    EXPECT_EQ(button->Scale(), small);
}

// Animations that end where they began, also when they are started again half-way.
using Run = std::function<void(ActionCollection&, Node*, Callback)>;
// Binds the other arguments so that the two tests below can run each animation the same way. An
// entry must accept a null node, call `done` within 90 frames, and restore place, scale, opacity
// and touches. The names are for the failure messages.
const std::map<std::string, Run> kReturning{
    {"UIBtnEaseIn", [](auto& play, auto* node, auto done) { play.UIBtnEaseIn(node, 0, true, false, done); }},
    {"UICloseBtnEaseIn",
     [](auto& play, auto* node, auto done) { play.UICloseBtnEaseIn(node, -1, true, false, done); }},
    {"UICloseBtnEaseIn2",
     [](auto& play, auto* node, auto done) { play.UICloseBtnEaseIn2(node, 0, true, false, done); }},
    {"UIRewardBtnEaseIn",
     [](auto& play, auto* node, auto done) { play.UIRewardBtnEaseIn(node, 0, false, done); }},
    {"UIBtnEaseOut", [](auto& play, auto* node, auto done) { play.UIBtnEaseOut(node, 0, done); }},
    {"UIMenuEaseIn", [](auto& play, auto* node, auto done) { play.UIMenuEaseIn(nullptr, node, {}, done); }},
    {"UIMenuEaseInSlowly",
     [](auto& play, auto* node, auto done) { play.UIMenuEaseInSlowly(nullptr, node, {}, done); }},
    {"NodeCute", [](auto& play, auto* node, auto done) { play.NodeCute(node, done, true); }},
    {"NodeCuteLightly", [](auto& play, auto* node, auto done) { play.NodeCuteLightly(node, done); }},
    {"NodeCuteQuickly", [](auto& play, auto* node, auto done) { play.NodeCuteQuickly(node, done); }},
    {"NodeConfigCute", [](auto& play, auto* node, auto done) { play.NodeConfigCute(node, 0, done); }},
    {"FadeInMoveNode",
     [](auto& play, auto* node, auto done) {
         // The offset isn't zero, so a move that wasn't undone would fail the check of the
         // position.
         play.FadeInMoveNode(node, {30, 0}, 0.5f, done);
     }},
    {"FadeOutMoveNode",
     [](auto& play, auto* node, auto done) {
         play.FadeOutMoveNode(node, {0, 30}, 0.5f, done);
     }},
    {"ScaleAvgNode",
     [](auto& play, auto* node, auto done) { play.ScaleAvgNode(node, 0.1f, 0.5f, false, true, done); }},
    {"JeteNode2Angle",
     [](auto& play, auto* node, auto done) { play.JeteNode2Angle(node, false, 0, true, done); }},
    {"NodeAppear", [](auto& play, auto* node, auto done) { play.NodeAppear(node, done); }},
    {"NodeDisAppear", [](auto& play, auto* node, auto done) { play.NodeDisAppear(node, {}, true, done); }},
    {"NodeQuickDisAppear", [](auto& play, auto* node, auto done) { play.NodeQuickDisAppear(node, done); }},
    {"NodeCuteDisAppear",
     [](auto& play, auto* node, auto done) { play.NodeCuteDisAppear(node, done, 0, true); }},
    {"NodeElasticAppear",
     [](auto& play, auto* node, auto done) { play.NodeElasticAppear(node, done, 0, true); }},
    {"NodeElasticDisAppear",
     [](auto& play, auto* node, auto done) { play.NodeElasticDisAppear(node, done, 0, true); }},
    {"NodeInOut2", [](auto& play, auto* node, auto done) { play.NodeInOut2(node, 0.4f, done); }},
    {"NodeInOut3", [](auto& play, auto* node, auto done) { play.NodeInOut3(node, 0.4f, done); }},
    {"NodeFalling", [](auto& play, auto* node, auto done) { play.NodeFalling(node, 100, 0, done); }},
};

TEST_F(Animations, EndAtTheLookAtRestEvenWhenStartedAgainHalfWay) {
    for (const auto& [name, run] : kReturning) {
        SCOPED_TRACE(name);
        // Without a node nothing may happen, not even the callback.
        run(play, nullptr, Say("nobody"));
        // This run is replaced after 7 frames. Its callback must not come, and its half-way look
        // must not be taken for the look at rest.
        run(play, button, Say("cut off"));
        Frames(7);
        run(play, button, Say("."));
        FramesUntilNews();
        Frames(1);
        EXPECT_EQ(said, ".");
        EXPECT_NEAR(button->Scale().x, 0.8f, 1e-6);
        EXPECT_NEAR(button->Scale().y, 0.8f, 1e-6);
        EXPECT_EQ(button->Position(), (Vec2{10, 20}));
        EXPECT_EQ(button->Opacity(), 255);
        EXPECT_TRUE(button->Enabled());
        // Some of the animations end with the button hidden, so it's shown again for the next one.
        button->Show();
        said.clear();
    }
}

TEST_F(Animations, MayEndWithTheLastOfTheirNode) {
    for (const auto& [name, run] : kReturning) {
        SCOPED_TRACE(name);
        scene->AddChild(Make<Widget>());
        // The scene holds the only lasting reference, so the weak one tells whether the node is
        // really gone.
        const Weak<Node> label = scene->Children().back().get();
        // Removing the label destroys the node whose animation is just calling back, so nothing
        // may touch the node after the callback.
        run(play, label.get(), [&] { label->Remove(); });
        Frames(90);
        EXPECT_FALSE(label);
    }
}

TEST_F(Animations, AHopThatIsStoppedLeavesItsNodeOnTheGround) {
    node->SetPosition(5, 7);
    play.JeteNode3(node, 10, 0.35f, true, 0);
    Frames(20);
    EXPECT_GT(node->Position().y, 8);
    // A new hop first puts the node back on the ground. Otherwise it would take a point in the air
    // for its start and climb a little with each restart.
    play.JeteNode(node, true);
    EXPECT_EQ(node->Position(), (Vec2{5, 7}));
    Frames(14);
    node->StopAllActions();
    EXPECT_EQ(node->Position(), (Vec2{5, 7}));

    play.JeteNode(node, true);
    Frames(14);
    // A place set from outside wins: stopping the hop must not bring back the ground it remembers.
    node->SetPosition(100, 100);
    node->StopAllActions();
    EXPECT_EQ(node->Position(), (Vec2{100, 100})) << "put there by somebody else";
    play.JeteNode3(node, 10, 0.35f, false, 0);
    Frames(5);
    node->SetPosition(300, node->Position().y);  // as if a list had moved the node
    // The hop steers the height alone, so the x set from outside is kept.
    Frames(60);
    EXPECT_EQ(node->Position().x, 300);
}

TEST_F(Animations, AFadeBesideAPulseLeavesItItsScale) {
    // Each round restarts the pulse while the scale is off its rest. If the current scale were
    // taken for the rest, it would drift further every time.
    for (int i = 0; i < 3; ++i) {
        play.ScaleAvgNode(button, 0.2f, 1, true);
        play.FadeInNode(button, true, 0.1f, {}, false);
        Frames(20);
    }
    // A pulse that isn't endless ends after 0.5 s or 30 frames, and there the scale at rest can be
    // checked.
    play.ScaleAvgNode(button, 0.2f, 0.5f);
    Frames(30);
    EXPECT_EQ(button->Scale(), small);
}

TEST_F(Animations, ARockSwingsLessAndLess) {
    play.RockNode(node, 3, false, 0.1f, true, Say("done"));
    std::string turns;
    while (said.empty()) {
        // Six frames are the 0.1 s of one swing, so each sample is taken at a turning point. Both
        // sides get the same angle before it drops by one degree.
        Frames(6);
        turns += std::to_string(static_cast<int>(std::lround(node->Rotation()))) + " ";
    }
    EXPECT_EQ(turns, "3 -3 2 -2 1 -1 0 ");
}

TEST_F(Animations, ALabelComesStaysAndLeaves) {
    play.NodeInOut(node, 0.4f, Say("out"), false, 10, false, Say("in "));
    EXPECT_EQ(FramesUntilNews(), 18);
    // The label stays for 0.4 s, which is 24 frames, and needs 30 more to leave.
    EXPECT_EQ(FramesUntilNews(), 24 + 30);
    EXPECT_FALSE(node->Visible());
    EXPECT_EQ(node->Position(), Vec2{});
}

TEST_F(Animations, ACutePopLeavesDisabledWhatItWasAskedToDisable) {
    play.NodeTouchEnd2(button, {}, small);
    // The pop takes over the lock of the bounce it cuts off. The last argument keeps the button
    // disabled, so that lock must not be lifted at the end.
    play.NodeCuteDisAppear(button, Say("gone"), 0, true, true);
    EXPECT_EQ(FramesUntilNews(), 30) << "0.1 s after it has vanished";
    EXPECT_FALSE(button->Visible() || button->Enabled());
}

TEST_F(Animations, FlightsEndWhereTheirTargetStandsWhenTheyLeave) {
    const Ref<Node> layer = Make<Node>(), target = Make<Node>();
    scene->AddChild(layer);
    scene->AddChild(target);
    layer->SetSize({1000, 500});
    layer->SetAnchor({0.5f, 0.5f});
    // The layer's lower left corner is at (0, 50) in the scene, so the target at (400, 350) is
    // (400, 300) for a coin in the layer. A flight that mixed up the two would miss by 50.
    layer->SetPosition(500, 300);
    const auto fly = [&](auto start) {
        const Ref<Node> coin = Make<Node>();
        coin->SetScale(2);
        layer->AddChild(coin);
        target->SetPosition(0, 0);
        start(coin.get());
        Frames(2);
        // The target moves 2 frames after the call, within the wait of 0.1 s. Landing at the new
        // place shows that it's looked up when the coin leaves.
        target->SetPosition(400, 350);
        FramesUntilNews();
        EXPECT_EQ(coin->ToWorld(Vec2{}), (Vec2{400, 350}));
        return coin->Scale().x;
    };
    EXPECT_FLOAT_EQ(fly([&](Node* coin) { play.FlyToNode(coin, target, 0.1f, Say(".")); }), 1.6f);
    EXPECT_FLOAT_EQ(fly([&](Node* coin) { play.FlyBezierToNode(coin, target, 1.2f, 0.1f, Say(".")); }), 1.2f);
    EXPECT_FLOAT_EQ(fly([&](Node* coin) { play.FlyBendToNode(coin, target, 0.1f, Say(".")); }), 0.8f);
}

TEST_F(Animations, CollectedCoinsArriveOneAfterTheOther) {
    const Ref<Node> target = Make<Node>();
    scene->AddChild(target);
    for (const bool pop : {true, false}) {
        SCOPED_TRACE(pop);
        // Raised before each frame runs, so a callback notes the number of the frame it comes in,
        // counted from 1.
        int frame = 0;
        std::vector<int> arrivals, ends;
        const float secs = play.CollectNodeSprite(
            node, scene, "coin", 3, 0.03f, {-50, -50, 100, 100}, {60, 30}, 0.4f, target,
            [&](int copy) {
                EXPECT_EQ(copy, static_cast<int>(arrivals.size()));
                arrivals.push_back(frame);
            },
            [&] { ends.push_back(frame); }, 0, 1, 18, "", 1, pop);
        EXPECT_NEAR(secs, 1.2467f, 1e-3);
        // Counted while the three coins are in the scene. At the end there must be three nodes
        // fewer.
        const size_t nodes = scene->Children().size();
        while (frame < 100) ++frame, Frames(1);
        // The coins arrive after 0.89, 0.92 and 0.95 s.
        EXPECT_EQ(arrivals, (std::vector{54, 56, 57}));
        // With `pop` the end comes along with the last coin. Without it, it comes at the returned
        // time: 1.2467 s is 74.8 frames, so frame 75.
        EXPECT_EQ(ends, std::vector{pop ? 57 : 75});
        EXPECT_EQ(scene->Children().size() + 3, nodes);
    }
    // Without a target there is no flight: the time is 0 and the end callback isn't called.
    EXPECT_EQ(play.CollectNodeSprite(node, scene, "coin", 3, 0, {}, {}, 0, nullptr, {}, Say("end"), 0, 1, 18),
              0);
    EXPECT_EQ(said, "");
}

TEST_F(Animations, AScreenThatShakesAgainAndAgainStandsStillInTheEnd) {
    for (int i = 0; i < 5; ++i) {
        play.ShakeScreenNode(node, 0.2f, 0.4f, 0.03f, true, Say("."));
        Frames(20);
    }
    // The node is still off its place 20 frames after a shake began, so each new call met a
    // running one. All five callbacks come nevertheless, and the node returns to its first place
    // and not to a shaken one.
    EXPECT_NE(node->Position(), Vec2{});
    Frames(60);
    EXPECT_EQ(said, ".....");
    EXPECT_EQ(node->Position(), Vec2{});
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
}

TEST_F(Animations, AClockRunsToItsEndOrUntilItIsStopped) {
    Progress* clock = play.AddProgressTimer(node, Make<Sprite>(), {}, false, 50);
    // The 7 is the tag by which the run is stopped below. After 60 of its 120 frames the clock
    // stands at 50.
    play.RunProgressTimer(
        clock, 0, 100, 2, [&] { said += std::to_string(clock->Percent()); }, 7);
    Frames(60);
    EXPECT_NEAR(clock->Percent(), 50, 0.1);
    clock->StopActionsByTag(7);
    // Long enough for the run to have ended, so the empty text shows that a stopped clock never
    // calls back.
    Frames(120);
    EXPECT_EQ(said, "");
    play.RunProgressTimer(clock, 0, 100, 2, Say("done"));
    EXPECT_EQ(FramesUntilNews(), 120);
    EXPECT_EQ(clock->Percent(), 100);
}

}  // namespace
