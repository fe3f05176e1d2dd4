/*
 * Turns JSON rows into typed ones. ForEachRow walks an array and hands on its objects with their
 * ids, on request only those that CheckOnlineParamCondition accepts. RowTable's callback finds or
 * makes the row, whose inherited Read calls ReadRow to pass each member to the column of that key.
 * A cell that can't be read is logged and leaves its field as it was, so the rest of the row still
 * counts.
 */
#include "Implementary/Data/Static/Core/RowTable.h"

#include <rapidjson/document.h>

#include "Implementary/Data/Static/Core/Row.h"
#include "engine/base/Log.h"

namespace {

// An id that is absent or no int gives 0.
int RowId(const rapidjson::Value& row, const char* key = "ID") {
    auto cell = row.FindMember(key);
    return cell != row.MemberEnd() && cell->value.IsInt() ? cell->value.GetInt() : 0;
}

// The keys by which rows of overrides pick their players, see CheckOnlineParamCondition.
bool IsConditionKey(std::string_view key) {
    return key == "UIDs" || key == "StartVersion" || key == "SpecifyVersion" || key == "StorePlatfromsType" ||
           key == "AreasGroupType" || key == "AreasCodeIds";
}

}  // namespace

void LogWrongCell(const char* table, const rapidjson::Value& row, std::string_view key) {
    LogFault("%s: row %d: \"%.*s\" is of the wrong kind, and is passed over", table, RowId(row),
             static_cast<int>(key.size()), key.data());
}

void ReadRow(void* row, const std::vector<Column>& columns, const rapidjson::Value& json, const char* table) {
    // Files name their keys in one order, mostly that of the columns: searching on from the last hit finds
    // nearly every key at once.
    size_t next = 0;
    for (const auto& member : json.GetObject()) {
        const std::string_view key(member.name.GetString(), member.name.GetStringLength());
        size_t tried = 0;
        // `tried` limits the search to one round, while `next` wraps. With columns ID, TypeID,
        // RoleID, a row without TypeID finds RoleID at the second try. An unknown key goes full
        // circle and leaves the start for the following key unchanged.
        for (; tried < columns.size(); ++tried, ++next) {
            if (next >= columns.size()) next = 0;
            if (columns[next].key != key) continue;
            if (!columns[next].read(row, member.value)) LogWrongCell(table, json, key);
            ++next;
            break;
        }
        if (tried == columns.size() && DeveloperMode() && !IsConditionKey(key))
            LogFault("%s: row %d: no column reads \"%.*s\"", table, RowId(json), static_cast<int>(key.size()),
                     key.data());
    }
}

void ForEachRow(const rapidjson::Value& rows, bool with_conditions,
                const std::function<void(int id, const rapidjson::Value& row)>& read, const char* key) {
    if (!rows.IsArray()) return;
    for (const auto& row : rows.GetArray()) {
        if (!row.IsObject()) continue;
        if (with_conditions && !StaticData::CheckOnlineParamCondition(row)) continue;
        read(RowId(row, key), row);
    }
}
