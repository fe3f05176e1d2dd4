/*
 * Advances the actions of all nodes once a frame and removes them when they end or are stopped.
 * Each running action is in two places: `entries_`, which owns it and is indexed by its `slot_`,
 * and its node's own list, linked through `next_`. Take removes it from both but leaves a gap in
 * `entries_`; Sweep closes gaps only outside Tick's loop, so slots hold during it. `current_` is
 * the action being advanced, and turns null when that action is stopped from within.
 */
#include "engine/scene/ActionRunner.h"

#include "engine/base/Log.h"
#include "engine/scene/Node.h"

ActionRunner& ActionRunner::Get() {
    static auto* runner = new ActionRunner;  // never destroyed: static nodes still stop their actions at exit
    return *runner;
}

void ActionRunner::Add(Node* node, Ref<Action> action) {
    Stop(action);  // an action that is running already starts anew
    action->started_ = false;
    action->target_ = node;
    action->slot_ = static_cast<int>(entries_.size());
    Action** last = &node->actions_;
    while (*last) last = &(*last)->next_;
    *last = action.get();
    // On a node that isn't running, or is paused, the action waits until Hold lets it go.
    entries_.push_back({std::move(action), !node->running_ || node->actions_paused_});
}

Ref<Action> ActionRunner::Take(Action* action) {
    Node* node = action->target_;
    for (Action** link = &node->actions_; *link; link = &(*link)->next_) {
        if (*link != action) continue;
        *link = action->next_;
        break;
    }
    if (node->rest_owner_ == action) node->ForgetRestScale();
    Ref<Action> taken = std::move(entries_[action->slot_].action);
    action->slot_ = -1;
    action->next_ = nullptr;
    has_gaps_ = true;
    if (action == current_) {
        current_ = nullptr;
        // The action's own code is still on the call stack, so this reference keeps it alive until
        // Advance is done.
        stopped_ = taken;
    }
    return taken;
}

// A slot below 0 means not running, so stopping twice does no harm.
void ActionRunner::Stop(Action* action) {
    if (action && action->slot_ >= 0) Take(action);
}

void ActionRunner::StopAll(Node* node) {
    // The actions are destroyed last: what they hold may then stop or start others.
    Actions gone;
    while (node->actions_) gone.push_back(Take(node->actions_));
    if (!ticking_) Sweep();
}

void ActionRunner::Hold(Node* node, bool held) {
    for (Action* action = node->actions_; action; action = action->next_) entries_[action->slot_].held = held;
}

void ActionRunner::Tick(float dt) {
    if (ticking_) return;
    ticking_ = true;
    // Actions that are started during this loop wait for the next frame.
    const size_t count = entries_.size();
    // Goes by index, because Add may move the entries to new memory during the loop.
    for (size_t i = 0; i < count; ++i)
        if (const Entry& entry = entries_[i]; entry.action && !entry.held) Advance(entry.action.get(), dt);
    ticking_ = false;
    Sweep();
}

void ActionRunner::Advance(Action* action, float dt) {
    Node* target = action->target_;
    const Ref<Node> keep = action->harmless_ ? nullptr : target;  // the action may remove its target
    current_ = action;
    // `current_` is null if the update stopped the action or started it anew. Then the Stop hook
    // is left out, and Take must not remove the new run.
    if (Go(*action, target, dt) && current_) {
        action->Stop();
        // Asked again, since the Stop hook may have stopped or restarted the action too.
        if (current_) Take(action);
    }
    current_ = nullptr;
    stopped_ = nullptr;
}

void ActionRunner::Sweep() {
    if (!std::exchange(has_gaps_, false)) return;
    size_t kept = 0;
    for (size_t i = 0; i < entries_.size(); ++i) {
        if (!entries_[i].action) continue;
        if (i != kept) {
            // Order is kept: of A, gap, C, the last moves from 2 to 1, and its slot must follow.
            entries_[kept] = std::move(entries_[i]);
            entries_[kept].action->slot_ = static_cast<int>(kept);
        }
        ++kept;
    }
    entries_.resize(kept);
}

// Lets the step's own clock run, from 0 at its start. Show instead sets the progress directly and
// leaves the clock alone.
bool ActionRunner::Go(Action& step, Node* target, float dt) {
    if (!step.started_) {
        step.started_ = true;
        step.elapsed_ = 0;
        step.Start(target);
    }
    return step.Step(dt);
}

void ActionRunner::Show(Action& step, Node* target, float t) {
    if (!step.started_) {
        step.started_ = true;
        step.Start(target);
    }
    step.Update(t);
}

void ActionRunner::Finish(Action& step, Node* target) {
    Show(step, target, 1);
    // The last update may have stopped the whole action, and then no Stop hook may run.
    if (!Interrupted()) step.Stop();
}

// Tells something only during Advance; outside it `current_` is null and the answer is true.
bool ActionRunner::Interrupted() { return !Get().current_; }

void ActionRunner::Scale(Node* node, Vec2 scale) {
    // An unchanged scale doesn't mark the transform dirty.
    if (node->scale_ == scale) return;
    node->scale_ = scale;
    node->SetTransformDirty();
}
