/*
 * Parses the robots' bracketed score cells and hands out their numbers by position.
 */
#include "Implementary/Data/Static/System/StaticRobotTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsRecord.h"

SHARED_TABLE(StaticRobotTbl)

bool ReadCell(const rapidjson::Value& cell, ScoreRange& value) {
    std::string text;
    // Cleared before the cell is read, so that a failed read leaves no old bounds behind.
    value.bounds.clear();
    if (!ReadCell(cell, text)) return false;
    Utils::SplitStringToInt(text, value.bounds, "[", "]");
    return true;
}

int StaticRobot::totalScore(int index) const { return EntryOr0(total_score_.bounds, index); }
