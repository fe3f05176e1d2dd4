/*
 * Reads constants and works out their other forms at once, so that later lookups only return
 * stored values. A number becomes a text, a float and an int; a list text is split both as a flat
 * list and as a list of lists. The vector getters append to the caller's list and leave it as it
 * is for an unknown id.
 */
#include "Implementary/Data/Static/Core/ConstantTbl.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <climits>

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsRecord.h"

SHARED_TABLE(ConstantTbl)

void Constant::Read(const rapidjson::Value& json, const char* table) {
    const auto type = json.FindMember("Type"), value = json.FindMember("Value");
    if (type == json.MemberEnd() || value == json.MemberEnd()) return;

    // Filled apart from *this, so a wrong cell leaves the earlier constant whole, and a new type
    // keeps no lists or numbers of the old one.
    Constant fresh;
    float number = 0;
    if (!ReadCell(type->value, fresh.type_)) return LogWrongCell(table, json, "Type");
    if (!(fresh.type_ == Number ? ReadCell(value->value, number) : ReadCell(value->value, fresh.value_)))
        return LogWrongCell(table, json, "Value");
    if (fresh.type_ == Number) {
        fresh.value_ = Utils::ToText(number);
        // Read back from the text, so that number() agrees with value().
        fresh.number_ = Utils::ToFloat(fresh.value_);
        // The text of a large or tiny number has an exponent, which ToInt would ignore.
        const bool has_exponent = fresh.value_.find('e') != std::string::npos;
        // Taken from the number itself, not its text: 3e9 is limited to INT_MAX, since a plain
        // cast would be undefined, and 1e-7 becomes 0.
        fresh.whole_ = has_exponent ? static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX))
                                    : Utils::ToInt(fresh.value_);
    } else if (fresh.type_ == List) {
        Utils::SplitStringToInt(fresh.value_, fresh.list_);
        Utils::SplitStringTo2dInt(fresh.value_, fresh.lists_);
    }
    *this = std::move(fresh);
}

void ConstantTbl::constant_value_vector(EConstantID id, IntList& out) const {
    if (const Constant* constant = Find(id))
        out.insert(out.end(), constant->list().begin(), constant->list().end());
}

void ConstantTbl::constant_value_vector(EConstantID id, IntLists& out) const {
    if (const Constant* constant = Find(id))
        out.insert(out.end(), constant->lists().begin(), constant->lists().end());
}
