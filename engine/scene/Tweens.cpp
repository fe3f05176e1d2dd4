// The actions that move one value of a node from where it is to where it shall be.
#include <algorithm>
#include <cmath>

#include "engine/render/Effects.h"
#include "engine/scene/Action.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/Node.h"

namespace {

// An easing curve may lead outside 0 to 1, and the value follows it: from 10 to 20 at 1.1 gives
// 21.
template <class T>
T Between(const T& from, const T& to, float t) {
    return t == 1 ? to : from + (to - from) * t;  // the end is exact
}

// `Self` changes its node in Apply(t), where `t` is already eased.
template <class Self>
class Tween : public Action {
public:
    Tween(float secs, Ease ease) : Action(secs), ease_(ease) { SetHarmless(true); }
    // Calls the Apply() of the concrete class without a virtual call. The exact end values depend
    // on the curve giving exactly 1 at the end, since Apply() compares with 1.
    void Update(float t) final { static_cast<Self*>(this)->Apply(ease_(t)); }
    // Copies the complete `Self`, along with values noted by an earlier run; the copy's own
    // Start() takes those anew.
    Ref<Action> Clone() const final { return Make<Self>(static_cast<const Self&>(*this)); }

protected:
    Ease ease_;
};

// A value that several actions may change at once: their changes add up.
template <class T>
class Stacked {
public:
    // `now` is the value that later changes are measured against, so this must run before the
    // first Add().
    void Start(const T& now) { last_ = now, others_ = {}; }
    // Returns the value to set. `own` is what this action alone would set, `now` what the node has.
    T Add(const T& own, const T& now) {
        // Whatever differs from the value set last was done by others and is kept. Say this action
        // set 10 and another then moved the node to 13: `others_` becomes 3, and an `own` of 20
        // gives 23. The caller must really set the result, or the difference is taken for a
        // foreign change next time.
        if (now != last_) others_ = others_ + (now - last_);
        return last_ = own + others_;
    }

private:
    T last_{}, others_{};
};

// Moves along a curve that starts where the node stands.
template <class Self>
class Course : public Tween<Self> {
public:
    using Tween<Self>::Tween;
    // Reads the position at each start, so a relative course that is run again goes on from where
    // the node stands by then.
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Position();
        place_.Start(from_);
    }

protected:
    // Every change of place goes through here, so that courses running at once add up instead of
    // overwriting each other.
    void Move(Vec2 place) { this->Target()->SetPosition(place_.Add(place, this->Target()->Position())); }
    Vec2 from_;

private:
    Stacked<Vec2> place_;
};

// Moves in a straight line, either to a place or, with `by_`, along a way from the starting point.
class MoveAction final : public Course<MoveAction> {
public:
    MoveAction(Vec2 way, bool by, float secs, Ease ease) : Course(secs, ease), way_(way), by_(by) {}
    void Start(Node* target) override {
        Course::Start(target);
        // The end can only be fixed now, because a relative way needs the starting point.
        to_ = by_ ? from_ + way_ : way_;
    }
    void Apply(float t) { Move(Between(from_, to_, t)); }
    // Only a relative move can be turned round: a move to a place doesn't know beforehand where it
    // will begin.
    Ref<Action> Reverse() const override {
        return by_ ? Make<MoveAction>(-way_, true, Duration(), ease_) : Ref<MoveAction>();
    }

private:
    Vec2 way_, to_;
    bool by_;
};

// Moves along a straight line and adds equal hops on top of it.
class JumpAction final : public Course<JumpAction> {
public:
    JumpAction(Vec2 way, bool by, float height, int jumps, float secs, Ease ease)
        : Course(secs, ease), way_(way), height_(height), jumps_(jumps), by_(by) {}
    void Start(Node* target) override {
        Course::Start(target);
        to_ = by_ ? from_ + way_ : way_;
    }
    void Apply(float t) {
        // The fraction tells how far the current hop has got: with 2 jumps, a `t` of 0.75 is
        // halfway through the second.
        const float hop = t == 1 ? 0 : std::fmod(t * jumps_, 1.f);
        // A parabola that is 0 at both ends of a hop and reaches `height_` in the middle, as 4 *
        // 0.5 * 0.5 is 1.
        Move(Between(from_, to_, t) + Vec2{0, height_ * 4 * hop * (1 - hop)});
    }
    // The way is negated but the height is not, so the node hops upwards on the way back too.
    Ref<Action> Reverse() const override {
        return by_ ? Make<JumpAction>(-way_, true, height_, jumps_, Duration(), ease_) : Ref<JumpAction>();
    }

private:
    Vec2 way_, to_;
    float height_;
    int jumps_;
    bool by_;
};

