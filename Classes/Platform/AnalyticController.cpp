#include "Platform/AnalyticController.h"

#include "engine/base/Log.h"

AnalyticController* AnalyticController::SharedAnalyticController() {
    static AnalyticController controller;
    return &controller;
}

void AnalyticController::PushAnalytic(const std::string& name, const std::string& value) {
    NOT_BUILT("events for analytics");
}
void AnalyticController::PushBrlAnalytic(const std::string& name, const std::string& value) {
    NOT_BUILT("events for analytics");
}
