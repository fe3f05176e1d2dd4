// Reports to the analytics services how long the game's slow steps take on players' devices.
#pragma once

#include <string>

class PerformanceTraces {
public:
    void PerformanceAnalyticInit(const std::string& trace);
    void PerformanceAnalyticStart(const std::string& trace);
    void PerformanceAnalyticStep(const std::string& trace, const std::string& step, int value);
    void PerformanceAnalyticEnd(const std::string& trace);
};
