#include "Core/QNProfiler.h"

#include <cmath>

#include "engine/base/Clock.h"

void QNSample::Begin() {
    total_ = 0;
    Resume();
}

void QNSample::Resume() { start_ = Clock::Get().Steady(); }

void QNSample::calculate() {
    // A difference of doubles may fall a hair short of the whole milliseconds that passed.
    total_ += static_cast<float>(std::floor((Clock::Get().Steady() - start_) * 1000 + 1e-6) * 0.001);
}

QNProfiler* QNProfiler::SharedProfiler() {
    static QNProfiler profiler;
    return &profiler;
}

void QNProfiler::BeginSample(const std::string& name) {
    samples_.try_emplace(name, name).first->second.Begin();
}

QNSample* QNProfiler::FindSample(const std::string& name) {
    const auto found = samples_.find(name);
    return found == samples_.end() ? nullptr : &found->second;
}

QNSample* QNProfiler::PauseSample(const std::string& name) {
    QNSample* sample = FindSample(name);
    if (sample) sample->Pause();
    return sample;
}

QNSample* QNProfiler::ResumeSample(const std::string& name) {
    QNSample* sample = FindSample(name);
    if (sample) sample->Resume();
    return sample;
}
