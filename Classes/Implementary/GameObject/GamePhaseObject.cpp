/*
 * Drives an object's states and plays the animation of each phase. Bind starts the state machine,
 * whose enter calls lead to EnterState and from there to Ready and Active. GoState holds back
 * other states while kReady is still to be entered, using ready_waits_ and after_ready_. Begin
 * runs one phase: its moment function, then the animation, whose reports go to the event function.
 */
#include "Implementary/GameObject/GamePhaseObject.h"

#include "Implementary/Data/Static/Assets/FramesEventTbl.h"
#include "engine/render/Effects.h"

void GamePhaseObject::Bind(Node* node, bool record) {
    InitObj(node, record);
    std::vector<FsmHandle::State> states;
    for (int id = kReady; id <= kDone; ++id)
        states.push_back(
            {.id = id, .enter = [this, id] { EnterState(id); }, .exit = [this, id] { LeaveState(id); }});
    fsm_.Start(kReady, states);
    ready_waits_ = true;
    after_ready_ = -1;
    // Comes last, since React looks up states in the machine and needs it started.
    AddReactions();
}

void GamePhaseObject::Clear() {
    GameAniEventObject::Clear();
    fsm_.Stop();
}

// --- States

void GamePhaseObject::GoState(int state) {
    if (!fsm_) return;
    if (state == kReady) {
        // If kReady is already entered, the flag stays as it is, because no new entry is awaited
        // that would reset it.
        ready_waits_ = !IsOnReady() || ready_waits_;
        // A newer wish for kReady cancels the state remembered for after it.
        after_ready_ = -1;
    } else if (ready_waits_) {
        after_ready_ = state;  // the machine enters only the last state asked for
        return;
    }
    fsm_->GoState(state);
}

void GamePhaseObject::GoReady() {
    // No entry is on its way in this case, so Ready is called directly. While kReady waits,
    // EnterState will call it.
    if (IsOnReady() && !ready_waits_) Ready();
    GoState(kReady);
}

void GamePhaseObject::GoActive() { IsOnActive() ? Active() : GoState(kActive); }

void GamePhaseObject::EnterState(int state) {
    if (state == kActive) Active();
    if (state != kReady) return;
    // Must be reset before GoState below, which would otherwise only remember the state again. An
    // override has to call this function, or waiting states are never entered.
    ready_waits_ = false;
    Ready();
    // After GoReady and GoActive in state kOnHit, after_ready_ is 1 here, so kActive follows at
    // once.
    if (after_ready_ != -1) GoState(std::exchange(after_ready_, -1));
}

// --- Numbered events

void GamePhaseObject::HandleFsmEvent(int id) {
    if (fsm_) fsm_->HandleEvent(id);
}

void GamePhaseObject::React(int id, std::function<void()> run, int state) {
    // The machine itself stands for any state. It isn't checked for null, so call this only
    // between Bind and Clear.
    NativeState* where = state == -1 ? fsm_.get() : fsm_->GetState(state);
    where->state_info()->AddEventInfo(id, this, [run = std::move(run)](int) { run(); });
}

// --- Phases

bool GamePhaseObject::OnIdleMoment() { return GoActive(), true; }

bool GamePhaseObject::Begin(Phase phase) {
    using Moment = bool (GamePhaseObject::*)();
    using Event = void (GamePhaseObject::*)(int);
    struct Steps {
        Moment moment;
        Event event;
        bool hears_frames;  // false: hears how the movement ends
    };
    // Indexed by Phase, so the rows must keep the order of that enum. A null event means that
    // reports are dropped.
    static constexpr Steps kPhases[] = {
        {&GamePhaseObject::OnIdleMoment, &GamePhaseObject::OnIdleEvent, false},
        {&GamePhaseObject::OnTouchMoment, nullptr, false},
        {&GamePhaseObject::OnActionMoment, nullptr, false},
        {&GamePhaseObject::OnTriggerMoment, &GamePhaseObject::OnTriggerEvent, true},
        {&GamePhaseObject::OnHitMoment, &GamePhaseObject::OnHitEvent, true},
        {&GamePhaseObject::OnReleaseMoment, &GamePhaseObject::OnReleaseEvent, false},
        {&GamePhaseObject::OnDoneMoment, &GamePhaseObject::OnDoneEvent, false}};
    const Steps& steps = kPhases[phase];
    // A refusal leaves visibility and animation untouched, and sends no report.
    if (!(this->*steps.moment)()) return false;
    SetVisible(true);

    // Held weakly, as a report may come after the object has gone.
    const auto tell = [self = Weak<GamePhaseObject>(this), event = steps.event](int report) {
        if (self && event) (self.get()->*event)(report);
    };
    const int ani = ani_id(phase);
    bool plays = false;
    if (steps.hears_frames) {
        const auto hear = [tell](const std::string& name) {
            tell(FramesEventTbl::SharedFramesEventTbl()->frame_event_id(name));
        };
        // An animation that is paused goes on.
        plays = IsPauseAni(ani) ? ResumeFrameEventAni(hear) : PlayFrameEventAni(ani, hear);
    } else {
        plays = PlayMovementEventAni(ani, [tell](Armature::Event event) {
            if (event != Armature::Event::Start)
                tell(event == Armature::Event::Complete ? kComplete : kLooped);
        });
    }
    // Lets an event function that waits for the animation's end go on without one.
    if (!plays) tell(kSilent);
    return true;
}

void GamePhaseObject::ShowArea(Color color) {
    constexpr int kTag = 4325435;
    // The tag keeps it to one box per node; later calls change neither its area nor its colour.
    if (!shows_areas_ || !node() || node()->ChildByTag(kTag)) return;
    const Rect area = GetObjAreaInWorld();
    std::vector<Vec2> corners;
    for (const Vec2 corner : {Vec2{area.x, area.y}, Vec2{area.Right(), area.y},
                              Vec2{area.Right(), area.Top()}, Vec2{area.x, area.Top()}})
        corners.push_back(node()->FromWorld(corner));
    // The box is a child of the node, so its corners were converted from the world to the node's
    // space.
    auto box = Make<Shapes>();
    box->Polygon(corners, color);
    box->SetTag(kTag);
    node()->AddChild(box);
}
