// What happens to a node over time: actions, timers, components, entering and leaving the scene.
#include <algorithm>
#include <atomic>

#include "engine/base/Log.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/NodeExtras.h"

// --- Actions

Action* Node::Run(Ref<Action> action, std::optional<Vec2> rest_scale) {
    if (!action) return nullptr;
    Action* running = action.get();
    // The new owner replaces the previous one, so the end of an earlier scale action no longer
    // resets this value. Without a rest scale, whatever was noted before stays.
    if (rest_scale) rest_scale_ = rest_scale, rest_owner_ = running;
    ActionRunner::Get().Add(this, std::move(action));
    return running;
}

void Node::StopAllActions() {
    ForgetRestScale();
    ActionRunner::Get().StopAll(this);
}

// Only compares pointers until it finds a match among the node's own actions, so null or another
// node's action is ignored. It returns at once, since stopping changes the links being walked.
void Node::StopAction(Action* action) {
    for (Action* own = actions_; own; own = ActionRunner::Next(own))
        if (own == action) return ActionRunner::Get().Stop(own);
}

// Searches from the start after each stop rather than following links that the stop has changed.
void Node::StopActionsByTag(int tag) {
    while (Action* action = ActionByTag(tag)) ActionRunner::Get().Stop(action);
}

Action* Node::ActionByTag(int tag) const {
    for (Action* action = actions_; action; action = ActionRunner::Next(action))
        if (action->Tag() == tag) return action;
    return nullptr;
}

int Node::RunningActions() const {
    int count = 0;
    for (Action* action = actions_; action; action = ActionRunner::Next(action)) ++count;
    return count;
}

// Derives the state afresh from the flags, so it can be called at any time: Resume() on a node
// outside the scene leaves its actions and timers held. Components have their update timer only
// while the node is in the scene, so just the pause flag counts for them.
void Node::HoldTimes() {
    if (actions_) ActionRunner::Get().Hold(this, !running_ || actions_paused_);
    const auto hold = [](const void* target, bool held) {
        held ? Scheduler::Get().Pause(target) : Scheduler::Get().Resume(target);
    };
    if (has_timers_) hold(this, !running_ || timers_paused_);
    if (extras_)
        for (const auto& component : extras_->components) hold(component.get(), timers_paused_);
}

void Node::Pause() {
    actions_paused_ = timers_paused_ = true;
    HoldTimes();
}

void Node::Resume() {
    actions_paused_ = timers_paused_ = false;
    HoldTimes();
}

void Node::PauseActions() {
    actions_paused_ = true;
    HoldTimes();
}

void Node::ResumeActions() {
    actions_paused_ = false;
    HoldTimes();
}

// --- Timers

void Node::Every(std::string_view key, Scheduler::Timing timing, Scheduler::Run run) {
    if (!run) return Cancel(key);
    has_timers_ = true;
    // A timer set outside the scene waits until OnEnter() calls HoldTimes().
    timing.paused |= !running_ || timers_paused_;
    // Captures a bare pointer, so a timer doesn't keep its node alive; the destructor cancels it.
    Scheduler::Get().Every(this, key, timing, [this, run = std::move(run)](float dt) {
        const Ref<Node> keep(this);  // `run` may remove the node
        run(dt);
    });
}

void Node::Once(std::string_view key, float delay, Scheduler::Run run) {
    Every(key, {.repeats = 0, .delay = delay}, std::move(run));
}

void Node::Cancel(std::string_view key) {
    if (has_timers_) Scheduler::Get().Cancel(this, key);
}

void Node::CancelTimers() {
    if (has_timers_) Scheduler::Get().CancelAll(this);
}

std::string FreshKey(std::string_view stem) {
    // One count for all stems, atomic so that threads never share a number: "a#1" may be followed
    // by "b#2".
    static std::atomic<unsigned> last = 0;
    return std::string(stem) + "#" + std::to_string(++last);
}

// --- Components

void Node::AddComponent(Ref<Component> component) {
    if (!component) return;
    // A component has one owner, and a node has one component per name: the old owner gives it up,
    // then a namesake here makes way.
    if (component->owner_) component->owner_->RemoveComponent(component->name_);
    RemoveComponent(component->name_);
    component->owner_ = this;
    More().components.push_back(component);
    component->OnAdded();
    // OnAdded() may have removed the component again, in which case it must not enter.
    if (running_ && component->owner_ == this) Enter(*component);
}

Component* Node::GetComponent(std::string_view name) const {
    if (extras_)
        for (const auto& component : extras_->components)
            if (component->Name() == name) return component.get();
    return nullptr;
}

void Node::RemoveComponent(std::string_view name) {
    // The reference keeps the component alive through its hooks, and also its name, which `name`
    // may point into.
    const Ref<Component> component = GetComponent(name);
    if (!component) return;
    std::erase_if(extras_->components, [&](const auto& other) { return other.get() == component.get(); });
    if (running_) Exit(*component);
    component->OnRemoved();
    // Cleared last, so that OnExit() and OnRemoved() can still reach the node through Owner().
    component->owner_ = nullptr;
}

// The timer runs under the component itself, not the node, so Exit() can cancel it alone. It is
// set before OnEnter(), so a component that removes itself there leaves no timer behind.
void Node::Enter(Component& component) {
    Scheduler::Get().EveryFrame(&component, "update", [&component](float dt) {
        const Ref<Component> keep(&component);  // Update() may remove it, or its owner
        const Ref<Node> owner(component.owner_);
        component.Update(dt);
    });
    if (timers_paused_) Scheduler::Get().Pause(&component);
    component.OnEnter();
}

void Node::Exit(Component& component) {
    Scheduler::Get().CancelAll(&component);
    component.OnExit();
}

void Node::EachComponent(void (Node::*run)(Component&)) {
    if (!extras_) return;
    // Walks a copy, as hooks may add or remove components; those removed meanwhile are skipped by
    // the owner check.
    for (const auto& component : std::vector<Ref<Component>>(extras_->components))
        if (component->owner_ == this) (this->*run)(*component);
}

// --- Life

void Node::OnEnter() {
    if (running_) return;
    running_ = true;
    HoldTimes();
    EachComponent(&Node::Enter);
    // A hook may take this node out again, move a child away or add one that has entered already
    // through AddChild(); the three conditions cover these.
    for (const auto& child : std::vector<Ref<Node>>(children_))
        if (running_ && child->parent_ == this && !child->running_) child->OnEnter();
    // Runs when the whole subtree has entered, from a copy, because the hook may replace on_enter
    // while it runs.
    if (const auto run = on_enter) run();
}

void Node::OnExit() {
    if (!running_) return;
    running_ = false;  // first, because a hook may remove the node
    if (const auto run = on_exit) run();
    for (const auto& child : std::vector<Ref<Node>>(children_))
        if (child->parent_ == this && child->running_) child->OnExit();
    EachComponent(&Node::Exit);
    // Comes last, so that actions started by the hooks above are held too.
    HoldTimes();
}

void Node::CleanUp() {
    StopAllActions();
    CancelTimers();
    // Component timers aren't touched here; Exit() cancels those.
    for (const auto& child : std::vector<Ref<Node>>(children_)) child->CleanUp();
}
