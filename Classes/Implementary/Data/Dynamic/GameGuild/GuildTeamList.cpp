/*
 * Keeps the guilds open to join and the player's own guild, which have separate stored records,
 * and search results, which live only in memory. Views take sorted copies of the lists, while a
 * lookup by id tries the own guild first and returns a pointer into the live data. Changes stay in
 * memory until SaveGuildTeamInfos is called for the record concerned.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Platform/GameGuildInterface.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(GuildTeamList)

GuildTeamList::GuildTeamList() : StoredList(RecordId::kGuildJoinTeams) {}

void GuildTeamList::Load() {
    RecordFields::ReadRows(Stored(), [this](RecordFields& fields) {
        // A row with fewer than 13 fields is skipped, so a cut-off row can't become a half-filled
        // guild.
        if (fields.Left() >= GuildTeamInfo::kFields) available_.emplace_back().Fields(fields);
    });
    if (RecordFields fields(Stored(RecordId::kGuildOwnTeam)); fields.HasMore()) own_.emplace().Fields(fields);
}

void GuildTeamList::Forget() {
    available_.clear();
    searched_.clear();
    own_.reset();
}

void GuildTeamList::SaveGuildTeamInfos(ERecordId record) {
    const auto write = [](RecordFields& fields, GuildTeamInfo& team) { team.Fields(fields); };
    if (record == RecordId::kGuildJoinTeams) Store(RecordFields::WriteRows(available_, write));
    if (record == RecordId::kGuildOwnTeam)
        Store(record, RecordFields::Write([&](RecordFields& fields) {
                  if (own_) own_->Fields(fields);
              }));
}

void GuildTeamList::Add(Teams& teams, const GuildTeamInfo& team) {
    // The first copy wins, so the list must be cleared before newer details of a listed guild can
    // get in.
    if (!std::ranges::count(teams, team.team_id, &GuildTeamInfo::team_id)) teams.push_back(team);
}

GuildTeamList::Teams GuildTeamList::Sorted(Teams teams) {
    std::ranges::stable_sort(teams, {}, &GuildTeamInfo::sort_key);
    return teams;
}

GuildTeamInfo& GuildTeamList::GetMyTeamInfo() {
    if (!own_) own_ = GuildService().GetMyGuild();
    return *own_;
}

void GuildTeamList::AddMyTeamInfo(const GuildTeamInfo& team) {
    GuildTeamInfo fresh = team;
    // The service doesn't supply these four values; without the copy, each update would overwrite
    // them.
    if (own_) {
        fresh.help_count = own_->help_count;
        fresh.spare_a = own_->spare_a;
        fresh.spare_b = own_->spare_b;
        fresh.sort_key = own_->sort_key;
    }
    own_ = std::move(fresh);
}

GuildTeamInfo* GuildTeamList::GetTeamInfoWithId(const std::string& team_id) {
    // An own guild without an id never matches, not even a search for an empty id.
    if (own_ && !own_->team_id.empty() && own_->team_id == team_id) return &*own_;
    for (Teams* teams : {&available_, &searched_})
        if (const auto team = std::ranges::find(*teams, team_id, &GuildTeamInfo::team_id);
            team != teams->end())
            return &*team;
    return nullptr;
}

const StaticRes* GuildTeamList::GetTeamBadgeWithId(const std::string& team_id) {
    const GuildTeamInfo* team = GetTeamInfoWithId(team_id);
    return team ? FindRes(BadgePicture(team->badge)) : nullptr;
}

int GuildTeamList::BadgeNumber(const std::string& badge) {
    // Whole names are compared, so "badge17" and "badge01" both give 0.
    for (int number = 1; number <= kBadges; ++number)
        if (badge == BadgeName(number)) return number;
    return 0;
}

int GuildTeamList::BadgePicture(const std::string& badge) {
    constexpr int kFirst = 131000;
    // "badge3" gives 131003; an unknown badge gives 131000.
    return kFirst + BadgeNumber(badge);
}
