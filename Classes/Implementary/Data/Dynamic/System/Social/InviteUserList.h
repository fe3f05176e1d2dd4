// The users whom the player has invited. Inviting is switched off, so nothing fills the list.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class StaticRes;

struct InviteUserInfo {
    static constexpr int kTasks = 3;
    enum ETaskState { kOpen, kDone, kCollected };

    std::string id, shown_id, name;
    std::string avatar;  // "avatar" and a number, see Avatars
    std::array<ETaskState, kTasks> tasks{};
};

class InviteUserList : public RuntimeList {
public:
    static bool IsEnabled() { return false; }
    static std::string GetInviteLink() { return {}; }
    void Clear() override { users.clear(); }

    InviteUserInfo* GetUserInfoWithId(const std::string& id);
    std::string GetUserNameWithId(const std::string& id);
    const StaticRes* GetUserAvatarWithId(const std::string& id);  // the first avatar if the id is unknown

    std::vector<InviteUserInfo> users;
};
