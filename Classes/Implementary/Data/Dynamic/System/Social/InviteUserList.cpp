/*
 * Finds invited users by id with a linear search, and falls back to an empty name or avatar text
 * when the id is unknown.
 */
#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"

REGISTER_BUILT(InviteUserList)

InviteUserInfo* InviteUserList::GetUserInfoWithId(const std::string& id) {
    const auto found = std::ranges::find(users, id, &InviteUserInfo::id);
    // The pointer leads into the vector, so adding or clearing users can invalidate it.
    return found == users.end() ? nullptr : &*found;
}

std::string InviteUserList::GetUserNameWithId(const std::string& id) {
    const InviteUserInfo* user = GetUserInfoWithId(id);
    return user ? user->name : "";
}

const StaticRes* InviteUserList::GetUserAvatarWithId(const std::string& id) {
    const InviteUserInfo* user = GetUserInfoWithId(id);
    return Avatars::PictureOf(user ? user->avatar : "");
}
