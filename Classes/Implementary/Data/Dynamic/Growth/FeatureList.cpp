/*
 * Turns each kind of report into an event and leads it through Record, which adds it to the
 * feature's history, forwards it, lets the sample check its label and saves. Collect and
 * CollectStringData differ in how an answer becomes a parameter value; Report and ReportTexts sit
 * on top of them and look the answers up in a map. The stored text holds one bracketed history per
 * feature in table order, without ids, so that order is part of the format.
 */
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureForwarding.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/ParamList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsRecord.h"

REGISTER_BUILT(FeatureList)

FeatureList::FeatureList() : StoredList(RecordId::kGrowthFeatures) {}
FeatureList::~FeatureList() = default;

void FeatureList::Load() {
    TextList texts;
    Utils::SplitString(Stored(), texts, "[", "]", ".");
    for (const auto& [id, row] : GrowthFeatureTbl::SharedGrowthFeatureTbl()->growth_features()) {
        // The size before Put is the feature's place in the stored text. Features beyond the last
        // text start with an empty history.
        const size_t position = features_.size();
        FeatureInfo* added = features_.Put(id, Make<FeatureInfo>(row.get()));
        if (position < texts.size()) added->Read(texts[position]);
    }
}

void FeatureList::Forget() {
    features_.Clear();
    // If it stayed set, the next saving event would store the list even when its own feature keeps
    // no history.
    is_changed_ = false;
}

void FeatureList::SaveFeatures() {
    TextList texts;
    // A feature without events adds its text too, which keeps the later ones in their places for
    // Load.
    for (const auto& [id, info] : features_) texts.push_back(info->Save());
    is_changed_ = false;
    Store(Utils::ToStringFromStringArray(texts, "[", "]", "."));
}

void FeatureList::CheckRecordString(std::string& record) const {
    TextList texts;
    Utils::SplitString(record, texts, "[", "]", ".");
    auto text = texts.begin();
    for (auto entry = features_.begin(); entry != features_.end() && text != texts.end(); ++entry, ++text) {
        // A temporary history does the cut, as Read takes only the newest events and Save writes
        // them back. The live features aren't touched, and texts beyond the last feature stay as
        // they are.
        FeatureInfo history(entry->second->growth_feature());
        history.Read(*text);
        *text = history.Save();
    }
    record = Utils::ToStringFromStringArray(texts, "[", "]", ".");
}

FeatureInfo* FeatureList::feature(int id) const { return features_.Find(id); }

bool FeatureList::Record(int id, const AddParam& add, double amount, bool with_global_params, bool save) {
    const Ref<FeatureInfo> info = feature(id);
    if (!info) return false;
    const GrowthFeature& row = *info->growth_feature();

    GrowthFeatureData event{User().game_login_days_, User().today_login_times_, amount, {}};
    // A parameter without a ParamInfo is skipped, and with an empty `add` the event gets no
    // parameters.
    for (int param_id : row.params())
        if (ParamInfo* param = PlayerLists::GetGrowthParamList()->param(param_id); param && add)
            add(event, param);
    // Comes before the label check, so that conditions which count events already see this one.
    info->Add(event);
    is_changed_ |= row.save_entry_max() > 0;

    if (row.is_online()) ForwardFeature(row, event, with_global_params);
    if (SampleInfo* sample = GrowthSamples().sample(row.update_sample_id())) sample->CheckNextLabelTrigger();
    // An event recorded with `save` false leaves is_changed_ set, so the next saving call stores
    // it too, whatever its feature.
    if (save && is_changed_) SaveFeatures();
    return true;
}

bool FeatureList::Collect(int feature, const std::function<int(ParamInfo*)>& answer, double amount,
                          bool with_global_params, bool save) {
    const AddParam add = [&](GrowthFeatureData& event, ParamInfo* param) {
        event.AddParamData(param->growth_param()->id(), answer(param));
    };
    // An empty `answer` must become an empty AddParam, because calling it from the lambda would
    // throw.
    return Record(feature, answer ? add : nullptr, amount, with_global_params, save);
}

bool FeatureList::CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer,
                                    double amount, bool with_global_params, bool save) {
    const AddParam add = [&](GrowthFeatureData& event, ParamInfo* param) {
        const GrowthParam& row = *param->growth_param();
        if (row.is_type_text())
            event.AddParamData(row.id(), answer(param));
        else
            event.AddParamData(row.id(), Utils::ToInt(answer(param)));
    };
    return Record(feature, answer ? add : nullptr, amount, with_global_params, save);
}

bool FeatureList::Report(int feature, const GrowthValues& values, bool with_global_params, double amount) {
    // Runs before the feature is looked up, so the hook also hears of ids that don't exist.
    if (on_event) {
        GrowthTexts texts;
        for (const auto& [id, value] : values) texts[id] = std::to_string(value);
        on_event(feature, texts);
    }
    const auto answer = [&](ParamInfo* param) {
        const auto found = values.find(param->growth_param()->id());
        return found == values.end() ? -1 : found->second;
    };
    return Collect(feature, answer, amount, with_global_params, true);
}

bool FeatureList::ReportTexts(int feature, const GrowthTexts& values, double amount) {
    if (on_event) on_event(feature, values);
    const auto answer = [&](ParamInfo* param) -> std::string {
        const auto found = values.find(param->growth_param()->id());
        if (found != values.end()) return found->second;
        return param->growth_param()->is_type_text() ? "" : "-1";  // a text would lose the minus of "-1"
    };
    return CollectStringData(feature, answer, amount, true, true);
}
