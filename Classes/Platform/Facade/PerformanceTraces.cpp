/*
 * Forwards each call to the host's analytics class under the method's own name and stores nothing
 * here. The trace name is thus all that ties the calls of one measurement together, and it has to
 * be the same text in each.
 */
#include "Platform/Facade/PerformanceTraces.h"

#include "Platform/Bridge/HostFacts.h"

using namespace host_facts;

void PerformanceTraces::PerformanceAnalyticInit(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticInit", trace);
}
void PerformanceTraces::PerformanceAnalyticStart(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticStart", trace);
}
void PerformanceTraces::PerformanceAnalyticStep(const std::string& trace, const std::string& step,
                                                int value) {
    Tell(kAnalytics, "PerformanceAnalyticStep", trace, step, value);
}
void PerformanceTraces::PerformanceAnalyticEnd(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticEnd", trace);
}
