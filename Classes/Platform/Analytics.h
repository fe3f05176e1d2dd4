// What the services that count players and crashes are told, and where they say that a player came from.
#pragma once

#include <functional>
#include <string>
#include <vector>

class Analytics {
public:
    // --- Switches of the single services
    void SetFBAnalyticActive(bool active);
    void SetAdjustAnalyticActive(bool active);
    void SetGAAnalyticActive(bool active);
    void SetUmengAnalyticActive(bool active);
    void SetMerrowAnalyticActive(bool active);
    void SetTrackIOAnalyticActive(bool active);
    void SetOstrelBrisleAnalyticActive(bool active);
    void SetOstrelAliYunAnalyticActive(bool active);

    // --- Who plays
    void SetAnalyticDebug(bool debug);
    void SetGameIsDev(bool dev);
    void SetIsGamePublicTestUser(bool tests);
    void SetGameIsDebug(bool debug);

    // --- Events
    void AnalyticResourceConsume(const std::string& resource, float amount, const std::string& attribute,
                                 const std::string& code);
    void AnalyticResourceProduct(const std::string& resource, float amount, const std::string& attribute,
                                 const std::string& code);

    // --- Values beside crash reports
    void SetCrashlyStringValue(const std::string& key, const std::string& value);
    void SetCrashlyIntValue(const std::string& key, int value);

    // --- The install's tracker, and its campaign. Each is answered once.
    void SetAdjustCampaignCallback(std::function<void(const std::string& tracker)> answered);
    void SetAdjustUserCampaignCallback(
        std::function<void(const std::string& network, const std::string& campaign,
                           const std::string& detail)>
            answered);

    // --- Nothing on this platform
    void InitAnalytic(const std::string& version, bool developer) {}
    void ConfigResourceCurrencies(const std::vector<std::string>& names) {}
    void ConfigResourceItemsType(const std::vector<std::string>& names) {}
};
