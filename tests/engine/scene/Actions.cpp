/*
 * Checks how actions run on a node: their timing and order, what they do to the node, and what
 * becomes of them when something stops, restarts or removes them in the middle of a run. Tests
 * start actions with Run, then move the clock by Act, which ticks the actions alone, or by Frames,
 * which runs whole frames of the stage. Callbacks made by Say append to one string, so its text
 * shows which steps ran and in what order.
 */
#include "tests/engine/scene/OnStage.h"

namespace {

// Writes down the calls that it gets.
class Diary : public Action {
public:
    Diary(float secs, std::string* text) : Action(secs), text_(text) {}
    void Start(Node* target) override {
        Action::Start(target);
        *text_ += "start ";
    }
    void Update(float t) override { *text_ += t == 1 ? "1 " : "part "; }
    void Stop() override { *text_ += "stop "; }
    // The copy shares the text pointer, so a clone writes into the same string as its source.
    Ref<Action> Clone() const override { return Make<Diary>(*this); }

private:
    std::string* text_;
};

using ActionTest = OnStage;

TEST_F(ActionTest, SequenceHasOneClock) {
    // A negative wait counts as none. The waits take 0.15 s of the 0.65, which leaves 0.5 s for
    // the move: half of 100.
    node->Run(
        Sequence({Wait(-5), Wait(0.1f), Call(Say("a")), Wait(0.05f), Call(Say("b")), MoveBy({100, 0}, 1)}));
    Act(0.65f);
    EXPECT_EQ(said, "ab") << "short steps end in one frame, in order";
    EXPECT_NEAR(node->Position().x, 50, 1e-3) << "the time left over flows on";
}

TEST_F(ActionTest, StepsEndOnTheFrameThatTheirTimeNames) {
    int frames = 0;
    // Rounding in the sum of the steps' times must not cost a 37th frame. The bound below keeps a
    // sequence that fails to end from hanging the test.
    node->Run(Sequence({Wait(0.2f), ScaleTo(2, 0.3f), Wait(0.1f), Call(Say("done"))}));
    while (said.empty() && frames < 100) Frames(1), ++frames;
    EXPECT_EQ(frames, 36) << "0.6 s at 60 frames a second";
}

TEST_F(ActionTest, TogetherLastsAsLongAsItsLongestPart) {
    node->Run(Sequence({Together({MoveBy({10, 0}, 0.2f), Wait(0.5f), Call(Say("a"))}), Call(Say("b"))}));
    Act(0.45f);
    EXPECT_EQ(said, "a");
    Act(0.1f);
    EXPECT_EQ(said, "ab");
}

TEST_F(ActionTest, MovesStack) {
    node->SetPosition(10, 10);
    node->Run(MoveBy({100, 0}, 1, QuadIn));
    node->Run(MoveBy({0, 100}, 1));
    Act(0.5f);
    // QuadIn has done a quarter after half the time, so x is 10 + 25, while the linear move brings
    // y to 10 + 50.
    EXPECT_EQ(node->Position(), (Vec2{35, 60}));
    node->SetX(node->Position().x + 1000);
    Act(0.5f);
    // A move adds what it gained since its last update rather than setting a place, so the jump of
    // 1000 stays: 1035 + 75 is 1110.
    EXPECT_EQ(node->Position(), (Vec2{1110, 110}));
}

TEST_F(ActionTest, StartValuesAreReadWhenAStepStarts) {
    node->Run(Sequence({Wait(0.5f), MoveTo({100, 0}, 1)}));
    Act(0.4f);
    node->SetPosition(50, 0);
    // The clock reaches 1 s, half-way through the move. The move goes from the 50 set during the
    // wait, not from the 0 at the time of Run, hence 75.
    Act(0.6f);
    EXPECT_NEAR(node->Position().x, 75, 1e-3);
}

TEST_F(ActionTest, EndValuesAreExact) {
    // Pop-ups ask whether their scale is 1.
    for (const Ease ease : {Linear, BackOut, ElasticOut(), SineIn}) {
        node->SetScale(0.1f);
        node->Run(ScaleTo(1, 0.35f, ease));
        node->SetPosition(0.1f, 0.7f);
        node->Run(MoveTo({333.3f, 0.3f}, 0.35f, ease));
        Frames(30);
        EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
        EXPECT_EQ(node->Position(), (Vec2{333.3f, 0.3f}));
    }
}

TEST_F(ActionTest, RotateToTurnsTheShorterWay) {
    // From 350 to 10 the shorter way is +20, so half-way is 360. From 720 to 30 whole turns drop
    // out and +30 is left, so half-way is 735; the end is still the angle asked for, 30 and not
    // 750.
    const struct {
        float from, to, half;
    } cases[] = {{350, 10, 360}, {10, 350, 0}, {0, 90, 45}, {-170, 170, -180}, {720, 30, 735}};
    for (const auto& [from, to, half] : cases) {
        node->SetRotation(from);
        node->Run(RotateTo(to, 1));
        Act(0.5f);
        EXPECT_NEAR(node->Rotation(), half, 1e-3) << from << " to " << to;
        Act(0.5f);
        EXPECT_EQ(node->Rotation(), to);
    }
}

TEST_F(ActionTest, EndNaturallyWithOneAndAStop) {
    std::string alone, inside;
    node->Run(Make<Diary>(0.2f, &alone));
    node->Run(Sequence({Make<Diary>(0.2f, &inside), Wait(1)}));
    Act(0.1f);
    Act(0.5f);
    EXPECT_EQ(alone, "start part 1 stop ");
    EXPECT_EQ(inside, alone);
}

TEST_F(ActionTest, StoppingDropsEverything) {
    std::string diary;
    auto held = std::make_shared<int>();
    node->Run(Sequence({Make<Diary>(1, &diary), Call([held] {}), Call(Say("end"))}));
    node->Run(MoveBy({100, 0}, 1));
    Act(0.5f);
    EXPECT_EQ(held.use_count(), 2);
    node->StopAllActions();
    EXPECT_EQ(held.use_count(), 1) << "what callbacks hold goes at once";
    Act(1);
    // No stop is written: an action that is cut off isn't told, unlike one that reaches its end.
    EXPECT_EQ(diary, "start part ");
    EXPECT_EQ(said, "");
    EXPECT_EQ(node->Position().x, 50);
}

TEST_F(ActionTest, ACallbackMayStopItsNodeAndStartAnew) {
    node->Run(Sequence({Call([this] {
                            node->StopAllActions();
                            node->Run(Sequence({Wait(0), Call(Say("new"))}));
                            // This still uses the captures of a callback whose sequence was just
                            // stopped, so the callback has to outlive its own call.
                            said += "first ";
                        }),
                        Call(Say("never"))}));
    Act(0.1f);
    EXPECT_EQ(said, "first ") << "what is started in a frame's action phase waits for the next frame";
    Act(0.1f);
    EXPECT_EQ(said, "first new");
    EXPECT_EQ(node->RunningActions(), 0);
}

TEST_F(ActionTest, RunAgainTheyStartAnew) {
    Ref<Action> steps;
    steps = Sequence({Wait(0.5f), Call([&] {
                          said += "x";
                          if (said.size() < 3) node->Run(steps);
                      }),
                      Wait(0.1f), Call(Say("end"))});
    node->Run(steps);
    Act(0.3f);
    // Running an action that already runs starts it over: after the next tick it stands at 0.3 s,
    // not 0.6, so nothing is said.
    node->Run(steps);
    Act(0.3f);
    EXPECT_EQ(said, "");
    // The first three ticks each reach the callback at 0.5 s. Two of them start the steps anew,
    // which drops the rest of that run, so the end is said once, in the fourth tick.
    for (int i = 0; i < 4; ++i) Act(0.5f);
    EXPECT_EQ(said, "xxxend");
    EXPECT_EQ(node->RunningActions(), 0);
}

TEST_F(ActionTest, ACallbackMayRemoveItsNode) {
    for (const bool nested : {false, true}) {
        const Ref<Node> inner = Make<Node>();
        scene->AddChild(inner);
        // A weak reference, as a strong one in the callback would itself keep the node alive and
        // make the check below meaningless.
        const Weak<Node> alive = inner;
        const auto remove = [this, alive] {
            alive->Remove();
            said += alive ? "kept " : "gone ";
        };
        Ref<Action> steps = Sequence({Call(remove), Call(Say("never"))});
        inner->Run(nested ? Repeat(Together({steps, Call(Say("never"))}), 3) : steps);
    }
    Act(0.1f);
    EXPECT_EQ(said, "kept kept ");
    EXPECT_EQ(scene->Children().size(), 1u);
}

TEST_F(ActionTest, RemovedNodesDieAfterTheCallThatRemovedThem) {
    Weak<Node> dying;
    {
        const Ref<Node> inner = Make<Node>();
        dying = inner;
        scene->AddChild(inner);
        inner->Run(Sequence({Over(1,
                                  [&](float) {
                                      dying->Remove();
                                      said += dying ? "kept " : "gone ";
                                  }),
                             Call(Say("never"))}));
    }
    Act(0.1f);
    EXPECT_EQ(said, "kept ");
    EXPECT_FALSE(dying);
}

TEST_F(ActionTest, ZeroDelayRunsInTheNextPhaseNotInsideTheCall) {
    node->Run(Sequence({Wait(0), Call(Say("x"))}));
    EXPECT_EQ(said, "");
    Frames(1);
    EXPECT_EQ(said, "x");
}

TEST_F(ActionTest, StartedOutsideTheSceneTheyWait) {
    const Ref<Node> view = Make<Node>();
    view->Run(Sequence({Wait(0.5f), Call(Say("open"))}));
    Act(1);
    EXPECT_EQ(said, "");
    scene->AddChild(view);
    Act(0.3f);
    // False leaves the actions in place. The clock stands at 0.3 s and gains 0.1 and then 0.2 once
    // the node is back, so it passes 0.5 in the last tick.
    view->Remove(false);
    Act(1);
    scene->AddChild(view);
    Act(0.1f);
    EXPECT_EQ(said, "") << "detached without clean-up, its clock stood still";
    Act(0.2f);
    EXPECT_EQ(said, "open");
}

TEST_F(ActionTest, CleanUpEndsThoseOfTheWholeSubtree) {
    const Ref<Node> deep = Make<Node>();
    node->AddChild(deep);
    deep->Run(Sequence({Wait(0.1f), Call(Say("action"))}));
    deep->Once("timer", 0.1f, [this](float) { said += "timer"; });
    node->Remove();
    scene->AddChild(node);
    Frames(20);
    EXPECT_EQ(said, "");
}

TEST_F(ActionTest, RepeatsRunOncePerTurn) {
    node->Run(RepeatForever(Sequence({Wait(0.25f), Call(Say("t"))})));
    const Ref<Node> other = Make<Node>();
    scene->AddChild(other);
    other->Run(RepeatForever(Call(Say("f"))));
    other->Run(Sequence({Repeat(MoveBy({10, 0}, 0.25f), 3), Call(Say("3"))}));
    // Four turns of 0.25 s fit into the tick, and three moves of 10 end at 0.75 s. A repeat
    // without length has to give way after one turn, or the tick would not end.
    Act(1);
    EXPECT_EQ(said, "ttttf3") << "what takes no time runs once a frame";
    EXPECT_EQ(other->Position().x, 30);
}

TEST_F(ActionTest, ACurveBendsTheTimeOfAllStepsBelow) {
    node->Run(Eased(Sequence({MoveBy({100, 0}, 1), Call(Say("turn")), MoveBy({0, 100}, 1)}), QuadIn));
    // One of two seconds is t = 0.5, which QuadIn turns into 0.25, or 0.5 s on the sequence's own
    // clock: half of the first move.
    Act(1);
    EXPECT_EQ(node->Position(), (Vec2{50, 0})) << "half the time is a quarter of the way";
    EXPECT_EQ(said, "");
    Act(1);
    EXPECT_EQ(node->Position(), (Vec2{100, 100}));
    EXPECT_EQ(said, "turn");
    EXPECT_EQ(node->RunningActions(), 0);
}

TEST_F(ActionTest, ACurveLeadsBeyondTheEndAndBack) {
    node->Run(Eased(Together({MoveBy({100, 0}, 1), ScaleTo(2, 1)}), BackOut));
    Act(0.5f);
    EXPECT_NEAR(node->Position().x, 108.76975f, 1e-3);
    EXPECT_NEAR(node->Scale().x, 2.0876975f, 1e-4);
    Act(0.5f);
    EXPECT_EQ(node->Position().x, 100);
}

TEST_F(ActionTest, ReversedTheyLeadBack) {
    node->SetPosition(5, 5);
    const Ref<Action> way = Sequence({MoveBy({100, 0}, 1), JumpBy({10, 10}, 50, 2, 1), RotateBy(90, 1),
                                      BezierBy({10, 0}, {20, 30}, {40, 40}, 1), ScaleBy({2, 4}, 1)});
    node->Run(Sequence({way, way->Reverse()}));
    Act(5);
    EXPECT_EQ(node->Position(), (Vec2{155, 55}));
    Act(5);
    EXPECT_NEAR(node->Position().x, 5, 1e-3);
    EXPECT_NEAR(node->Position().y, 5, 1e-3);
    EXPECT_EQ(node->Rotation(), 0);
    EXPECT_EQ(node->Scale(), (Vec2{1, 1}));
    EXPECT_FALSE(Sequence({MoveTo({1, 1}, 1)})->Reverse()) << "there is no way back to an unknown start";
}

TEST_F(ActionTest, AreStoppedByTag) {
    node->Run(Sequence({Wait(0.1f), Call(Say("7"))}))->SetTag(7);
    node->Run(Sequence({Wait(0.1f), Call(Say("8"))}))->SetTag(8);
    node->StopActionsByTag(7);
    node->StopActionsByTag(99);
    Act(1);
    EXPECT_EQ(said, "8");
}

TEST_F(ActionTest, RestScaleSurvivesAnAnimationThatIsCutOff) {
    node->SetScale(0.8f);
    const auto pop_in = [this] {
        // The rest scale is read and not the current one, which is about 0.68 when the second call
        // cuts into the first. SetScale makes its value the new rest, so Run comes after it and is
        // given the old one.
        const Vec2 rest = node->RestScale();
        node->StopAllActions();
        node->SetScale(rest * 0.5f);
        node->Run(Sequence({ScaleTo(rest * 1.2f, 0.2f), ScaleTo(rest, 0.2f)}), rest);
    };
    pop_in();
    Act(0.1f);
    pop_in();
    Act(0.1f);
    EXPECT_EQ(node->RestScale(), (Vec2{0.8f, 0.8f}));
    Act(1);
    EXPECT_EQ(node->Scale(), (Vec2{0.8f, 0.8f}));

    pop_in();
    Act(0.1f);
    node->SetScale(3);
    EXPECT_EQ(node->RestScale(), (Vec2{3, 3})) << "a scale set by code is the new rest";
}

TEST_F(ActionTest, FadesWorkOnTheOpacityByte) {
    node->SetOpacity(0);
    node->Run(FadeTo(255, 1, BackOut));
    Act(0.5f);
    // BackOut gives about 1.088 here, or 277 where a byte ends at 255; wrapped round, that would
    // be 21.
    EXPECT_EQ(node->Opacity(), 255) << "beyond the end there is no more";
    node->StopAllActions();
    node->Run(FadeTo(100, 1));
    Act(0.5f);
    EXPECT_EQ(node->Opacity(), 178);
}

TEST_F(ActionTest, BlinkLeavesTheNodeAsItWas) {
    node->Run(Blink(2, 1));
    std::string seen;
    // Two blinks in 1 s take 0.5 s each, hidden first and then shown. The looks fall at 0.1, 0.35,
    // 0.6, 0.85 and 1.1 s, the last one after the end.
    for (int i = 0; i < 5; ++i) {
        Act(i == 0 ? 0.1f : 0.25f);
        seen += node->Visible() ? '1' : '0';
    }
    EXPECT_EQ(seen, "01011");
}

}  // namespace
