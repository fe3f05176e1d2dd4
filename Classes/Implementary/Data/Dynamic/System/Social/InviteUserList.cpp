#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Platform/ChannelInterface.h"

REGISTER_BUILT(InviteUserList)

const InviteUserInfo* InviteUserList::GetUserInfoWithId(const std::string& id) const {
    const auto found = std::ranges::find(users, id, &InviteUserInfo::id);
    return found == users.end() ? nullptr : &*found;
}

std::string InviteUserList::GetUserNameWithId(const std::string& id) const {
    const InviteUserInfo* user = GetUserInfoWithId(id);
    return user ? user->name : "";
}

const StaticRes* InviteUserList::GetUserAvatarWithId(const std::string& id) const {
    struct Avatars {
        int first_picture, count;
    };
    const Avatars avatars = Channel().IsChinaChannel() ? Avatars{130000, 80} : Avatars{130100, 94};
    const InviteUserInfo* user = GetUserInfoWithId(id);
    for (int number = 1; user && number <= avatars.count; ++number)
        if (user->avatar == "avatar" + std::to_string(number))
            return FindRes(avatars.first_picture + number - 1);
    return FindRes(avatars.first_picture);
}