// Follows a cubic curve from the starting point, drawn by two control points towards the end.
class BezierAction final : public Course<BezierAction> {
public:
    BezierAction(Vec2 c1, Vec2 c2, Vec2 end, bool by, float secs, Ease ease)
        : Course(secs, ease), given_{c1, c2, end}, by_(by) {}
    void Start(Node* target) override {
        Course::Start(target);
        // With `by_`, all three points are offsets from the starting point. `given_` stays
        // untouched so that a new start or a reversal can use it again.
        for (int i = 0; i < 3; ++i) way_[i] = by_ ? from_ + given_[i] : given_[i];
    }
    void Apply(float t) {
        if (t == 1) return Move(way_[2]);
        const float u = 1 - t;
        // The four weights add up to 1 for each `t`; halfway they are 1/8, 3/8, 3/8 and 1/8.
        Move(from_ * (u * u * u) + way_[0] * (3 * t * u * u) + way_[1] * (3 * t * t * u) +
             way_[2] * (t * t * t));
    }
    Ref<Action> Reverse() const override {
        if (!by_) return {};
        // The way back begins at the old end, so the control points swap places and are measured
        // from there. Controls (0, 10) and (20, 10) with the end (20, 0) become (0, 10) and (-20,
        // 10) with the end (-20, 0).
        return Make<BezierAction>(given_[1] - given_[2], given_[0] - given_[2], -given_[2], true, Duration(),
                                  ease_);
    }

private:
    Vec2 given_[3], way_[3];
    bool by_;
};

// Sets the scale outright from its own start and end, so it overwrites what other actions do to
// the scale meanwhile.
class ScaleToAction final : public Tween<ScaleToAction> {
public:
    ScaleToAction(Vec2 to, float secs, Ease ease) : Tween(secs, ease), to_(to) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Scale();
    }
    void Apply(float t) { ActionRunner::Scale(Target(), Between(from_, to_, t)); }

private:
    Vec2 from_, to_;
};

// Multiplies the scale found at the start, but adds its change to those of others: factors 2 and 3
// started together at scale 1 end at 1 + 1 + 2 = 4, not at 6.
class ScaleByAction final : public Tween<ScaleByAction> {
public:
    ScaleByAction(Vec2 factor, float secs, Ease ease) : Tween(secs, ease), factor_(factor) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Scale();
        scale_.Start(from_);
    }
    void Apply(float t) {
        ActionRunner::Scale(Target(), scale_.Add(Between(from_, from_ * factor_, t), Target()->Scale()));
    }
    Ref<Action> Reverse() const override {
        // A factor of 0 has no inverse to scale back with.
        if (factor_.x == 0 || factor_.y == 0) return {};
        return Make<ScaleByAction>(Vec2{1 / factor_.x, 1 / factor_.y}, Duration(), ease_);
    }

private:
    Vec2 factor_, from_;
    Stacked<Vec2> scale_;
};

// Turns to an angle by the shorter way, worked out separately for the two rotations of the node.
class RotateToAction final : public Tween<RotateToAction> {
public:
    RotateToAction(float to, float secs, Ease ease) : Tween(secs, ease), to_(to) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Rotations();
        way_ = {Shorter(to_ - from_.x), Shorter(to_ - from_.y)};
    }
    // The last step sets the angle asked for, since the way there may end a full turn off: from
    // 350 to 10 the node turns by 20 and would stop at 370.
    void Apply(float t) { Target()->SetRotation(t == 1 ? Vec2{to_, to_} : from_ + way_ * t); }

private:
    // Brings the way into -180 to 180, so -340 becomes 20. A whole turn becomes 0, so going from 0
    // to 360 doesn't turn the node visibly; RotateBy() does.
    static float Shorter(float way) { return std::remainder(way, 360.f); }
    float to_;
    Vec2 from_, way_;
};

