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

bool IsMiniPlay();  // the mini cooking game, or a mini-game chapter's level: no boosters, revive or energy

// After a party's last level the numbering goes on. `is_counted`: this level's win is counted already.
std::string LevelName(const LevelInfo& level, bool is_counted = false);

// For a play that is lost or left: takes its energy, if it costs any, and forgets that a level is unfinished.
void SpendPlayEnergy();
bool HasSpentEnergy();  // whether the last SpendPlayEnergy took any
void GiveUpStreaks();   // takes what events lose when a level is left
void ReportWin();
// Counts the loss for the level's history, and reports it.
void RecordFailure(bool report_result = true);
// Opens the result view for the kind of level being played.
void ShowResult(bool won);
// Ends the level. The screen stays locked until it has gone.
void LeaveFor(EScreenAppointStateType arrival, int value = 0, int value2 = -1,
              EGameScreenID screen = EGameScreenID_GameMap);
void Replay();  // the same level from its start

// Plays the ripple on a button that leads on, and then runs `then`.
void AfterClick(Node* button, Callback then);
using ::WhileAlive;

// --- For the growth engine
GrowthValues PlayValues(GrowthValues more = {});  // with chapter, level and grade

}  // namespace LevelFlow
