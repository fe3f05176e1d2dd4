// The publisher's remote values. Empty: there is none.
#pragma once

#include <string>

class QOROstrelRemoteConfig {
public:
    static bool IsActivated();  // the host has the service at all

    static std::string GetConfigValue(const std::string& key);
    static std::string GetOptValueForKey(const std::string& key);  // of the experiment that the player is in
};
