#include "Services/ADAnalyticsHelper.h"

#include "engine/base/Log.h"

ADAnalyticsHelper* ADAnalyticsHelper::SharedHelper() {
    static ADAnalyticsHelper helper;
    return &helper;
}

void ADAnalyticsHelper::Init() { NOT_BUILT("reports of loading ads"); }
