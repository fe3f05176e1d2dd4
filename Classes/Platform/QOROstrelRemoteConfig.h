// The publisher's remote values. A missing value reads as an empty text.
#pragma once

#include <string>

class QOROstrelRemoteConfig {
public:
    static bool IsActivated();  // whether the host has this service

    static std::string GetConfigValue(const std::string& key);
    static std::string GetOptValueForKey(const std::string& key);  // a value of the player's experiment
};
