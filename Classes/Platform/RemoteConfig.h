// Values that the live team sets from outside, as the providers of the build answer them.
#pragma once

#include <functional>
#include <string>

class RemoteConfig {
public:
    // Nothing happens on China channels, and `done` is never called there.
    void InitRemoteConfig(bool developer);
    void FetchRemoteConfig(std::function<void(bool)> done);
    bool ExsitFirebaseRemoteConfig(const std::string& key) const;
    std::string GetFirebaseRemoteConfigString(const std::string& key) const;
    int GetRemoteConfigInt(const std::string& key) const;
    bool GetRemoteConfigBool(const std::string& key) const;
    float GetRemoteConfigFloat(const std::string& key) const;

    std::string GetOstrelOnlineParam(const std::string& key) const;
    std::string GetABTestData(const std::string& key) const;

    // --- The platform's resource packs
    void InitHotUpdate(const std::string& setting, std::function<void(bool, int)> done);
    void RemoteResources(std::function<void(bool, const std::string&)> done);
};
