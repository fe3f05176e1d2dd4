/*
 * Loads the icons under a running place instead of their ID, overriding the table's usual way of
 * taking in rows.
 */
#include "Implementary/Data/Static/Core/StaticIconTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticIconTbl)

void StaticIconTbl::LoadTblFunc(const rapidjson::Value& icons, bool) {
    // Two rows with the same ID both stay, since the ID plays no part in the key.
    int place = 0;
    ForEachRow(icons, false, [&](int, const rapidjson::Value& icon) {
        rows().Put(place++, Make<StaticIcon>())->Read(icon, "StaticIconTbl");
    });
}
