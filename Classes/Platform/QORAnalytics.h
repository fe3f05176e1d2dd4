// Ids and facts of the analytics services.
#pragma once

#include <string>

class QORAnalytics {
public:
    static std::string GetFID();  // of this installation
};
