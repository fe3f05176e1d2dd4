/*
 * Runs timed actions on a node that change a bone and its slot, and checks values halfway and at
 * the end. The actions hold a pointer to the fixture's slot, which in turn points to its bone.
 */
#include "Shared/Tools/SpineAction.h"

#include "engine/animation/Skeleton.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class SlotActions : public OnStage {
protected:
    SlotActions() { slot.bone = &bone; }

    Bone bone;
    BoneSlot slot;
};

TEST_F(SlotActions, BringBoneAndColourToTheirEnds) {
    bone.rotation = 350;
    slot.a = 0.5f;
    node->Run(SlotScaleTo::Create(&slot, 1, 3, 0));
    // From 350 to 10 the shorter way is 20 degrees upwards, so the angle passes 360 and ends at
    // 370 without being wrapped.
    node->Run(SlotRatateTo::Create(&slot, 1, 10));
    node->Run(SlotFadeOut::Create(&slot, 1));
    Act(0.5f);
    EXPECT_EQ(bone.scale, (Vec2{2, 0.5f}));
    EXPECT_FLOAT_EQ(bone.rotation, 0 + 360) << "the shorter way";
    EXPECT_NEAR(slot.a, 0.25f, 0.01f);
    Act(0.5f);
    EXPECT_EQ(bone.scale, (Vec2{3, 0}));
    EXPECT_FLOAT_EQ(bone.rotation, 370);
    EXPECT_EQ(slot.a, 0);
}

TEST_F(SlotActions, MovesOfABoneAddUp) {
    // Each move adds its own share, so two can run on one bone at once.
    const Ref<Action> move = SlotMoveBy::Create(&slot, 1, {10, 0});
    node->Run(move);
    node->Run(SlotMoveBy::Create(&slot, 1, {0, 20}));
    Act(0.5f);
    Act(0.5f);
    EXPECT_EQ(bone.place, (Vec2{10, 20}));
    // From x = 10 the clone adds 10 and the two reverses take 20 away, which leaves 0.
    node->Run(Sequence({move->Clone(), move->Reverse(), move->Reverse()}));
    Act(3);
    EXPECT_EQ(bone.place, (Vec2{0, 20}));
    node->Run(SlotMoveTo::Create(&slot, 1, {3, 4}));
    Act(1);
    EXPECT_EQ(bone.place, (Vec2{3, 4}));
}

TEST_F(SlotActions, WithoutASlotOnlyTakeTheirTime) {
    // A null slot changes nothing, but the action must still last its second so that the rest of a
    // sequence keeps its timing.
    node->Run(Sequence({SlotFadeIn::Create(nullptr, 1), Call(Say("done"))}));
    Act(1);
    EXPECT_EQ(said, "done");
}

}  // namespace
