// Reports to the services that count players and crashes, and asks them where a player came from.
// AnalyticController puts events with parameters together.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Value.h"

class Analytics {
    using text = const std::string&;

public:
    // --- Switches of the single services
    void SetFBAnalyticActive(bool active);
    void SetAdjustAnalyticActive(bool active);
    void SetGAAnalyticActive(bool active);
    void SetUmengAnalyticActive(bool active);
    void SetMerrowAnalyticActive(bool active);
    void SetTrackIOAnalyticActive(bool active);  // China's stores only
    void SetOstrelBrisleAnalyticActive(bool active);
    void SetOstrelAliYunAnalyticActive(bool active);

    // --- Who plays
    void SetAnalyticDebug(bool debug);
    void SetGameIsDev(bool dev);
    void SetIsGamePublicTestUser(bool tests);
    void SetGameIsDebug(bool debug);
    void SetDimensions01(text value);
    void SetDimensions02(text value);
    void SetDimensions03(text value);
    void SetOstrelUserID(text id);
    void SetOstrelUserUUID(text uuid);
    void SetOstrelUserTag(text tag);
    void SetOstrelUserCampaign(text campaign);
    void SetOstrelUserFacebookID(text id);
    // Passes on numbers, texts, and lists and maps of them that aren't empty; drops all else.
    void AnalyticSetUserData(const Value::Map& data);
    std::string GetAdjustID();  // of the attribution service
    std::string GetGoogleGAID();
    std::string GetIOSIDFA() const { return {}; }

    // --- Events. Parameters with `brl_` are for the publisher's own analytics.
    void AnalyticSumEvent(text name, text brl_name, int value);
    void AnalyticParmsEvent(text name, text params, text brl_name, text brl_params);
    void AnalyticSumParmsEvent(text name, text params, text brl_name, text brl_params, double sum);
    // `result` is a number or a text.
    void AnalyticLevelStartEvent(text map, text chapter, text level, const Value& result);
    void AnalyticLevelSuccessEvent(text map, text chapter, text level, const Value& result);
    void AnalyticLevelFailedEvent(text map, text chapter, text level, const Value& result);
    void AnalyticResourceConsume(text resource, float amount, text attribute, text code);
    void AnalyticResourceProduct(text resource, float amount, text attribute, text code);
    void AnalyticUserLevel(int level);
    void AnalyticCoinProduct(int amount, int source);
    void AnalyticPropReward(text prop, int count, double value, int source);
    void AnalyticPropBuy(text prop, int count, double price);
    void AnalyticPropUse(text prop, int count, double value);
    void AnalyticBusinessEvent(text currency, int cents, text item_type, text item_id, text cart_type);
    void AnalyticForAdjust(text token);

    // --- Crash reports
    void SetCrashlyStringValue(text key, text value);
    void SetCrashlyIntValue(text key, int value);
    void SetCrashlyUserID(text id);
    void CrashTest();
    void GetFirebaseToken();  // the application shows it

    // --- The install's tracker, and its campaign. Each is answered once.
    void SetAdjustCampaignCallback(std::function<void(text tracker)> answered);
    void SetAdjustUserCampaignCallback(
        std::function<void(text network, text campaign, text detail)> answered);

    // --- Nothing on this platform
    void InitAnalytic(text version, bool developer) {}
    void ConfigResourceCurrencies(const std::vector<std::string>& names) {}
    void ConfigResourceItemsType(const std::vector<std::string>& names) {}
    void AnalyticForAdjustWithValues(text token, text values) {}

private:
    std::string adjust_id_, advertising_id_;  // asked for until they are known
};
