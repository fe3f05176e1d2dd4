/*
 * Answers questions about one row of the task table, mostly by handing the row to DayWorkRules.
 * Its own part is GetWorkLevel, which picks the level where the task can be worked on.
 */
#include "Implementary/Data/Dynamic/System/Daily/DayWorkInfo.h"

#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkRules.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"

bool DayWorkInfo::CheckLimit(EDayWorkLogicType kind, int key) const {
    return DayWorkRules::IsExactly(*row_, kind, key);
}

// `page` is handled before the kind is looked at, so ChoosePage runs even when the result is null.
LevelInfo* DayWorkInfo::GetWorkLevel(int& page) const {
    using namespace DayWorkKind;
    MapList& maps = *PlayerLists::GetMapList();
    const EDayWorkLogicType kind = row_->logic_type();
    const int key = row_->progress_id();
    DayWorkRules::ChoosePage(*row_, page);
    switch (kind) {
        case kDish:
            return maps.GetLastDishLevel();
        case kLove:
            return maps.GetLastLoveLevel();
        case kKey:
            return DayWorkRules::KeyLevel();
        case kLevelPassed:
            // Without a last played level for the key, the search goes on with the replay levels.
            if (LevelInfo* level = maps.GetLastPlayLevel(key)) return level;
            [[fallthrough]];
        case kReplayPassed:
            return maps.GetLastReplayLevel(key);
        case kMainFood:
            return DayWorkRules::LevelOfDish(key);
        case kNoBurn:
            return DayWorkRules::LevelWhereFoodBurns();
        case kHardLevelPassed:
            return maps.GetLastHardLevel(key);
        default:
            // Kinds between kDish and kCandy without a case of their own lead to the current
            // progress level; those outside get null. A new kind's place in the order therefore
            // matters.
            return kind >= kDish && kind <= kCandy ? PlayerLists::GetLevelList()->GetCurProgressLevel()
                                                   : nullptr;
    }
}

std::string DayWorkInfo::GetDescribe() const { return DayWorkRules::Describe(*row_); }
