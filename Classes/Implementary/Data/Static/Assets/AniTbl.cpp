#include "Implementary/Data/Static/Assets/AniTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "engine/animation/Armature.h"

SHARED_TABLE(AniTbl)

// Clears the table first: the first launch loads it a second time.
bool AniTbl::Load(const std::string& path) {
    Clear();
    return RowTable::Load(path);
}

// A row of the channel's file replaces the whole row: the skeleton of one animation with the movement of
// another would show nothing.
void AniTbl::LoadTblFunc(const rapidjson::Value& rows, bool is_modify) {
    if (is_modify)
        ForEachRow(rows, false, [&](int id, const rapidjson::Value&) {
            if (Ani* ani = Find(id)) *ani = Ani();
        });
    RowTable::LoadTblFunc(rows, is_modify);
}

void AniTbl::RemoveAllAniFiles() const {
    for (const auto& [id, ani] : rows()) Armature::Unregister(ani->ani_file_path());
}
