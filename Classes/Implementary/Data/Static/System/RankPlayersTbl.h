// The simulated opponents of all rankings: how often and how well each plays. Times are seconds.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

// Which ranking an opponent belongs to. Numbers below 100 are rank levels.
namespace RivalGroup {

enum : int { kCookingSkill = 100, kSingleParty = 200, kChefRace = 300, kTennis = 400 };

}  // namespace RivalGroup

class RankPlayer final : public Row<RankPlayer> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(int, group_type, "GroupType");
    COLUMN(int, ability_score_percent, "AbilityScorePercent");  // of the ranking's score for a level
    COLUMN(int, level_success_rate, "LevelSuccessRate");        // percent
    COLUMN(int, level_interval_time, "LevelIntervalTime");
    COLUMN(int, active_time, "ActiveTime");  // until the opponent first comes online
    COLUMN(int, online_time, "OnlineTime");
    COLUMN(int, offline_time, "OfflineTime");
    COLUMN(int, drink_score_percent, "DrinkScorePercent");
};

class RankPlayersTbl final : public RowTable<RankPlayer> {
public:
    RankPlayersTbl() : RowTable({.tag = "RankPlayersTbl"}) {}
    static RankPlayersTbl* SharedRankPlayersTbl();

    const RankPlayer* rank_player(int id) const { return Find(id); }
    const Rows& rank_players_tbl() const { return rows(); }
    int rank_players_tbl_size() const { return size(); }
};
