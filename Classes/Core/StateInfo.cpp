#include "Core/StateInfo.h"

#include "Core/NestedState.h"

namespace {

auto Of(void* target) {
    return [target](const auto& entry) { return entry.target == target; };
}

constexpr auto kAll = [](const auto&) { return true; };

}  // namespace

void StateInfo::AddOnEnterInfo(void* target, std::function<void(BaseState*)> run) {
    if (target && run) enter_.Add({target, std::move(run)});
}

void StateInfo::AddOnExitInfo(void* target, std::function<void(BaseState*)> run) {
    if (target && run) exit_.Add({target, std::move(run)});
}

void StateInfo::AddUpdateInfo(void* target, std::function<void(float, BaseState*)> run) {
    if (run) update_.Add({target, std::move(run)});
}

void StateInfo::AddTransformInfo(void* target, std::function<bool(float, BaseState*)> run,
                                 NestedState* nested, int state_id) {
    if (run && nested && state_id != -1) transform_.Add({nested, state_id, target, std::move(run)});
}

void StateInfo::AddEventInfo(int event_id, void* target, std::function<void(int)> run) {
    if (event_id != -1 && run) event_.Add({event_id, target, std::move(run)});
}

void StateInfo::OnEnterCallback(BaseState* state) {
    enter_.ForEach([&](auto& entry) { entry.run(state); });
}

void StateInfo::OnExitCallback(BaseState* state) {
    exit_.ForEach([&](auto& entry) { entry.run(state); });
}

void StateInfo::OnUpdateCallback(float dt, BaseState* state) {
    update_.ForEach([&](auto& entry) { entry.run(dt, state); });
}

void StateInfo::OnTransformCallback(float dt, BaseState* state) {
    transform_.ForEach([&](auto& entry) {
        if (!entry.nested || !entry.run(dt, state)) return;
        if (NestedState* nested = entry.nested.get()) nested->set_current_state_id(entry.state_id);
    });
}

void StateInfo::OnEventCallback(int event_id) {
    event_.ForEach([&](auto& entry) {
        if (entry.event_id == event_id) entry.run(event_id);
    });
}

void StateInfo::RemoveEnter(void* target) { enter_.RemoveIf(Of(target)); }
void StateInfo::RemoveExit(void* target) { exit_.RemoveIf(Of(target)); }
void StateInfo::RemoveUptate(void* target) { update_.RemoveIf(Of(target)); }
void StateInfo::RemoveTransform(void* target) { transform_.RemoveIf(Of(target)); }
void StateInfo::RemoveEvent(void* target) { event_.RemoveIf(Of(target)); }

void StateInfo::RemoveAllTarget(void* target) {
    RemoveEnter(target);
    RemoveExit(target);
    RemoveTransform(target);
    RemoveUptate(target);
    RemoveEvent(target);
}

void StateInfo::ClearEventInfo(int event_id) {
    event_.RemoveIf([=](const auto& entry) { return entry.event_id == event_id; });
}

void StateInfo::ClearOnEnterInfos() { enter_.RemoveIf(kAll); }
void StateInfo::ClearOnExitInfos() { exit_.RemoveIf(kAll); }
void StateInfo::ClearOnUpdateInfos() { update_.RemoveIf(kAll); }
void StateInfo::ClearTransformInfo() { transform_.RemoveIf(kAll); }
void StateInfo::ClearEventInfos() { event_.RemoveIf(kAll); }
