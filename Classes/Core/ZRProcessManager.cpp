#include "Core/ZRProcessManager.h"

#include <algorithm>

void ZRProcess::Execute() {
    if (started_) return;
    started_ = true;
    const Ref<ZRProcess> kept(this);
    if (step_) step_(this);
}

void ZRProcess::Resolve() {
    done_ = true;
    if (ZRProcessManager* manager = manager_.get()) manager->OnResolve();
}

void ZRProcessManager::Schedule(ZRProcess::Step step, bool run_now) {
    const Ref<ZRProcess> process = steps_.emplace_back(Make<ZRProcess>(this, std::move(step)));
    if (run_now) process->Execute();
}

void ZRProcessManager::ExecuteAll() {
    const Ref<ZRProcessManager> kept(this);
    const std::vector<Ref<ZRProcess>> steps = steps_;
    for (const Ref<ZRProcess>& step : steps) step->Execute();
}

bool ZRProcessManager::IsAllDone() const {
    return std::all_of(steps_.begin(), steps_.end(), [](const auto& step) { return step->IsDone(); });
}

void ZRProcessManager::OnResolve() {
    if (!watch_ || !IsAllDone()) return;
    const auto watch = watch_;  // a copy: the call may destroy the manager
    watch();
}
