#include "Implementary/Data/Dynamic/Growth/StrategyList.h"

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/base/Log.h"

REGISTER_BUILT(StrategyList)

void StrategyList::LevelPass() { NOT_BUILT("strategies"); }

bool StrategyList::CanHandleStrategyTag(int strategy, bool log, bool report) const {
    NOT_BUILT("strategies");
    return false;
}

bool StrategyList::CheckStrategyTagActive(int strategy, bool log) const {
    NOT_BUILT("strategies");
    return false;
}

StrategyTag* StrategyList::CheckStrategyTag(int strategy, bool report) {
    NOT_BUILT("strategies");
    return nullptr;
}

StrategyTag* StrategyList::HandleStrategyTag(int strategy,
                                             const std::function<void(int state, int value)>& done) {
    NOT_BUILT("strategies");
    return nullptr;
}

void StrategyList::FinishStrategyTag(int strategy) { NOT_BUILT("strategies"); }

void StrategyList::SaveStrategies() { NOT_BUILT("strategies"); }

void StrategyList::ResertADInterStrategy() { NOT_BUILT("strategies"); }

void StrategyList::GameLogin() { NOT_BUILT("strategies"); }

void StrategyList::CheckAllStrategyTags() { NOT_BUILT("strategies"); }

void StrategyTag::ResetActive() { NOT_BUILT("strategies"); }

std::string StrategyTag::GetActiveTimeStr() const { return Texts().time_str(active_left_secs_, false); }

float StrategyTag::GetActiveTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(active_left_secs_);
}

bool StrategyList::CheckStrategyTagInCD(int strategy, bool log) const {
    NOT_BUILT("strategies");
    return false;
}

void StrategyList::ClearStrategies() { NOT_BUILT("strategies"); }

void StrategyList::ClearOnlineInfo() { NOT_BUILT("overrides of the growth lists"); }
