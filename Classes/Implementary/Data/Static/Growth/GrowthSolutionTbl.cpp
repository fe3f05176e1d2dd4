/*
 * Loads the solutions and applies overrides to them. An override replaces the contents of a whole
 * row, where the first load leaves the work to GrowthTable.
 */
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"

SHARED_TABLE(GrowthSolutionTbl)

void GrowthSolution::OnlineFields(RecordFields& fields) {
    conditions_.Field(fields);
    fields.Int(modify_data_).Int(interval_type_).Int(interval_data_);
}

bool GrowthSolutionTbl::Load(const std::string& path) {
    Clear();
    return GrowthTable::Load(path);
}

void GrowthSolutionTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    if (!is_modify) return GrowthTable::LoadTblFunc(rows, false);
    ForEachRow(rows, false, [this](int id, const rapidjson::Value& json) {
        GrowthSolution* row = Find(id);
        // Overrides can't add solutions: an id that the table lacks is ignored.
        if (!row) return;
        *row = GrowthSolution();
        // The row has just been reset in place, so pointers to it stay valid and no cell keeps a
        // value from before the override.
        row->Read(json, "GrowthSolutionTbl");
    });
}

bool GrowthSolutionTbl::KeepsDocument() const { return User().is_growth_sample_; }

std::string GrowthSolutionTbl::GetEditorGrowthSolutionPath() {
    return Platform().GetSDCardPath("growth_solution_tbl.json");
}
