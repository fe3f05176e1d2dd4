#include "Implementary/Data/Static/System/ConfigBundleTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(ConfigBundleTbl)

bool ConfigBundleTbl::Load(const std::string& path) {
    Clear();
    const bool loaded = RowTable::Load(path);
    ReplaceOnlineParam();
    return loaded;
}
