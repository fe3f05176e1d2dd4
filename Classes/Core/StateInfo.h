// The callbacks of one state: all its behaviour. Each names its owner (the target, a pointer that is only
// compared), so an owner can remove all its callbacks before it dies. Callbacks may add and remove others, or
// themselves: a removed one is not called any more, a new one only from the next time on.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Object.h"

class BaseState;
class NestedState;

struct StateActiveCallback {
    void* target = nullptr;
    std::function<void(BaseState*)> run;
};

struct StateUpdateCallback {
    void* target = nullptr;
    std::function<void(float dt, BaseState*)> run;
};

// `run` returns true to switch `nested` to the state `state_id`.
struct StateTransformCallback {
    Weak<NestedState> nested;
    int state_id = -1;
    void* target = nullptr;
    std::function<bool(float dt, BaseState*)> run;
};

struct StateEventCallback {
    int event_id = -1;
    void* target = nullptr;
    std::function<void(int event_id)> run;
};

// Callbacks in the order of adding. Removing one while they run leaves a gap, which is closed afterwards.
template <class Entry>
class StateCallbacks {
public:
    void Add(Entry entry) { entries_.push_back(std::make_shared<Entry>(std::move(entry))); }

    template <class Test>
    void RemoveIf(Test test) {
        std::vector<std::shared_ptr<Entry>> removed;  // freed last: an owner may die with its callback
        for (auto& entry : entries_)
            if (entry && test(*entry)) removed.push_back(std::move(entry));
        Close();
    }

    template <class Call>
    void ForEach(Call call) {
        ++calling_;
        for (size_t i = 0, count = entries_.size(); i < count; ++i)
            if (const std::shared_ptr<Entry> entry = entries_[i]) call(*entry);
        --calling_;
        Close();
    }

    bool IsEmpty() const { return entries_.empty(); }

private:
    void Close() {
        if (calling_ == 0) std::erase(entries_, nullptr);
    }

    std::vector<std::shared_ptr<Entry>> entries_;
    int calling_ = 0;
};

class StateInfo {
public:
    // Do nothing if `run` is empty, `nested` null or an id -1; for enter and exit also if `target` is null.
    void AddOnEnterInfo(void* target, std::function<void(BaseState*)> run);
    void AddOnExitInfo(void* target, std::function<void(BaseState*)> run);
    void AddUpdateInfo(void* target, std::function<void(float dt, BaseState*)> run);
    void AddTransformInfo(void* target, std::function<bool(float dt, BaseState*)> run, NestedState* nested,
                          int state_id);
    void AddEventInfo(int event_id, void* target, std::function<void(int event_id)> run);

    void OnEnterCallback(BaseState* state);
    void OnExitCallback(BaseState* state);
    void OnUpdateCallback(float dt, BaseState* state);
    void OnTransformCallback(float dt, BaseState* state);
    void OnEventCallback(int event_id);

    void RemoveEnter(void* target);
    void RemoveExit(void* target);
    void RemoveUptate(void* target);
    void RemoveTransform(void* target);
    void RemoveEvent(void* target);
    void RemoveAllTarget(void* target);

    void ClearEventInfo(int event_id);
    void ClearOnEnterInfos();
    void ClearOnExitInfos();
    void ClearOnUpdateInfos();
    void ClearTransformInfo();
    void ClearEventInfos();

private:
    StateCallbacks<StateActiveCallback> enter_, exit_;
    StateCallbacks<StateUpdateCallback> update_;
    StateCallbacks<StateTransformCallback> transform_;
    StateCallbacks<StateEventCallback> event_;
};
