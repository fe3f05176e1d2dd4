#include "Services/RevenueStatisticsController.h"

#include "engine/base/Log.h"

RevenueStatisticsController* RevenueStatisticsController::SharedInstance() {
    static RevenueStatisticsController controller;
    return &controller;
}

void RevenueStatisticsController::Init() { NOT_BUILT("revenue milestones"); }
