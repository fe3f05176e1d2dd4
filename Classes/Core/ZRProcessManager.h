// Runs steps that may end later, and one callback when all are done.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/Object.h"

class ZRProcessManager;

// Each step ends with a call of Resolve on the process that it was given, at once or later.
class ZRProcess : public Object {
public:
    using Step = std::function<void(ZRProcess*)>;

    ZRProcess(ZRProcessManager* manager, Step step) : manager_(manager), step_(std::move(step)) {}
    void Execute();  // the first time only
    void Resolve();
    bool IsDone() const { return done_; }

private:
    Weak<ZRProcessManager> manager_;  // a step may outlast it
    Step step_;
    bool started_ = false, done_ = false;
};

class ZRProcessManager : public Object {
public:
    void Watch(std::function<void()> watch) { watch_ = std::move(watch); }
    void Schedule(ZRProcess::Step step, bool run_now);
    void ExecuteAll();  // the steps that exist now and haven't been started
    bool IsAllDone() const;

private:
    friend class ZRProcess;
    void OnResolve();

    std::function<void()> watch_;
    std::vector<Ref<ZRProcess>> steps_;
};
