/*
 * Sets up RankPlayerList for the rank chef contest with its activity type, its own records and
 * rival groups that end just before kCookingSkill.
 */
#include "Implementary/Data/Dynamic/System/Rank/ChefRankPlayerList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"

REGISTER_BUILT(ChefRankPlayerList)

ChefRankPlayerList::ChefRankPlayerList()
    : RankPlayerList({.kinds = ActivityType::kRankChef,
                      .players_record = RecordId::kChefRankPlayers,
                      .state_record = RecordId::kChefRankState,
                      .last_group = RivalGroup::kCookingSkill - 1}) {}
