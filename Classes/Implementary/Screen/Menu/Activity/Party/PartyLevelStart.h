// From the menu of a party into its level. What a start costs, and whether a menu with boosters comes before
// the level, depends on the party's kind alone.
#pragma once

#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"

class ActivityInfo;
class Node;

struct PartyStart {
    ActivityInfo* party = nullptr;
    LevelInfo* level = nullptr;
    Node* button = nullptr;    // that was pressed; without one the level starts without its ripple
    EnergyDetour detour = {};  // for the small parties whose levels cost energy
    Callback refilled = {};    // for the others: the player has new party energy
    Callback going = {};       // the way is free; runs right before the level, or the menu before it
    Callback came_back = {};   // that menu was closed
};

// After the last level of a big party come endless ones. None: there is nothing to start.
LevelInfo* PartyLevelToPlay(const ActivityInfo& party);

// "Level 7" on the button that starts it, or the sign of the endless ones.
void ShowPartyLevel(Node* start, const ActivityInfo& party, int number);

// The party counts as being played until ActivityManager::ClearCurPlayParty.
void SelectPartyLevel(const ActivityInfo& party, const LevelInfo& level);

// Without energy the player is offered some, and nothing starts.
void StartPartyLevel(const PartyStart& start);
