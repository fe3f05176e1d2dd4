// A guild as the service reports it.
#pragma once

#include <cstdint>
#include <string>

class RecordFields;

// Version 1 of the service has another number for "by request".
enum GuildTeamType : int { kGuildOpen = 1, kGuildByRequest = 2, kGuildByRequestV1 = 3 };

struct GuildTeamInfo {
    static constexpr int kFields = 13;
    void Fields(RecordFields& fields);

    std::string team_id, team_name;
    std::string badge;  // "badge0" to "badge16", see GuildTeamList::BadgePicture
    std::string team_owner_id, description;
    int team_type = 0, team_min_level = 0, user_count = 0;
    int64_t create_time = 0;

    // --- Not from the service
    int help_count = 0;                          // only that of the player's own guild is known
    int spare_a = 0, spare_b = 0, sort_key = 0;  // come from the record; nothing changes them
};
