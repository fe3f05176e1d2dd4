/*
 * Sets up RankPlayerList for the drink master contest with its activity type, its own two records
 * and rival groups that end just before kCookingSkill.
 */
#include "Implementary/Data/Dynamic/System/Rank/DrinkMasterRankPlayerList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"

REGISTER_BUILT(DrinkMasterRankPlayerList)

DrinkMasterRankPlayerList::DrinkMasterRankPlayerList()
    : RankPlayerList({.kinds = ActivityType::kDrinkMaster,
                      .players_record = RecordId::kDrinkMasterPlayers,
                      .state_record = RecordId::kDrinkMasterState,
                      .last_group = RivalGroup::kCookingSkill - 1}) {}
