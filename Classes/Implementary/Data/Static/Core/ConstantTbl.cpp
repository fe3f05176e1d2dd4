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

    const auto read = [&](const char* key, const rapidjson::Value& cell, auto& into) {
        if (!ReadCell(cell, into)) LogWrongCell(table, json, key);
    };
    read("Type", type->value, type_);
    whole_ = 0;
    number_ = 0;
    list_.clear();
    lists_.clear();
    if (type_ == Number) {
        float number = 0;
        read("Value", value->value, number);
        value_ = Utils::ToText(number);
        number_ = Utils::ToFloat(value_);
        // The text of a large or tiny number has an exponent, behind which a whole number can't be read.
        const bool has_exponent = value_.find('e') != std::string::npos;
        whole_ = has_exponent ? static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX))
                              : Utils::ToInt(value_);
    } else if (type_ == List || type_ == Text) {
        read("Value", value->value, value_);
        if (type_ != List) return;
        Utils::SplitStringToInt(value_, list_);
        Utils::SplitStringTo2dInt(value_, lists_);
    }
}

void ConstantTbl::constant_value_vector(EConstantID id, IntList& out) const {
    if (const Constant* constant = Find(id))
        out.insert(out.end(), constant->list().begin(), constant->list().end());
}

void ConstantTbl::constant_value_vector(EConstantID id, IntLists& out) const {
    if (const Constant* constant = Find(id))
        out.insert(out.end(), constant->lists().begin(), constant->lists().end());
}
