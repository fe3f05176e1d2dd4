// Leads from the menu of a party into its level. What a start costs, and whether a menu with boosters comes
// before the level, depends on the party's kind alone.
#pragma once

#include "Implementary/Screen/Menu/Map/Shared/LevelStart.h"

class ActivityInfo;
class Node;

struct PartyStart {
    ActivityInfo* party = nullptr;
    LevelInfo* level = nullptr;
    Node* button = nullptr;    // the pressed one; null: the level starts without a button's ripple
    EnergyDetour detour = {};  // for the small parties whose levels cost energy
    Callback refilled = {};    // for parties with energy of their own: runs when the player has some again
    Callback going = {};       // runs right before the level starts or the menu with boosters opens
    Callback came_back = {};   // runs when the menu with boosters was closed
};

// The level to play next; after the last level of a big party, an endless one. Null if there's none.
LevelInfo* PartyLevelToPlay(const ActivityInfo& party);

// Shows "Level 7" on the start button, or the sign of the endless levels.
void ShowPartyLevel(Node* start, const ActivityInfo& party, int number);

// The party counts as being played until ActivityManager::ClearCurPlayParty.
void SelectPartyLevel(const ActivityInfo& party, const LevelInfo& level);

// Without energy the player is offered some, and nothing starts.
void StartPartyLevel(const PartyStart& start);
