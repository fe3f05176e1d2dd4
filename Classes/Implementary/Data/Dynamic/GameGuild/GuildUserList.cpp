/*
 * Keeps the player's own record, the guild's members and the users to invite; the first two have
 * separate stored records, the third is never saved. Answers from the service are merged into
 * known records, so that values only the game knows survive an update. Members are refreshed by
 * marking and sweeping: SetAllMyTeamUserLive(false), then AddMyTeamUser for those named, then
 * RemoveNoLiveTeamUser. Changes stay in memory until the matching save method is called.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Platform/GameGuildInterface.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(GuildUserList)

GuildUserList::GuildUserList() : StoredList(RecordId::kGuildOwnUser) {}

void GuildUserList::InitializeUserInfo() {
    StoredList::Initialize();
    // Load fills the members too, so they are dropped again here.
    members_.clear();
}

void GuildUserList::Load() {
    if (RecordFields fields(Stored()); fields.HasMore()) own_.emplace().OwnFields(fields);
    RecordFields::ReadRows(Stored(RecordId::kGuildMyTeam), [this](RecordFields& fields) {
        // Rows with fewer than ten fields are skipped rather than read in part.
        if (fields.Left() >= GuildUserInfo::kFields) members_.emplace_back().Fields(fields);
    });
}

void GuildUserList::Forget() {
    own_.reset();
    members_.clear();
    invited_.clear();
}

// --- The player's own record

GuildUserInfo& GuildUserList::GetUserSelfInfo() {
    // The new record is kept, so later calls return the same one and changes through the reference
    // last. Until the service answers, the user id stands in for the name and the role is that of
    // a player without a guild.
    if (!own_)
        own_ = GuildUserInfo{.user_id = Guilds().CurrentUserId(),
                             .country_code = User().GetUserAreaCode(),
                             .user_name = Guilds().CurrentUserId(),
                             .role = QZRoleTypeFree,
                             .level = Player().level(),
                             .icon_frame_id = 0};
    return *own_;
}

namespace {

// Keeps what the service doesn't know: it has no avatar for players who never chose one.
void Merge(GuildUserInfo& known, const GuildUserInfo& fresh) {
    // The fields left out here, such as last_request_time and icon_frame_id, keep their old
    // values. Ids and the country code are left to the callers.
    known.user_name = fresh.user_name;
    if (!fresh.user_icon.empty()) known.user_icon = fresh.user_icon;
    known.team_id = fresh.team_id;
    known.role = fresh.role;
    known.level = fresh.level;
    known.help_count = fresh.help_count;
    known.join_time = fresh.join_time;
}

}  // namespace

void GuildUserList::AddUserSelfInfo(const GuildUserInfo& user) {
    // A first record is copied whole, so it also takes the fields that Merge skips; the merge
    // below then changes nothing.
    if (!own_) own_ = user;
    own_->user_id = user.user_id;  // a record from before the first sign-in has none
    Merge(*own_, user);
}

void GuildUserList::SaveUserSelfInfo() {
    // Without a record nothing is stored, so what was saved before stays.
    if (own_) Store(RecordFields::Write([this](RecordFields& fields) { own_->OwnFields(fields); }));
}

// --- Members

void GuildUserList::AddMyTeamUser(const GuildUserInfo& user) {
    const auto known = std::ranges::find(members_, user.user_id, &GuildUserInfo::user_id);
    if (known == members_.end()) {
        // A new member is stored as given; is_live is true by default, so the sweep spares them.
        members_.push_back(user);
        return;
    }
    Merge(*known, user);
    known->country_code = user.country_code;
    // Without this, a known member whom the service named again would be swept out by
    // RemoveNoLiveTeamUser.
    known->is_live = true;
}

void GuildUserList::SetAllMyTeamUserLive(bool live) {
    for (GuildUserInfo& member : members_) member.is_live = live;
}
void GuildUserList::RemoveNoLiveTeamUser() {
    std::erase_if(members_, [](const GuildUserInfo& member) { return !member.is_live; });
}
void GuildUserList::RemoveMyTeamUser(const std::string& user_id) {
    std::erase_if(members_, [&](const GuildUserInfo& member) { return member.user_id == user_id; });
}

void GuildUserList::SaveMyTeamUser() {
    // is_live isn't among the stored fields, so after loading everybody counts as live.
    Store(RecordId::kGuildMyTeam, RecordFields::WriteRows(members_, [](RecordFields& fields, auto& member) {
              member.Fields(fields);
          }));
}

bool GuildUserList::IsTeamMember(const std::string& user_id) const {
    return std::ranges::count(members_, user_id, &GuildUserInfo::user_id) > 0;
}

GuildUserList::Users GuildUserList::Sorted(Users users) {
    // Members of equal level keep the order in which they were added.
    std::ranges::stable_sort(users, std::ranges::greater(), &GuildUserInfo::level);
    return users;
}

GuildUserList::Users GuildUserList::GetSortMyTeamUser() {
    const std::string guild = GuildService().GetMyGuildId();
    // This erases from members_ itself, not from the returned copy, so a later SaveMyTeamUser
    // stores the shorter list. If the service gives an empty guild id, no member matches and the
    // list ends up empty.
    std::erase_if(members_, [&](const GuildUserInfo& member) {
        return member.team_id.empty() || member.team_id != guild || member.role == QZRoleTypeFree;
    });
    return Sorted(members_);
}

void GuildUserList::AddInviteUser(const GuildUserInfo& user) {
    if (!std::ranges::count(invited_, user.user_id, &GuildUserInfo::user_id)) invited_.push_back(user);
}

// --- Anybody

GuildUserInfo* GuildUserList::GetUserInfoWithId(const std::string& user_id) {
    // The own record comes first, because the player can also be among the members, and that copy
    // lacks the icon frame.
    if (own_ && own_->user_id == user_id) return &*own_;
    for (Users* users : {&members_, &invited_})
        if (const auto user = std::ranges::find(*users, user_id, &GuildUserInfo::user_id);
            user != users->end())
            return &*user;
    return nullptr;
}

std::string GuildUserList::GetUserNamwWithId(const std::string& user_id) {
    const GuildUserInfo* user = GetUserInfoWithId(user_id);
    return user ? user->user_name : "";
}

int GuildUserList::GetUserAvatarId(const std::string& user_id) {
    const GuildUserInfo* user = GetUserInfoWithId(user_id);
    // An unknown user is looked up with an empty icon, just like a user who never chose one.
    return Avatars::NumberOf(user ? user->user_icon : "");
}
