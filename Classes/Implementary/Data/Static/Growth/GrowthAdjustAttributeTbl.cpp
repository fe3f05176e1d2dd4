/*
 * Finds the ad tracker row whose code occurs in a given tracker name; when several codes fit, the
 * first in the table's order wins.
 */
#include "Implementary/Data/Static/Growth/GrowthAdjustAttributeTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthAdjustAttributeTbl)

void GrowthAdjustAttribute::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    std::erase(code_, '#');
}

const GrowthAdjustAttribute* GrowthAdjustAttributeTbl::FindGrowthAdjustAttribute(
    const std::string& text) const {
    for (const auto& [id, row] : rows())
        if (text.find(row->code()) != text.npos) return row.get();
    return nullptr;
}

int GrowthAdjustAttributeTbl::GetGrowthAdjustAttributeId(const std::string& text) const {
    // Without this check, an empty text would still match a row with an empty code.
    const GrowthAdjustAttribute* row = text.empty() ? nullptr : FindGrowthAdjustAttribute(text);
    return row ? row->id() : 0;
}
