/*
 * Loads the stages afresh, picking the file by channel: on China channels the path gets the suffix
 * "_china".
 */
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Core/TableWorld.h"

SHARED_TABLE(StaticMiniEscapeTbl)

bool StaticMiniEscapeTbl::Load(const std::string& path) {
    Clear();
    return RowTable::Load(TableWorld::Get().IsChinaChannel() ? WithSuffix(path, "_china") : path);
}
