// Events for the analytics services, collected parameter by parameter.
#pragma once

#include <string>

class AnalyticController {
public:
    static AnalyticController* SharedAnalyticController();

    // Add a parameter to the event being collected; a name that is there already keeps its value.
    void PushAnalytic(const std::string& name, const std::string& value);
    void PushBrlAnalytic(const std::string& name, const std::string& value);  // for the publisher's analytics
};
