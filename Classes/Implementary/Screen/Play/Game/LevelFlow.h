// The steps that several views around a level have in common.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Screen/ScreenIds.h"

class LevelInfo;
class Node;
class Object;

namespace LevelFlow {

bool IsMiniPlay();  // of either kind: no boosters, no revive, no energy

// Beyond the last level of a party the levels are counted on. `is_counted`: this one is won already.
std::string LevelName(const LevelInfo& level, bool is_counted = false);

// The play is lost or left: takes its energy, if it costs any, and forgets that a level is unfinished.
void SpendPlayEnergy();
bool HasSpentEnergy();  // when that was done last
void GiveUpStreaks();   // what events lose by a level that is left
void ReportWin();
// Counts the loss for the level's history, and reports it.
void RecordFailure(bool report_result = true);
// Opens the result view of this kind of level.
void ShowResult(bool won);
// Ends the level. The screen stays locked until it has gone.
void LeaveFor(EScreenAppointStateType arrival, int value = 0, int value2 = -1,
              EGameScreenID screen = EGameScreenID_GameMap);
void Replay();  // the same level from its start

// The ripple on a button that leads on; `then` follows it.
void AfterClick(Node* button, Callback then);
using ::WhileAlive;

// --- For the growth engine
GrowthValues PlayValues(GrowthValues more = {});  // with chapter, level and grade

}  // namespace LevelFlow
