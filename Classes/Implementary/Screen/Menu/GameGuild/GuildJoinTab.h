// Guilds to join: those that the service proposes, or the one that the player has searched for.
#pragma once

#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPart.h"

class ScrollView;
class Text;
class TextField;
class Widget;

class GuildJoinTab final : public GuildPart {
public:
    using GuildPart::GuildPart;
    void Bind(Node* node) override;
    void Refresh() override;
    void Tick() override;

private:
    void Show(const GuildTeamList::Teams& teams, EStringId if_none);
    void RefreshJoinTeamListView();
    void RefreshJoinTeamListData(const GuildTeamInfo& team, Widget* row);
    void Search();
    void Join(const GuildTeamInfo& team);
    void Apply(const GuildTeamInfo& team);
    static bool IsLevelHighEnough(const GuildTeamInfo& team);  // false: the player was told why
    static void Refuse(const std::string& message, int code);

    ScrollView* list_ = nullptr;
    Widget* model_ = nullptr;
    Text* tips_ = nullptr;
    TextField* field_ = nullptr;
    int64_t next_look_ = 0;  // when to look at the open application again, in seconds; 0: there is none
};