// Turns by the full angle given, so 720 makes two turns. Several of these on one node add up.
class RotateByAction final : public Tween<RotateByAction> {
public:
    RotateByAction(float way, float secs, Ease ease) : Tween(secs, ease), way_(way) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Rotations();
        rotation_.Start(from_);
    }
    void Apply(float t) {
        Target()->SetRotation(rotation_.Add(from_ + Vec2{way_, way_} * t, Target()->Rotations()));
    }
    Ref<Action> Reverse() const override { return Make<RotateByAction>(-way_, Duration(), ease_); }

private:
    float way_;
    Vec2 from_;
    Stacked<Vec2> rotation_;
};

// Always writes start plus share, so unlike RotateByAction it doesn't keep changes that others
// make to the same rotation.
class Rotate3dByAction final : public Tween<Rotate3dByAction> {
public:
    Rotate3dByAction(Vec3 way, float secs, Ease ease) : Tween(secs, ease), way_(way) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Rotation3d();
    }
    void Apply(float t) {
        Target()->SetRotation3d({from_.x + way_.x * t, from_.y + way_.y * t, from_.z + way_.z * t});
    }
    Ref<Action> Reverse() const override {
        return Make<Rotate3dByAction>(Vec3{-way_.x, -way_.y, -way_.z}, Duration(), ease_);
    }

private:
    Vec3 way_, from_;
};

class FadeAction final : public Tween<FadeAction> {
public:
    FadeAction(int to, float secs, Ease ease) : Tween(secs, ease), to_(to) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Opacity();
    }
    void Apply(float t) {
        // Rounds instead of cutting off: halfway from 255 to 0 is 127.5, which gives 128.
        Target()->SetOpacity(static_cast<int>(std::lround(from_ + static_cast<float>(to_ - from_) * t)));
    }
    Ref<Action> Reverse() const override {
        // Only a fade to 0 or 255 can be reversed: it counts as begun at the other end.
        return to_ == 0 || to_ == 255 ? Make<FadeAction>(255 - to_, Duration(), ease_) : Ref<FadeAction>();
    }

private:
    int to_, from_ = 0;
};

class TintAction final : public Tween<TintAction> {
public:
    TintAction(Color to, float secs, Ease ease) : Tween(secs, ease), to_(to) {}
    void Start(Node* target) override {
        Action::Start(target);
        from_ = target->Tint();
    }
    void Apply(float t) {
        // Clamped because an overshooting curve would wrap round in a byte: from 200 to 250 at 1.2
        // gives 260, which would turn into 4.
        const auto mix = [t](uint8_t from, uint8_t to) {
            return static_cast<uint8_t>(std::clamp(std::lround(from + (to - from) * t), 0l, 255l));
        };
        // Keeps the alpha read at the start; that of `to_` is ignored.
        Target()->SetColor({mix(from_.r, to_.r), mix(from_.g, to_.g), mix(from_.b, to_.b), from_.a});
    }

private:
    Color to_, from_;
};

class ProgressAction final : public Tween<ProgressAction> {
public:
    ProgressAction(std::optional<float> from, float to, float secs, Ease ease)
        : Tween(secs, ease), given_(from), to_(to) {}
    void Start(Node* target) override {
        Action::Start(target);
        // On a node of another type this is null, and the action just lets its time pass.
        progress_ = dynamic_cast<Progress*>(target);
        // A given start wins over the current percentage. It is applied with the first update, so
        // the display may jump there.
        from_ = given_ ? *given_ : progress_ ? progress_->Percent() : 0;
    }
    void Apply(float t) {
        if (progress_) progress_->SetPercent(Between(from_, to_, t));
    }
    // Swaps the ends, which takes a start that was given: without one it is unknown until the
    // action runs.
    Ref<Action> Reverse() const override {
        return given_ ? Make<ProgressAction>(to_, *given_, Duration(), ease_) : Ref<ProgressAction>();
    }

private:
    Progress* progress_ = nullptr;  // the target, alive as long as the action runs
    std::optional<float> given_;
    float to_, from_ = 0;
};

// Hands the eased share to a function. With an empty function only the time passes.
class OverAction final : public Tween<OverAction> {
public:
    OverAction(float secs, std::function<void(float)> update, Ease ease)
        : Tween(secs, ease), update_(std::move(update)) {
        // Takes back the mark set by the constructor of Tween: this one runs a function from
        // outside.
        SetHarmless(false);
    }
    void Apply(float t) {
        if (update_) update_(t);
    }

private:
    std::function<void(float)> update_;
};

