// Waiting, actions that happen at once, and actions made of other actions.
#include <limits>
#include <numeric>

#include "engine/base/Log.h"
#include "engine/scene/Action.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/Node.h"

namespace {

// The duration of an endless action. It carries through sums and maxima, so a sequence or group
// that contains an endless action is endless too.
constexpr float kEver = std::numeric_limits<float>::infinity();

// Does nothing to the node; only its duration counts. It owns no other actions, so copying it
// makes a full clone.
class WaitAction final : public Action {
public:
    using Action::Action;
    void Update(float) override {}
    Ref<Action> Clone() const override { return Make<WaitAction>(*this); }
    Ref<Action> Reverse() const override { return Clone(); }
};

// Runs a function on the target and ignores the share of time. Its reverse is the same call, not
// the opposite one: Appear() in a reversed sequence still shows the node.
class CallAction final : public Action {
public:
    explicit CallAction(std::function<void(Node*)> run) : run_(std::move(run)) {}
    void Update(float) override {
        if (run_) run_(Target());
    }
    Ref<Action> Clone() const override { return Make<CallAction>(*this); }
    Ref<Action> Reverse() const override { return Clone(); }

private:
    std::function<void(Node*)> run_;
};

// Such a step must never be shown at a share of its duration, as that would divide by zero.
bool IsInstant(const Action& step) { return step.Duration() <= 0; }

// Clones or reverses all actions; empty if one can't be reversed.
Actions All(const Actions& actions, Ref<Action> (Action::*make)() const) {
    Actions made;
    for (const auto& action : actions) {
        made.push_back((action.get()->*make)());
        // Callers notice the failure by comparing sizes. An empty list passes that test, so an
        // empty sequence can be reversed.
        if (!made.back()) return {};
    }
    return made;
}

// Runs its steps one after another. Step() drives it by elapsed time and Update() by the share of
// the whole duration; both move `at_` forward and never back.
class SequenceAction final : public Action {
public:
    explicit SequenceAction(Actions steps) : steps_(std::move(steps)) {
        float secs = 0;
        for (const auto& step : steps_) secs += step->Duration();
        SetDuration(secs);
    }
    // Rewinds the first step only. Each later one is rewound when its turn comes, after the steps
    // before it have changed the node.
    void Start(Node* target) override {
        Action::Start(target);
        begin_ = 0;
        GoTo(0);
    }
    bool Step(float dt) override {
        // Hands the time a step didn't need to the next one within the same frame: if a step ends
        // with 0.1 left of a `dt` of 0.4, the next gets 0.1 at once. Interrupted() is asked after
        // each call that may run foreign code, before the steps are touched again.
        while (at_ < steps_.size()) {
            Action& step = *steps_[at_];
            if (!ActionRunner::Go(step, Target(), dt) || ActionRunner::Interrupted()) return false;
            step.Stop();
            if (ActionRunner::Interrupted()) return false;
            dt = ActionRunner::LeftOver(step);
            GoTo(at_ + 1);
        }
        // What the last step left over goes to whoever runs this sequence. An empty sequence hands
        // back all of `dt`.
        SetLeftOver(dt);
        return true;
    }
    // Finishes the steps that `t` has passed and shows the current one at its own share. With
    // steps of 1 and 3 seconds, a `t` of 0.5 means second 2: the first is finished and the second
    // shown at (2 - 1) / 3. At 1 the share is set to exactly 1, free of rounding.
    void Update(float t) override {
        const float now = t * Duration();
        while (at_ < steps_.size()) {
            Action& step = *steps_[at_];
            const float end = begin_ + step.Duration();
            // Doesn't finish the last step: an easing curve may lead beyond the end and back.
            if (!IsInstant(step) && (now < end || at_ + 1 == steps_.size()))
                return ActionRunner::Show(step, Target(), t == 1 ? 1 : (now - begin_) / step.Duration());
            // Only an instant step gets here too early, when the easing curve has dipped below the
            // moment the step is due.
            if (now < end) return;
            ActionRunner::Finish(step, Target());
            if (ActionRunner::Interrupted()) return;
            begin_ = end;
            GoTo(at_ + 1);
        }
    }
    // Finishes whatever is still open, such as the last step, which Update() leaves unfinished.
    // After a completed Step() nothing is left to do.
    void Stop() override {
        for (; at_ < steps_.size() && !ActionRunner::Interrupted(); GoTo(at_ + 1))
            ActionRunner::Finish(*steps_[at_], Target());
    }
    // The steps are cloned as well, since a plain copy would share them and their progress with
    // the original.
    Ref<Action> Clone() const override { return Make<SequenceAction>(All(steps_, &Action::Clone)); }
    Ref<Action> Reverse() const override {
        Actions back = All(steps_, &Action::Reverse);
        if (back.size() != steps_.size()) return {};
        std::reverse(back.begin(), back.end());
        return Make<SequenceAction>(std::move(back));
    }

private:
    void GoTo(size_t step) {
        at_ = step;
        if (at_ < steps_.size()) ActionRunner::Rewind(*steps_[at_]);  // several steps may be the same action
    }

