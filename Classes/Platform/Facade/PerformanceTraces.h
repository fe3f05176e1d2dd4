// How long the game's long steps take on players' devices, for the services that collect it.
#pragma once

#include <string>

class PerformanceTraces {
public:
    void PerformanceAnalyticInit(const std::string& trace);
    void PerformanceAnalyticStart(const std::string& trace);
    void PerformanceAnalyticStep(const std::string& trace, const std::string& step, int value);
    void PerformanceAnalyticEnd(const std::string& trace);
};
