// Lists players without a guild, for the leader to invite. Nothing opens it at present.
#pragma once

#include <set>
#include <string>

#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class Widget;

class GuildInvitePanel final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* board) override { board_ = board; }
    void EnterInviteMenu();

private:
    void RefreshInviteUserListView(bool is_fetched);
    void RefreshInviteUserListData(const GuildUserInfo& user, Widget* row);
    void RefreshInviteButton();
    void Invite();

    Node* board_ = nullptr;
    std::set<std::string> chosen_;  // ids
};
