// Named stopwatches for developers.
#pragma once

#include <map>
#include <string>

class QNSample {
public:
    explicit QNSample(std::string name) : name_(std::move(name)) {}

    void Begin();  // from zero
    void Resume();
    // Each adds the time since Begin or Resume, in whole milliseconds; calling two of them adds it twice.
    void Pause() { calculate(); }
    void End() { calculate(); }
    void calculate();

    const std::string& name() const { return name_; }
    float total() const { return total_; }  // seconds

private:
    std::string name_;
    double start_ = 0;  // of the steady clock
    float total_ = 0;
};

class QNProfiler {
public:
    static QNProfiler* SharedProfiler();

    void BeginSample(const std::string& name);
    // Return the sample, or null if there is none by that name. It stays until RemoveSample.
    QNSample* PauseSample(const std::string& name);
    QNSample* ResumeSample(const std::string& name);
    QNSample* EndSample(const std::string& name) { return PauseSample(name); }
    QNSample* FindSample(const std::string& name);
    bool RemoveSample(const std::string& name) { return samples_.erase(name) > 0; }

private:
    std::map<std::string, QNSample> samples_;
};
