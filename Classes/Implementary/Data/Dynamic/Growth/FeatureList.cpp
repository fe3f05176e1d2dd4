#include "Implementary/Data/Dynamic/Growth/FeatureList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FeatureList)

namespace {

template <class Value>
std::function<Value(ParamInfo*)> Answers(const std::map<int, Value>& values, const Value& none) {
    return [&values, none](ParamInfo* param) {
        const auto found = values.find(param->growth_param()->id());
        return found == values.end() ? none : found->second;
    };
}

}  // namespace

bool FeatureList::Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                          bool with_global_params, bool save) {
    NOT_BUILT("the growth engine");
    return false;
}

bool FeatureList::CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer,
                                    double amount, bool with_global_params, bool save) {
    NOT_BUILT("the growth engine");
    return false;
}

bool FeatureList::Report(int feature, const GrowthValues& values, bool with_global_params, double amount) {
    if (on_event) {
        GrowthTexts texts;
        for (const auto& [id, value] : values) texts[id] = std::to_string(value);
        on_event(feature, texts);
    }
    return Collect(feature, Answers(values, -1), amount, with_global_params, true);
}

bool FeatureList::ReportTexts(int feature, const GrowthTexts& values, double amount) {
    if (on_event) on_event(feature, values);
    return CollectStringData(feature, Answers(values, std::string("-1")), amount, true, true);
}

FeatureInfo* FeatureList::feature(int id) const {
    NOT_BUILT("the growth engine");
    return nullptr;
}
