// What customer support and analytics learn of the player, and the event that the title screen animates.
#pragma once

#include <string>
#include <vector>

class SupportInfo {
public:
    std::string GetAiHelpUserId() const;
    std::string GetAiHelpUserName() const;
    std::vector<std::string> GetAiHelpUserTags() const;

    void SetAniActivityId(int id);
    void SaveHomepageRecord();
    void ReadHomepageRecord();

    // --- What the player had when the city map last opened; not saved if their level is below the stored one
    void ReadLastPlayerInfo();
    void SaveLastPlayerInfo();

    int ani_activity_id_ = -1;
    int last_player_level_ = 0;
};
