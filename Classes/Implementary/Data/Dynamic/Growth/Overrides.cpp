/*
 * Lays changed rules over table rows, from an online JSON list or from the record of the last one.
 * Apply chooses the source: a readable online list changes the rows and is then stored, otherwise
 * the record is read. Online elements find their entry by id, stored items by position, so the
 * order of the entries must stay the same between starts.
 */
#include "Implementary/Data/Dynamic/Growth/Overrides.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticData.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// A stored item ends with "-", but negative numbers hold "-", too. So while an item is read or written, it
// ends with "|".
constexpr RecordForm kItem{.prefix = "+", .suffix = "|", .separator = "*"};

}  // namespace

std::optional<std::string> Overrides::OnlineTable(EOnlineParamId id) {
    return User().CanGrowthConfigUsed() ? TableWorld::Get().OnlineTable(id) : std::nullopt;
}

void Overrides::Apply(const std::optional<std::string>& online) const {
    // Leaves the record alone as well, so an empty list of entries can't replace a stored
    // override.
    if (User().is_growth_sample_ || entries_.empty()) return;
    online&& ReadOnline(*online) ? Store() : ReadStored();
}

void Overrides::ClearStored(ERecordId record) { Records().SetStringRecord(record, ""); }

bool Overrides::ReadOnline(const std::string& text) const {
    rapidjson::Document elements;
    if (!ParseJsonText(elements, text) || !elements.IsArray()) return false;
    const auto is_whole = [this](const rapidjson::Value& element) {
        return element.IsObject() && element.HasMember(form_.id_key) && element[form_.id_key].IsInt() &&
               std::ranges::all_of(form_.keys, [&](const char* key) { return element.HasMember(key); });
    };
    // All elements are checked before the first one is applied, so a bad element leaves the rows
    // unchanged for ReadStored.
    if (!std::all_of(elements.Begin(), elements.End(), is_whole)) return false;

    for (const rapidjson::Value& element : elements.GetArray()) {
        if (form_.picks_players && !StaticData::CheckOnlineParamCondition(element)) continue;
        for (const auto& [id, entry] : entries_)
            if (id == element[form_.id_key].GetInt()) entry->Override(element);
    }
    // True even if no element fitted an entry; Store then writes only blanks, which ends an
    // earlier override.
    return true;
}

void Overrides::ReadStored() const {
    TextList items;
    Utils::SplitString(Records().GetStringRecord(form_.record), items, "<", ">", "|");
    const auto size = [](const std::string& item) { return std::ranges::count(item, '*'); };
    for (size_t i = 0; i < std::min(items.size(), entries_.size()); ++i) {
        std::string& item = items[i];
        // A blank must be skipped, as reading it would override the row with empty cells. Another
        // number of "*" means other columns than now. The test for "+" also ensures that back()
        // has a character to change.
        if (item == form_.blank || size(item) != size(form_.blank) || !item.starts_with('+')) continue;
        item.back() = '|';
        RecordFields fields(item, kItem);
        entries_[i].second->OnlineFields(fields);
    }
}

void Overrides::Store() const {
    TextList items;
    for (const auto& [id, entry] : entries_) {
        // The blank keeps the place of an entry without an override, so that later items stay in
        // position.
        items.push_back(form_.blank);
        if (!entry->is_overridden()) continue;
        RecordFields fields(kItem);
        entry->OnlineFields(fields);
        items.back() = fields.Finish();
        // The list separates its items by "|", so an item can't keep that ending: "+1*-2|" is
        // stored as "+1*-2-".
        items.back().back() = '-';
    }
    Records().SetStringRecord(form_.record, Utils::ToStringFromStringArray(items, "<", ">", "|"));
}
