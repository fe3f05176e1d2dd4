/*
 * Sets up RankPlayerList for the chef race with the contest's activity type, its two records and a
 * single rival group, kChefRace, given as both first and last.
 */
#include "Implementary/Data/Dynamic/System/Rank/ChefRaceRankPlayerList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"

REGISTER_BUILT(ChefRaceRankPlayerList)

ChefRaceRankPlayerList::ChefRaceRankPlayerList()
    : RankPlayerList({.kinds = ActivityType::kChefRace,
                      .players_record = RecordId::kChefRacePlayers,
                      .state_record = RecordId::kChefRaceState,
                      .first_group = RivalGroup::kChefRace,
                      .last_group = RivalGroup::kChefRace,
                      .shown = 49,
                      .head_weights = 1}) {}
