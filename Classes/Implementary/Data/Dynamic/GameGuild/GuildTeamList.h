// The guilds that the player may join, those that they have searched for, and their own. Pointers are valid
// only until the guild service's next answer, so views keep copies.
#pragma once

#include <optional>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamInfo.h"

class StaticRes;

class GuildTeamList : public StoredList {
public:
    using Teams = std::vector<GuildTeamInfo>;

    GuildTeamList();
    using StoredList::is_loaded;                // true: all lists of guild data are loaded
    void SaveGuildTeamInfos(ERecordId record);  // kGuildJoinTeams or kGuildOwnTeam

    // --- From the service. Adding a guild that is already listed changes nothing.
    void AddAvailableJoinTeam(const GuildTeamInfo& team) { Add(available_, team); }
    void AddSearchedTeam(const GuildTeamInfo& team) { Add(searched_, team); }
    void ClearAvailableJoinTeam() { available_.clear(); }
    void ClearSearchedTeam() { searched_.clear(); }

    // --- The player's own guild; taken from the service if it isn't stored
    GuildTeamInfo& GetMyTeamInfo();
    void AddMyTeamInfo(const GuildTeamInfo& team);
    void ClearMyTeamInfo() { own_.reset(); }

    // --- To show
    Teams GetSortAvailableJoinTeams() const { return Sorted(available_); }
    Teams GetSortSearchedTeams() const { return Sorted(searched_); }
    GuildTeamInfo* GetTeamInfoWithId(const std::string& team_id);
    const StaticRes* GetTeamBadgeWithId(const std::string& team_id);  // null: the guild is unknown

    // --- Badges: "badge1" and on; 0: no badge
    static constexpr int kBadges = 16;
    static std::string BadgeName(int number) { return "badge" + std::to_string(number); }
    static int BadgeNumber(const std::string& badge);
    static int BadgePicture(const std::string& badge);

private:
    void Load() override;
    void Forget() override;
    static void Add(Teams& teams, const GuildTeamInfo& team);
    static Teams Sorted(Teams teams);

    Teams available_, searched_;
    std::optional<GuildTeamInfo> own_;
};
