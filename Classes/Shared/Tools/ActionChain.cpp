#include "Shared/Tools/ActionChain.h"

#include <limits>

#include "engine/scene/ActionRunner.h"
#include "engine/widgets/TouchHold.h"
#include "engine/widgets/Widget.h"

// How a node looks at rest while chains change it. Chains that bring it back to the same place share a Still.
class Still {
public:
    explicit Still(Node* node) : node_(node) { Note(); }
    ~Still() { Return(); }
    Still(const Still&) = delete;
    Still& operator=(const Still&) = delete;

    void Note() {
        if (node_) seen_place_ = node_->Position(), seen_opacity_ = node_->Opacity();
    }
    // Forgets the place or opacity at rest if code outside the chains has changed it since the last Note.
    void Check() {
        if (!node_) return;
        if (node_->Position() != seen_place_) place.reset();
        if (node_->Opacity() != seen_opacity_) opacity.reset();
    }
    void Return() {
        Check();
        if (node_ && place) node_->SetPosition(*place);
        place.reset();
    }

    std::optional<Vec2> place;
    std::optional<int> opacity;

private:
    Weak<Node> node_;
    Vec2 seen_place_;
    int seen_opacity_ = 0;
};

namespace {

constexpr int kMotionTag = 1297044553;

class Motion final : public Action {
public:
    Motion(Ref<Action> steps, const Rest& rest, Callback done, std::shared_ptr<TouchHold> hold,
           std::shared_ptr<Still> still, bool owns_scale)
        : Action(steps->Duration()),
          still(std::move(still)),
          steps_(std::move(steps)),
          rest_(rest),
          done_(std::move(done)),
          hold_(std::move(hold)),
          owns_scale_(owns_scale) {
        SetTag(kMotionTag);
    }
    static Motion* Of(Node* node) { return dynamic_cast<Motion*>(node->ActionByTag(kMotionTag)); }

    bool Step(float dt) override {
        still->Check();
        const bool ended = ActionRunner::Go(*steps_, Target(), dt);
        still->Note();
        return ended;
    }
    void Update(float) override {}
    void Stop() override {
        Node* node = Target();
        still->Check();
        if (owns_scale_) node->SetScale(rest_.scale.value_or(node->Scale()));  // also resets RestScale()
        if (rest_.opacity) node->SetOpacity(*rest_.opacity);
        if (rest_.place && still->place) node->SetPosition(*rest_.place);
        if (rest_.hide) node->Hide();
        still->Note();
        // Forgets how the node looked at rest, so that the callback's changes to the node stay.
        still->opacity.reset();
        if (still.use_count() == 1) still->place.reset();
        if (hold_ && !rest_.call_locked) hold_->End();
        Run(done_);
        if (hold_) hold_->End();
    }
    Ref<Action> Clone() const override { return {}; }

    const std::shared_ptr<Still> still;

private:
    Ref<Action> steps_;
    Rest rest_;
    Callback done_;
    std::shared_ptr<TouchHold> hold_;
    bool owns_scale_;
};

Ref<Action> Scales(Vec2 rest, const Beats& beats, const Callback& middle, bool factors) {
    Actions steps;
    for (const Beat& beat : beats) {
        if (beat.call) steps.push_back(Call(middle));
        const Vec2 change{beat.x, beat.y};
        steps.push_back(ScaleTo(factors ? rest * change : rest + change, beat.secs, beat.ease));
    }
    return Sequence(std::move(steps));
}

}  // namespace

Ref<Action> ScaleTimes(Vec2 rest, const Beats& beats, Callback middle) {
    return Scales(rest, beats, middle, true);
}

Ref<Action> ScalePlus(Vec2 rest, const Beats& beats, Callback middle) {
    return Scales(rest, beats, middle, false);
}

Chain::Chain(Node* node, bool stop, bool lock)
    : scale(node->RestScale()), place(node->Position()), opacity(node->Opacity()), node_(node), stop_(stop) {
    if (const Motion* running = Motion::Of(node)) {
        still_ = running->still;
        still_->Check();
        place = still_->place.value_or(place);
        opacity = still_->opacity.value_or(opacity);
    }
    // Takes over the lock of an animation that is cut off here, or the widget would stay disabled.
    const auto* widget = dynamic_cast<Widget*>(node);
    if (lock || (stop && widget && !widget->Enabled())) hold_ = HoldTouches(node);
    if (!stop) return;
    node->StopAllActions();
    if (still_) still_->Return();
    still_.reset();
}

void Chain::Run(Actions steps, const Rest& rest, Callback done, bool forever) {
    if (forever) {
        steps.push_back(Call(std::exchange(done, {})));
        steps = {RepeatForever(Sequence(std::move(steps)))};
    }
    Ref<Action> action = Sequence(std::move(steps));
    if (hold_ && action->Duration() == std::numeric_limits<float>::infinity()) hold_->End();
    if (!still_ || !rest.place) still_ = std::make_shared<Still>(node_);
    still_->place = rest.place;
    still_->opacity = rest.opacity.value_or(opacity);
    // A fade or a move leaves the scale to the animation that runs beside it. A node that shrinks to nothing
    // keeps its earlier scale at rest, because other animations couldn't start from 0.
    const bool owns_scale = stop_ || rest.scale;
    const Vec2 at_rest = rest.scale.value_or(Vec2{}) == Vec2{} ? scale : *rest.scale;
    node_->Run(Make<Motion>(std::move(action), rest, std::move(done), hold_, std::move(still_), owns_scale),
               owns_scale ? std::optional(at_rest) : std::nullopt);
}

Ref<Action> Times(Ref<Action> action, int count) {
    return count == -1 ? RepeatForever(std::move(action)) : Repeat(std::move(action), count);
}