// Uses a linear curve so that all blinks are equally long. With 2 blinks the node is hidden until
// 0.25, shown until 0.5, and so on.
class BlinkAction final : public Tween<BlinkAction> {
public:
    BlinkAction(int times, float secs) : Tween(secs, Linear), times_(times) {}
    void Start(Node* target) override {
        // A node that was hidden also shows up in the second half of each blink, but is hidden
        // again at the end.
        Action::Start(target);
        was_visible_ = target->Visible();
    }
    // Hides the node in the first half of each blink, and restores its visibility at the end.
    void Apply(float t) { Target()->SetVisible(t == 1 ? was_visible_ : std::fmod(t * times_, 1.f) >= 0.5f); }
    Ref<Action> Reverse() const override { return Clone(); }

private:
    int times_;
    bool was_visible_ = true;
};

}  // namespace

Ref<Action> MoveTo(Vec2 place, float secs, Ease ease) { return Make<MoveAction>(place, false, secs, ease); }
Ref<Action> MoveBy(Vec2 way, float secs, Ease ease) { return Make<MoveAction>(way, true, secs, ease); }
Ref<Action> ScaleTo(Vec2 scale, float secs, Ease ease) { return Make<ScaleToAction>(scale, secs, ease); }
Ref<Action> ScaleTo(float scale, float secs, Ease ease) { return ScaleTo(Vec2{scale, scale}, secs, ease); }
Ref<Action> ScaleBy(Vec2 factor, float secs, Ease ease) { return Make<ScaleByAction>(factor, secs, ease); }
Ref<Action> RotateTo(float degrees, float secs, Ease ease) {
    return Make<RotateToAction>(degrees, secs, ease);
}
Ref<Action> RotateBy(float degrees, float secs, Ease ease) {
    return Make<RotateByAction>(degrees, secs, ease);
}
Ref<Action> Rotate3dBy(Vec3 degrees, float secs, Ease ease) {
    return Make<Rotate3dByAction>(degrees, secs, ease);
}
Ref<Action> FadeTo(int opacity, float secs, Ease ease) { return Make<FadeAction>(opacity, secs, ease); }
// Starts from the opacity the node has by then, not from 0: a node that is already at 255 shows no
// change.
Ref<Action> FadeIn(float secs, Ease ease) { return FadeTo(255, secs, ease); }
Ref<Action> FadeOut(float secs, Ease ease) { return FadeTo(0, secs, ease); }
Ref<Action> TintTo(Color color, float secs, Ease ease) { return Make<TintAction>(color, secs, ease); }
Ref<Action> Blink(int times, float secs) { return Make<BlinkAction>(times, secs); }
Ref<Action> JumpTo(Vec2 place, float height, int jumps, float secs, Ease ease) {
    return Make<JumpAction>(place, false, height, jumps, secs, ease);
}
Ref<Action> JumpBy(Vec2 way, float height, int jumps, float secs, Ease ease) {
    return Make<JumpAction>(way, true, height, jumps, secs, ease);
}
// The control points are places in the same coordinates as `place`, whereas BezierBy() measures
// all three from the starting point.
Ref<Action> BezierTo(Vec2 control1, Vec2 control2, Vec2 place, float secs, Ease ease) {
    return Make<BezierAction>(control1, control2, place, false, secs, ease);
}
Ref<Action> BezierBy(Vec2 control1, Vec2 control2, Vec2 way, float secs, Ease ease) {
    return Make<BezierAction>(control1, control2, way, true, secs, ease);
}
// Starts from the percentage found when the action begins, and so can't be reversed;
// ProgressFromTo() can.
Ref<Action> ProgressTo(float percent, float secs, Ease ease) {
    return Make<ProgressAction>(std::nullopt, percent, secs, ease);
}
Ref<Action> ProgressFromTo(float from, float to, float secs, Ease ease) {
    return Make<ProgressAction>(from, to, secs, ease);
}
Ref<Action> Over(float secs, std::function<void(float t)> update, Ease ease) {
    return Make<OverAction>(secs, std::move(update), ease);
}
