// The users whom the player has invited. Inviting is switched off, so nothing fills the list.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class StaticRes;

struct InviteUserInfo {
    std::string id, name;
    std::string avatar;  // "avatar" and a number
};

class InviteUserList : public RuntimeList {
public:
    static bool IsEnabled() { return false; }
    static std::string GetInviteLink() { return {}; }
    void Clear() override { users.clear(); }

    const InviteUserInfo* GetUserInfoWithId(const std::string& id) const;
    std::string GetUserNameWithId(const std::string& id) const;
    const StaticRes* GetUserAvatarWithId(const std::string& id) const;  // the first for an unknown one

    std::vector<InviteUserInfo> users;
};
