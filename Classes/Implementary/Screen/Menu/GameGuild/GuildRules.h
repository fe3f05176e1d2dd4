// What a founder chooses and a leader changes: the badge, who may join, and from which level.
#pragma once

#include <string>

class GuildView;
class Node;
class Text;

class GuildRules {
public:
    explicit GuildRules(GuildView& view) : view_(view) {}
    void Bind(Node* node) { node_ = node; }
    void Refresh(const std::string& badge, int type, int min_level);

    void SetBadge(const std::string& badge);
    void ChangeTeamState();
    // Steps to the next multiple of five, between the lowest level for guilds and the player's own.
    void ChangeLevel(bool up);

    const std::string& badge() const { return badge_; }  // empty: none was chosen
    int type() const;                                    // see GuildTeamType
    int min_level() const { return min_level_; }

private:
    void RefreshState();
    void RefreshLevel();

    GuildView& view_;
    Node* node_ = nullptr;
    std::string badge_;
    bool is_open_ = true;
    int min_level_ = 0;
};
