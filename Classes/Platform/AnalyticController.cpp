/*
 * Collects one analytics event at a time and hands it to Platform() with its parameters as JSON.
 * Begin sets the names, the Push methods fill two lists, and either End sends both and empties the
 * controller. All callers share this one object, so a second Begin before the End replaces the
 * first event.
 */
#include "Platform/AnalyticController.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/PlatformInterface.h"

namespace {

// Compared letter by letter: "None" would count as a token.
bool IsToken(const std::string& token) { return !token.empty() && token != "none" && token != "null"; }

}  // namespace

AnalyticController* AnalyticController::SharedAnalyticController() {
    static AnalyticController controller;
    return &controller;
}

void AnalyticController::AnalyticParamsBegin(text name, text brl_name) {
    params_.clear();
    name_ = name;
    brl_name_ = brl_name;
}

void AnalyticController::Push(Params& params, text key, text value) {
    if (std::ranges::find(params, key, &Params::value_type::first) == params.end())
        params.emplace_back(key, value);
}

std::string AnalyticController::ToJson(const Params& params) {
    Value::List list;
    for (const auto& [key, value] : params) list.push_back(Value::Map{{"key", key}, {"value", value}});
    return ZRJSONUtils::ValueVectorToJSONString(list);
}

void AnalyticController::AnalyticParamsEnd() {
    // Without a name nothing is sent, yet the reset below still drops both lists, the Brl one
    // included.
    if (!name_.empty()) Platform().AnalyticParmsEvent(name_, GetParamsJson(), brl_name_, GetBrlParamsJson());
    *this = {};
}

void AnalyticController::AnalyticParamsSumEnd(double sum) {
    if (!name_.empty())
        Platform().AnalyticSumParmsEvent(name_, GetParamsJson(), brl_name_, GetBrlParamsJson(), sum);
    *this = {};
}

void AnalyticController::AnalyticSum(text name, text brl_name, int value) {
    if (!name.empty()) Platform().AnalyticSumEvent(name, brl_name, value);
    // An event begun earlier is given up: without its name, a later End sends nothing.
    name_.clear();
    brl_name_.clear();
}

void AnalyticController::AnalyticForAdjust(text token) {
    if (IsToken(token)) Platform().AnalyticForAdjust(token);
}
void AnalyticController::AnalyticForAdjustWithValues(text token, text values) {
    if (IsToken(token)) Platform().AnalyticForAdjustWithValues(token, values);
}
