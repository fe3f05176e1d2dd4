// Ids of the analytics services, and what they get beside events.
#pragma once

#include <string>

class QORAnalytics {
public:
    static std::string GetFID();                 // of this installation
    static std::string GetGUID() { return {}; }  // exists on other platforms only
    static bool IsAdjustUseStrategyCn() { return false; }
    static void LoginDataAccount(const std::string& account, const std::string& channel);
    static void PushFirebaseAdDataForTaichi(const std::string& event, double revenue);
};
