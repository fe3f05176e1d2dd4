// Events for the analytics services, collected parameter by parameter: Begin, any number of Push, one End.
// Events without parameters go straight to PlatformInterface.
#pragma once

#include <string>
#include <utility>
#include <vector>

class AnalyticController {
    using text = const std::string&;

public:
    static AnalyticController* SharedAnalyticController();
    static void PurgeAnalyticController() { *SharedAnalyticController() = AnalyticController(); }

    // "Brl": for the publisher's own analytics, which have other names. On purpose, Begin keeps the Brl
    // parameters: those pushed between two events go with the next event.
    void AnalyticParamsBegin(text name, text brl_name);
    // A key that is there already keeps its value.
    void PushAnalytic(text key, text value) { Push(params_, key, value); }
    void PushBrlAnalytic(text key, text value) { Push(brl_params_, key, value); }
    std::string GetParamsJson() const { return ToJson(params_); }
    std::string GetBrlParamsJson() const { return ToJson(brl_params_); }
    void AnalyticParamsEnd();
    void AnalyticParamsSumEnd(double sum);
    void AnalyticSum(text name, text brl_name, int value);

    // An event of the attribution service. Tables write "none" or "null" where there is no token.
    void AnalyticForAdjust(text token);
    void AnalyticForAdjustWithValues(text token, text values);

private:
    using Params = std::vector<std::pair<std::string, std::string>>;
    static void Push(Params& params, text key, text value);
    static std::string ToJson(const Params& params);

    std::string name_, brl_name_;  // empty between two events
    Params params_, brl_params_;
};
