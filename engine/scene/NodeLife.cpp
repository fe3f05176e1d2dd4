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
    if (rest_scale) rest_scale_ = rest_scale, rest_owner_ = running;
    ActionRunner::Get().Add(this, std::move(action));
    return running;
}

void Node::StopAllActions() {
    ForgetRestScale();
    ActionRunner::Get().StopAll(this);
}

void Node::StopAction(Action* action) {
    for (Action* own = actions_; own; own = ActionRunner::Next(own))
        if (own == action) return ActionRunner::Get().Stop(own);
}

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

void Node::HoldTimes() {
    if (actions_) ActionRunner::Get().Hold(this, !running_ || actions_paused_);
    if (!has_timers_) return;
    if (running_ && !timers_paused_)
        Scheduler::Get().Resume(this);
    else
        Scheduler::Get().Pause(this);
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
    timing.paused |= !running_ || timers_paused_;
    Scheduler::Get().Every(this, key, timing, [this, run = std::move(run)](float dt) {
        const Ref<Node> keep(this);  // may be removed from inside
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
    static std::atomic<unsigned> last = 0;
    return std::string(stem) + "#" + std::to_string(++last);
}

// --- Components

void Node::AddComponent(Ref<Component> component) {
    if (!component) return;
    if (component->owner_) component->owner_->RemoveComponent(component->name_);
    RemoveComponent(component->name_);
    component->owner_ = this;
    More().components.push_back(component);
    component->OnAdded();
    if (running_ && component->owner_ == this) component->OnEnter();
}

Component* Node::GetComponent(std::string_view name) const {
    if (extras_)
        for (const auto& component : extras_->components)
            if (component->Name() == name) return component.get();
    return nullptr;
}

void Node::RemoveComponent(std::string_view name) {
    const Ref<Component> component = GetComponent(name);
    if (!component) return;
    std::erase(extras_->components, component);
    if (running_) component->OnExit();
    component->OnRemoved();
    component->owner_ = nullptr;
}

// --- Life

void Node::OnEnter() {
    if (running_) return;
    running_ = true;
    HoldTimes();
    if (extras_)
        for (const auto& component : std::vector<Ref<Component>>(extras_->components))
            if (component->owner_ == this) component->OnEnter();
    for (const auto& child : std::vector<Ref<Node>>(children_))
        if (child->parent_ == this && !child->running_ && running_) child->OnEnter();
    if (auto run = on_enter) run();
}

void Node::OnExit() {
    if (!running_) return;
    if (auto run = on_exit) run();
    for (const auto& child : std::vector<Ref<Node>>(children_))
        if (child->parent_ == this && child->running_) child->OnExit();
    if (extras_)
        for (const auto& component : std::vector<Ref<Component>>(extras_->components))
            if (component->owner_ == this) component->OnExit();
    running_ = false;
    HoldTimes();
}

void Node::CleanUp() {
    StopAllActions();
    CancelTimers();
    for (const auto& child : std::vector<Ref<Node>>(children_)) child->CleanUp();
}