    Actions steps_;
    size_t at_ = 0;
    float begin_ = 0;  // when the current step begins; used only inside Eased()
};

// Runs its parts side by side and lasts as long as the longest.
class TogetherAction final : public Action {
public:
    explicit TogetherAction(Actions parts) : parts_(std::move(parts)) {
        float secs = 0;
        for (const auto& part : parts_) secs = std::max(secs, part->Duration());
        SetDuration(secs);
    }
    void Start(Node* target) override {
        Action::Start(target);
        done_.assign(parts_.size(), false);
        for (const auto& part : parts_) ActionRunner::Rewind(*part);
    }
    // Ends with the part that ends last, so the smallest rest counts: if two parts end in this
    // frame with 0.4 and 0.2 left, 0.2 is passed on.
    bool Step(float dt) override {
        float left = dt;
        bool all = true;
        for (size_t i = 0; i < parts_.size(); ++i) {
            if (done_[i]) continue;
            Action& part = *parts_[i];
            const bool ended = ActionRunner::Go(part, Target(), dt);
            if (ActionRunner::Interrupted()) return false;
            if (!ended) {
                all = false;
                continue;
            }
            done_[i] = true;
            left = std::min(left, ActionRunner::LeftOver(part));
            part.Stop();
            if (ActionRunner::Interrupted()) return false;
        }
        SetLeftOver(left);
        return all;
    }
    // Parts as long as the whole get `t` unchanged, even beyond 1, and are left for Stop() to
    // finish. Shorter ones are finished for good once passed: with parts of 1 and 4 seconds, a `t`
    // of 0.5 finishes the first and shows the second at 0.5.
    void Update(float t) override {
        for (size_t i = 0; i < parts_.size(); ++i) {
            if (done_[i]) continue;
            Action& part = *parts_[i];
            if (part.Duration() == Duration() && !IsInstant(part)) {
                ActionRunner::Show(part, Target(), t);
            } else if (const float now = t * Duration(); now >= part.Duration()) {
                done_[i] = true;
                ActionRunner::Finish(part, Target());
            } else {
                ActionRunner::Show(part, Target(), now / part.Duration());
            }
            if (ActionRunner::Interrupted()) return;
        }
    }
    void Stop() override {
        for (size_t i = 0; i < parts_.size() && !ActionRunner::Interrupted(); ++i)
            if (!std::exchange(done_[i], true)) ActionRunner::Finish(*parts_[i], Target());
    }
    Ref<Action> Clone() const override { return Make<TogetherAction>(All(parts_, &Action::Clone)); }
    Ref<Action> Reverse() const override {
        Actions back = All(parts_, &Action::Reverse);
        return back.size() == parts_.size() ? Make<TogetherAction>(std::move(back)) : Ref<TogetherAction>();
    }

private:
    Actions parts_;
    // One flag per part, sized by Start(), which must run before the other methods use it. The
    // elements are char because std::exchange() needs a real reference, which std::vector<bool>
    // doesn't give.
    std::vector<char> done_;
};

class RepeatAction final : public Action {
public:
    static constexpr int kForever = -1;
    // The base is initialised before `action_` takes over the pointer, so `action` can still be
    // asked for its duration.
    RepeatAction(Ref<Action> action, int times)
        : Action(times == kForever ? kEver : action->Duration() * static_cast<float>(times)),
          action_(std::move(action)),
          times_(times) {}
    void Start(Node* target) override {
        Action::Start(target);
        turns_ = 0;
        ActionRunner::Rewind(*action_);
    }
    // Fits several turns into one frame if there is time: with turns of 0.1 and a `dt` of 0.25,
    // two are completed and the third gets the last 0.05.
    bool Step(float dt) override {
        while (turns_ != times_) {
            if (!ActionRunner::Go(*action_, Target(), dt) || ActionRunner::Interrupted()) return false;
            action_->Stop();
            if (ActionRunner::Interrupted()) return false;
            ActionRunner::Rewind(*action_);
            // An endless repeat doesn't count, so `turns_` stays 0 and can't overflow.
            if (times_ != kForever) ++turns_;
            // An action that takes no time is repeated once a frame, or the loop would never end.
            const float left = ActionRunner::LeftOver(*action_);
            if (times_ == kForever && left >= dt) return false;
            dt = left;
        }
        SetLeftOver(dt);
        return true;
    }
    // With 4 turns of 1 second, a `t` of 0.6 means second 2.4: two turns are finished and the
    // third is shown at 0.4. The last turn stays open, as the curve may come back. Turns that take
    // no time are all finished in the first call.
    void Update(float t) override {
        const float turn = action_->Duration(), now = t * Duration();
        while (turns_ != times_) {
            const float begin = turn * static_cast<float>(turns_);
            if (turn > 0 && (now < begin + turn || turns_ + 1 == times_))
                return ActionRunner::Show(*action_, Target(), t == 1 ? 1 : (now - begin) / turn);
            ActionRunner::Finish(*action_, Target());
            if (ActionRunner::Interrupted()) return;
            ActionRunner::Rewind(*action_);
            ++turns_;
        }
    }
    void Stop() override {
        while (turns_ != times_ && !ActionRunner::Interrupted()) {
            ActionRunner::Finish(*action_, Target());
            ActionRunner::Rewind(*action_);
            ++turns_;
        }
    }
    Ref<Action> Clone() const override { return Make<RepeatAction>(action_->Clone(), times_); }
    Ref<Action> Reverse() const override {
        Ref<Action> back = action_->Reverse();
        return back ? Make<RepeatAction>(std::move(back), times_) : Ref<RepeatAction>();
    }

private:
    Ref<Action> action_;
    int times_, turns_ = 0;
};

// Drives the inner action by the eased share instead of by time. Reversing it keeps the curve as
// it is, so a slow start remains a slow start.
class EasedAction final : public Action {
public:
    EasedAction(Ref<Action> action, Ease ease)
        : Action(action->Duration()), action_(std::move(action)), ease_(ease) {}
    void Start(Node* target) override {
        Action::Start(target);
        ActionRunner::Rewind(*action_);
    }
    void Update(float t) override { ActionRunner::Show(*action_, Target(), ease_(t)); }
    // Sequences and repeats leave their last step open in Update(); their Stop() completes it.
    void Stop() override { action_->Stop(); }
    Ref<Action> Clone() const override { return Make<EasedAction>(action_->Clone(), ease_); }
    Ref<Action> Reverse() const override {
        Ref<Action> back = action_->Reverse();
        return back ? Make<EasedAction>(std::move(back), ease_) : Ref<EasedAction>();
    }

private:
    Ref<Action> action_;
    Ease ease_;
};

// Must run before the constructors of sequences and groups, which ask every action for its
// duration.
void DropEmpty(Actions& actions) {
    std::erase_if(actions, [](const auto& action) { return !action; });
}

Ref<Action> CallOnNode(std::function<void(Node*)> run) { return Make<CallAction>(std::move(run)); }

}  // namespace

