/*
 * Forwards steps of named traces to the host's analytics class, one call per method. Nothing here
 * remembers which traces are running, so the caller must use the same name from start to end.
 */
#include "Platform/PerformanceTraces.h"

#include "Platform/HostFacts.h"

using host_facts::Tell;

namespace {

// kText is a JNI signature: one Java String goes in, nothing comes back.
const char kAnalytics[] = "AnalyticsManager", kText[] = "(Ljava/lang/String;)V";

}  // namespace

void PerformanceTraces::PerformanceAnalyticInit(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticInit", kText, {trace});
}
void PerformanceTraces::PerformanceAnalyticStart(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticStart", kText, {trace});
}
void PerformanceTraces::PerformanceAnalyticStep(const std::string& trace, const std::string& step,
                                                int value) {
    Tell(kAnalytics, "PerformanceAnalyticStep", "(Ljava/lang/String;Ljava/lang/String;I)V",
         {trace, step, value});
}
void PerformanceTraces::PerformanceAnalyticEnd(const std::string& trace) {
    Tell(kAnalytics, "PerformanceAnalyticEnd", kText, {trace});
}
