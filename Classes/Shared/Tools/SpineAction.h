// Actions that change one slot of a skeleton, or the slot's bone, as other actions change a node. Run them on
// the skeleton itself: whatever stops its actions then stops them too, and their slot outlives them.
#pragma once

#include "engine/scene/Action.h"

struct BoneSlot;

struct SlotScaleTo {
    static Ref<Action> Create(BoneSlot* slot, float secs, float x, float y);
};
// Moves add up with whatever else moves the bone.
struct SlotMoveBy {
    static Ref<Action> Create(BoneSlot* slot, float secs, Vec2 way);
};
struct SlotMoveTo {
    static Ref<Action> Create(BoneSlot* slot, float secs, Vec2 place);
};
struct SlotRatateTo {
    static Ref<Action> Create(BoneSlot* slot, float secs, float degrees);  // turns the shorter way
};
struct SlotRatateBy {
    static Ref<Action> Create(BoneSlot* slot, float secs, float degrees);
};
// Opacities are 0 to 255.
struct SlotFadeTo {
    static Ref<Action> Create(BoneSlot* slot, float secs, int opacity);
};
struct SlotFadeIn {
    static Ref<Action> Create(BoneSlot* slot, float secs);
};
struct SlotFadeOut {
    static Ref<Action> Create(BoneSlot* slot, float secs);
};
