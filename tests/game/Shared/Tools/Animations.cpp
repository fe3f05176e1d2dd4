// The catalogue of animations, as the player sees it at 60 frames a second.
#include <map>

#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class Animations : public OnStage {
protected:
    Animations() {
        scene->AddChild(button);
        button->SetScale(0.8f);
        button->SetPosition(10, 20);
    }
    // Frames until the animation's callback has added to `said`.
    int FramesUntilNews() {
        const size_t before = said.size();
        int frames = 0;
        while (said.size() == before && frames < 600) Frames(1), ++frames;
        return frames;
    }

    ActionCollection& play = *ActionCollection::SharedActionCollection();
    Ref<Widget> button = Make<Widget>();
    const Vec2 small{0.8f, 0.8f};
};

TEST_F(Animations, AButtonPopsInAndTakesNoTouchesMeanwhile) {
    EXPECT_FLOAT_EQ(play.UIBtnEaseIn(button, -1, true, false, Say("in")), 1 / 7.f);
    EXPECT_FALSE(button->Enabled());
    EXPECT_EQ(FramesUntilNews(), 35) << "4/7 s";
    EXPECT_EQ(button->Scale(), small);
    EXPECT_EQ(button->Opacity(), 255);
    EXPECT_TRUE(button->Enabled());
}

TEST_F(Animations, ARewardDropsInOnceWhenAskedTwice) {
    play.UIRewardBtnEaseIn(node, 0.2f);
    Frames(6);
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
    EXPECT_EQ(FramesUntilNews(), 13);
    EXPECT_EQ(FramesUntilNews(), 6);

    play.UIMenuEaseOut(mask, node, Say("closed"));
    Frames(11);
    EXPECT_LT(node->Opacity(), 200);
    play.UIMenuEaseIn(mask, node);
    Frames(60);
    EXPECT_EQ(said, "middle open ") << "opened again, it never closes";
    for (const Node* part : {mask.get(), node.get()}) {
        EXPECT_TRUE(part->Visible());
        EXPECT_EQ(part->Opacity(), 255);
    }

    play.UIMenuEaseOut(mask, node, Say("closed"));
    EXPECT_EQ(FramesUntilNews(), 13);
    EXPECT_FALSE(mask->Visible() || node->Visible());
    Frames(60);
    EXPECT_EQ(mask->Opacity(), 255);
}

TEST_F(Animations, AMenuWhoseLayoutHasGoneClosesAtOnce) {
    const Ref<Node> mask = Make<Node>();
    scene->AddChild(mask);
    const Weak<Node> gone = Make<Node>();
    play.UIMenuEaseOut(mask, gone, Say("closed"));
    EXPECT_EQ(said, "closed");
    EXPECT_FALSE(mask->Visible());
}

TEST_F(Animations, AReleasedButtonBouncesBeforeItsClick) {
    play.NodeTouchBegin2(button, {}, small);
    Frames(5);
    play.NodeTouchEnd2(
        button, [&] { said += button->Enabled() ? "click" : "locked"; }, small, true, 0.1f, true);
    EXPECT_FALSE(button->Enabled());
    EXPECT_EQ(FramesUntilNews(), 12);
    EXPECT_EQ(said, "click");
    EXPECT_EQ(button->Scale(), small);
}

TEST_F(Animations, ALockPassesToWhateverCutsItsAnimationOff) {
    play.NodeTouchEnd2(button, {}, small, true);
    play.FadeInNode(button, true, 0.1f);
    EXPECT_FALSE(button->Enabled());
    Frames(6);
    EXPECT_TRUE(button->Enabled());

    play.NodeTouchEnd2(button, {}, small, true);
    play.UIBtnIdle(button);
    EXPECT_TRUE(button->Enabled()) << "what never ends can't hold touches back";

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
    Frames(15);
    EXPECT_EQ(node->Position(), (Vec2{10, 35}));
    Frames(15);
    EXPECT_FALSE(node->Visible());
    EXPECT_EQ(node->Position(), (Vec2{10, 20}));
    EXPECT_EQ(node->Opacity(), 200);
}

TEST_F(Animations, AClickListenerAnswersAFinger) {
    button->SetTouchOn(true);
    play.AddBtnClickListener(button, Say("released "), Say("clicked"));
    button->Press();
    EXPECT_EQ(said, "released ");
    EXPECT_EQ(FramesUntilNews(), 11) << "8/45 s";
    EXPECT_FALSE(button->Enabled());
    Frames(12);
    EXPECT_TRUE(button->Enabled());
    EXPECT_EQ(button->Scale(), small);
}

// What comes back to where it was must do so too when it is started again half-way, and when somebody stops
// it.
const std::map<std::string, std::function<void(ActionCollection&, Node*, Callback)>> kReturning{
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
         play.FadeInMoveNode(node, {30, 0}, 0.5f, done);
     }},
    {"FadeOutMoveNode",
     [](auto& play, auto* node, auto done) {
         play.FadeOutMoveNode(node, {0, 30}, 0.5f, done);
     }},
};

TEST_F(Animations, EndAtTheLookAtRestEvenWhenStartedAgainHalfWay) {
    for (const auto& [name, run] : kReturning) {
        SCOPED_TRACE(name);
        run(play, nullptr, Say("nobody"));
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
        button->Show();
        said.clear();
    }
}

}  // namespace
