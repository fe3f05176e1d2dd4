// The members of the player's guild, the highest level first. Its leader and managers tap a member to manage
// them.
#pragma once

#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"
#include "Shared/Tools/TimeLeft.h"

class ScrollView;
class Widget;

class GuildMyTeamTab final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* node) override { node_ = node; }
    void Refresh() override;
    void Tick() override;

private:
    void Fetch();
    void RefreshMyTeamUserListView();
    void RefreshMyTeamUserListData(const GuildUserInfo& user, int index, Widget* row);
    void ShowButtons(const GuildUserInfo& user, Widget* card, bool shown) const;
    void Tap(const std::string& user_id);
    void ChangeRole(const GuildUserInfo& user);
    void Remove(const GuildUserInfo& user);
    void Refuse(const GuildUserInfo& user, const std::string& message);

    Node* node_ = nullptr;
    std::string tapped_;  // the member whose buttons show
    GuildUserList::Users shown_;
    bool shown_to_leader_ = false;
    Utils::EachSecond each_second_;
};
