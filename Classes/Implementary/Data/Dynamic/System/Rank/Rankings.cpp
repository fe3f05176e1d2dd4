/*
 * Hands out pointers to the rankings through their common base, Ranking, so that a caller can loop
 * over different kinds of contest alike. Both arrays are built anew on each call.
 */
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"

#include "Implementary/Data/Dynamic/System/Rank/ChefRaceRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/ChefRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/DrinkMasterRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

// Keep the size in step with the list: too many entries don't compile, but missing ones silently
// become null pointers.
std::array<Ranking*, 6> AllRankings() {
    return {
        PlayerLists::GetChefRankPlayerList(), PlayerLists::GetDrinkMasterRankPlayerList(), &CookingRivals(),
        PlayerLists::GetSinglePlayerList(),   PlayerLists::GetChefRaceRankPlayerList(),    &TennisRivals()};
}

std::array<Ranking*, 4> RankingsToReadAgain() {
    return {PlayerLists::GetChefRankPlayerList(), PlayerLists::GetDrinkMasterRankPlayerList(),
            PlayerLists::GetChefRaceRankPlayerList(), &TennisRivals()};
}
