// Tells the growth engine how loading ads went.
#pragma once

#include <string>
#include <vector>

#include "Services/HostEvents.h"

class ADAnalyticsHelper {
public:
    static ADAnalyticsHelper* SharedHelper();
    static void Purge();

    void Init();

    // Turn the ad libraries' names into the growth engine's values.
    static int AdPlatformToGrowthParamValueIndexAdPlatform(std::string network);
    static int AdTypeToGrowthParamValueIndexAdType(const std::string& format);

private:
    HostEvents events_;
};