Ref<Action> Wait(float secs) { return Make<WaitAction>(secs); }
Ref<Action> Call(std::function<void()> run) {
    // Wrapped in the lambda below, an empty function would pass the check in CallAction and throw
    // when called.
    if (!run) return CallOnNode({});
    return CallOnNode([run = std::move(run)](Node*) { run(); });
}
Ref<Action> Appear() {
    return CallOnNode([](Node* node) { node->Show(); });
}
Ref<Action> Vanish() {
    return CallOnNode([](Node* node) { node->Hide(); });
}
Ref<Action> RemoveSelf() {
    return CallOnNode([](Node* node) { node->Remove(); });
}
Ref<Action> Place(Vec2 place) {
    return CallOnNode([place](Node* node) { node->SetPosition(place); });
}

// Null entries are allowed and skipped. With nothing left, the sequence takes no time and ends in
// its first step.
Ref<Action> Sequence(Actions steps) {
    DropEmpty(steps);
    return Make<SequenceAction>(std::move(steps));
}
Ref<Action> Together(Actions parts) {
    DropEmpty(parts);
    return Make<TogetherAction>(std::move(parts));
}
// A negative count becomes 0; otherwise -1 would be taken for kForever. A null action gives null.
Ref<Action> Repeat(Ref<Action> action, int times) {
    return action ? Make<RepeatAction>(std::move(action), std::max(times, 0)) : Ref<RepeatAction>();
}
Ref<Action> RepeatForever(Ref<Action> action) {
    return action ? Make<RepeatAction>(std::move(action), RepeatAction::kForever) : Ref<RepeatAction>();
}
Ref<Action> Eased(Ref<Action> action, Ease ease) {
    // `ease` changes the share of the duration that has passed: an endless action has none.
    if (!action || action->Duration() == kEver) return action;
    return Make<EasedAction>(std::move(action), ease);
}
