/*
 * Loads the level coefficients, applies the online override and finds the row for a player's
 * segment.
 */
#include "Implementary/Data/Static/Growth/LevelKTbl.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LevelKTbl)

bool LevelKTbl::Load(const std::string& path) {
    // The file goes first, because the override replaces what it loaded; the result reports the
    // file alone.
    const bool is_read = RowTable::Load(path);
    ReplaceOnlineParam();
    return is_read;
}

bool LevelKTbl::ReplaceOnlineParam() {
    return !User().is_debug_ && !User().is_level_edit_ && RowTable::ReplaceOnlineParam();
}

const LevelK* LevelKTbl::FindLevelK(const Segment& player) const {
    for (const auto& [id, row] : rows())
        if (row->Fits(player)) return row.get();
    return nullptr;
}
