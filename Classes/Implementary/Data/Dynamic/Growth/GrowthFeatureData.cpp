/*
 * Turns an event into its record text and back, lists it in readable form, and tests its
 * parameters against wanted values. The record holds no parameter ids, so reading takes them from
 * the feature's list, and the fields must stand in the same order in both directions. The
 * parameter table decides for each id whether its field is text or a number.
 */
#include "Implementary/Data/Dynamic/Growth/GrowthFeatureData.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthFeatureTbl.h"
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"
#include "Shared/Tools/RecordFields.h"

namespace {

constexpr RecordForm kForm{.prefix = "(", .suffix = ")", .separator = "|"};

bool IsText(int id) { return FindGrowthParam(id) && FindGrowthParam(id)->is_type_text(); }

}  // namespace

std::string GrowthParamData::GetParamValueStr() const {
    // A row that names its values turns the number into a name; a row without names, or an unknown
    // id, gives the plain number, so 7 becomes "7".
    const GrowthParam* row = FindGrowthParam(id);
    if (row && row->is_type_text()) return text;
    return row && !row->values().empty() ? row->value(value) : std::to_string(value);
}

void GrowthFeatureData::AddParamData(int id, std::string text) {
    // The record's own signs are among these, so a text can't split a field or end the record:
    // "a|b (c)" is kept as "abc".
    constexpr std::string_view kSigns = " |,.;<>()[]{}#*+-";
    std::erase_if(text, [&](char sign) { return kSigns.find(sign) != kSigns.npos; });
    params_.push_back({id, 0, std::move(text)});
}

const GrowthParamData* GrowthFeatureData::GetParamData(int id) const {
    const auto found = std::ranges::find(params_, id, &GrowthParamData::id);
    return found == params_.end() ? nullptr : &*found;
}

bool GrowthFeatureData::Matches(const GrowthValues& wanted) const {
    return std::ranges::all_of(wanted, [this](const auto& pair) {
        const GrowthParamData* param = GetParamData(pair.first);
        return !param || pair.second == -1 || param->value == pair.second;
    });
}

bool GrowthFeatureData::HasValues(const std::vector<int>& ids, const std::vector<int>& values) const {
    // Pairs are compared up to the end of the shorter list, so ids without a value are ignored,
    // and an empty list gives true.
    for (size_t i = 0; i < std::min(ids.size(), values.size()); ++i)
        if (const GrowthParamData* param = GetParamData(ids[i]); !param || param->value != values[i])
            return false;
    return true;
}

void GrowthFeatureData::ReadParamData(const GrowthFeature& feature, const std::string& text) {
    RecordFields fields(text, kForm);
    sum_ = fields.Int(cur_game_days_).Int(day_times_).NextInt();
    params_.clear();
    for (int id : feature.params()) {
        // A record shorter than the feature's list leaves the remaining parameters out, and
        // Matches then accepts them with any wanted value.
        if (!fields.HasMore()) break;
        if (!FindGrowthParam(id)) continue;  // the event was recorded without this parameter
        IsText(id) ? AddParamData(id, fields.NextText()) : AddParamData(id, fields.NextInt());
    }
}

std::string GrowthFeatureData::SaveParamData() const {
    RecordFields fields(kForm);
    // The cast cuts off the fraction: 4.99 is stored as 4.
    fields.AddInt(cur_game_days_).AddInt(day_times_).AddInt(static_cast<int64_t>(sum_));
    // The values go out in the order of params_, which must be that of the feature's list, or they
    // come back under other ids.
    for (const GrowthParamData& param : params_)
        IsText(param.id) ? fields.AddText(param.text) : fields.AddInt(param.value);
    return fields.Finish();
}

std::string GrowthFeatureData::GetParamDataStr(const GrowthFeature& feature) const {
    std::string text;
    const auto line = [&](const std::string& key, const std::string& value) {
        text += key + " : " + value + "\n";
    };
    line("game_days", std::to_string(cur_game_days_));
    line("day_times", std::to_string(day_times_));
    if (feature.is_sum()) line("sum", std::to_string(static_cast<int64_t>(sum_)));
    line("purchase_count", std::to_string(Purchases().GetPurchaseTotalCount()));
    for (const GrowthParamData& param : params_)
        if (const GrowthParam* row = FindGrowthParam(param.id)) line(row->key(), param.GetParamValueStr());
    return text;
}
