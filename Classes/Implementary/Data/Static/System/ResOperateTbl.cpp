/*
 * Loads account corrections, cleans their amounts and drops rows that correct nothing.
 */
#include "Implementary/Data/Static/System/ResOperateTbl.h"

#include <rapidjson/document.h>

#include <algorithm>

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(ResOperateTbl)

namespace {

constexpr int kBoosters[] = {1, 2, 3, 4, 5, 6, 7, 8, 13, 14, 28, 29, 30};

}  // namespace

void ResOperate::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    // Negative amounts become 0 before `IsEmpty()` looks at them, so a row with only a gem count
    // of -5 is removed.
    gem_ = std::max(gem_, 0);
    coin_ = std::max(coin_, 0);
    // The pair 5, 2 is kept; 9, 1 is dropped, as 9 is not in `kBoosters`.
    for (const IntList& pair : prop_cell_)
        if (pair.size() >= 2 && std::ranges::count(kBoosters, pair[0])) props_.emplace_back(pair[0], pair[1]);
}

bool ResOperateTbl::Load(const std::string& path) {
    Clear();
    return RowTable::Load(path);
}

void ResOperateTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    ForEachRow(rows, false, [this](int id, const rapidjson::Value& json) {
        if (!json.HasMember("ID")) return;
        // A fresh object each time, because `Read()` appends to `props_` and would otherwise keep
        // the earlier row's boosters.
        ResOperate* item = this->rows().Put(id, Make<ResOperate>());
        item->Read(json, "ResOperateTbl");
        if (item->IsEmpty()) this->rows().Remove(id);
    });
}
