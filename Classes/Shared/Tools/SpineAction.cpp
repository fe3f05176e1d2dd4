/*
 * Builds actions that drive a skeleton's slot, or the bone of that slot, through one private
 * action class. Each factory hands over a function that reads the slot when the action starts and
 * returns a second one, which then sets the slot for every share `t` of the time. Since nothing is
 * read at creation, an action late in a sequence sets out from where the earlier ones left the
 * bone.
 */
#include "Shared/Tools/SpineAction.h"

#include <cmath>

#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"

namespace {

using Course = std::function<void(float t)>;     // puts the slot at the share `t` of its way
using Begin = std::function<Course(BoneSlot&)>;  // reads where the slot starts

class SlotAction final : public Action {
public:
    SlotAction(BoneSlot* slot, float secs, Begin begin, std::function<Ref<Action>()> back = {})
        : Action(secs), slot_(slot), begin_(std::move(begin)), back_(std::move(back)) {
        if (!slot) LogFault("An action for a skeleton's slot has no slot");
    }
    // Without a slot course_ stays empty, and Update then does nothing.
    void Start(Node* target) override {
        Action::Start(target);
        if (slot_) course_ = begin_(*slot_);
    }
    void Update(float t) override {
        if (course_) course_(t);
    }
    // Passes on begin_ but not course_, so the copy reads the slot anew when it starts.
    Ref<Action> Clone() const override { return Make<SlotAction>(slot_, Duration(), begin_, back_); }
    // Null if the factory gave no `back`: an action towards a fixed target can't know at creation
    // where it will start.
    Ref<Action> Reverse() const override { return back_ ? back_() : Ref<Action>(); }

private:
    BoneSlot* slot_;
    Begin begin_;
    std::function<Ref<Action>()> back_;
    Course course_;
};

// Adds to whatever else moves the bone while the action runs.
Course Move(Bone& bone, Vec2 way) {
    // `seen` is what this action wrote last, so any difference from it is someone else's move and
    // shifts the origin. From 10 by 20, t = 0.5 writes 20; if another action then puts the bone at
    // 25, `from` becomes 15 and the end is 35.
    return [&bone, way, from = bone.place, seen = bone.place](float t) mutable {
        from += bone.place - seen;
        seen = bone.place = from + way * t;
    };
}

Begin FadeSlot(int opacity) {
    return [opacity](BoneSlot& slot) -> Course {
        const int from = static_cast<uint8_t>(slot.a * 255);
        return [&slot, from, way = opacity - from](float t) {
            slot.a = (static_cast<float>(from) + static_cast<float>(way) * t) / 255;
        };
    };
}

}  // namespace

Ref<Action> SlotScaleTo::Create(BoneSlot* slot, float secs, float x, float y) {
    return Make<SlotAction>(slot, secs, [to = Vec2{x, y}](BoneSlot& slot) -> Course {
        Bone& bone = *slot.bone;
        // At the end the target itself is written, as the sum could miss it by a rounding error.
        return [&bone, from = bone.scale, to](float t) { bone.scale = t == 1 ? to : from + (to - from) * t; };
    });
}

Ref<Action> SlotMoveBy::Create(BoneSlot* slot, float secs, Vec2 way) {
    return Make<SlotAction>(
        slot, secs, [way](BoneSlot& slot) { return Move(*slot.bone, way); },
        [=] { return Create(slot, secs, -way); });
}

Ref<Action> SlotMoveTo::Create(BoneSlot* slot, float secs, Vec2 place) {
    return Make<SlotAction>(slot, secs,
                            [place](BoneSlot& slot) { return Move(*slot.bone, place - slot.bone->place); });
}

Ref<Action> SlotRatateTo::Create(BoneSlot* slot, float secs, float degrees) {
    return Make<SlotAction>(slot, secs, [degrees](BoneSlot& slot) -> Course {
        Bone& bone = *slot.bone;
        const float from = std::fmod(bone.rotation, 360.f);
        float way = degrees - from;
        // From 350 to 10 the way is -340, which becomes 20: the bone ends at 370, the same
        // direction as 10.
        if (way > 180) way -= 360;
        if (way < -180) way += 360;
        return [&bone, from, way](float t) { bone.rotation = from + way * t; };
    });
}

Ref<Action> SlotRatateBy::Create(BoneSlot* slot, float secs, float degrees) {
    return Make<SlotAction>(
        slot, secs,
        [degrees](BoneSlot& slot) -> Course {
            Bone& bone = *slot.bone;
            return [&bone, from = bone.rotation, degrees](float t) { bone.rotation = from + degrees * t; };
        },
        [=] { return Create(slot, secs, -degrees); });
}

Ref<Action> SlotFadeTo::Create(BoneSlot* slot, float secs, int opacity) {
    return Make<SlotAction>(slot, secs, FadeSlot(opacity));
}

Ref<Action> SlotFadeIn::Create(BoneSlot* slot, float secs) {
    return Make<SlotAction>(slot, secs, FadeSlot(255), [=] { return SlotFadeOut::Create(slot, secs); });
}

Ref<Action> SlotFadeOut::Create(BoneSlot* slot, float secs) {
    return Make<SlotAction>(slot, secs, FadeSlot(0), [=] { return SlotFadeIn::Create(slot, secs); });
}
