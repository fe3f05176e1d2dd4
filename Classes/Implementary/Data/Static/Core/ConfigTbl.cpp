/*
 * Hands the file name in each row it visits to the data builder, under the row's id.
 */
#include "Implementary/Data/Static/Core/ConfigTbl.h"

#include <rapidjson/document.h>

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Static/Core/Cells.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(ConfigTbl)

void ConfigTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    DataBuilder* builder = BuildersDirector::SharedBuildersDirector()->GetDataBuilder();
    ForEachRow(rows, false, [=](int id, const rapidjson::Value& row) {
        std::string file;
        // A row without "File", or with a cell that isn't a text, still reaches the builder, with
        // an empty name.
        if (auto cell = row.FindMember("File"); cell != row.MemberEnd()) ReadCell(cell->value, file);
        builder->SetConfigFile(id, file);
    });
}
