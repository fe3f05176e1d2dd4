/*
 * Checks that a widget stays locked against touches while animations replace each other, and is
 * freed by the last one. A hold lives in the closing step of its animation.
 */
#include "engine/widgets/TouchHold.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Widget.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class TouchHolds : public OnStage {
protected:
    TouchHolds() { scene->AddChild(widget); }
    // An animation of half a second that locks its widget and cuts off the one before.
    void Animate() {
        // The order matters: the new hold has to be taken while the old animation, and the hold
        // inside it, still exists. Stopping first would leave nothing to take over.
        const auto hold = HoldTouches(widget);
        widget->StopAllActions();
        widget->Run(Sequence({Wait(0.5f), Call([hold] {
                                  if (hold) hold->End();
                              })}));
    }
    Ref<Widget> widget = Make<Widget>();
};

TEST_F(TouchHolds, PassToTheAnimationThatCutsTheirOwnOff) {
    Animate();
    Act(0.3f);
    Animate();
    Act(0.3f);
    // At 0.6 the first animation would be over, but the second runs from 0.3 to 0.8.
    EXPECT_FALSE(widget->Enabled());
    Act(0.3f);
    EXPECT_TRUE(widget->Enabled());
}

TEST_F(TouchHolds, DoNotMakeAButtonLookDisabled) {
    auto button = Make<Button>();
    scene->AddChild(button);
    const auto hold = HoldTouches(button);
    EXPECT_FALSE(button->Enabled());
    EXPECT_EQ(button->CurrentState(), Button::State::Normal);
    hold->End();
    button->SetEnabled(false);
    EXPECT_EQ(button->CurrentState(), Button::State::Disabled);
}

TEST_F(TouchHolds, OfAStoppedAnimationLeaveTheWidgetDisabled) {
    Animate();
    Act(0.3f);
    // This destroys the hold without ending it, so the next animation gets none and unlocks
    // nothing.
    widget->StopAllActions();
    Animate();
    Act(1);
    EXPECT_FALSE(widget->Enabled()) << "nobody's lock is left to pass on";
}

}  // namespace
