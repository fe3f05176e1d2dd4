// A player as guilds know them. The player's own record is their profile everywhere, also without a guild.
#pragma once

#include <cstdint>
#include <string>

class RecordFields;

// Any other number is an ordinary member.
enum GuildUserRoleType : int { QZRoleTypeUnknow, QZRoleTypeFree, QZRoleTypeAdmin, QZRoleTypeManager };

struct GuildUserInfo {
    static constexpr int kFields = 10;
    void Fields(RecordFields& fields);     // of a member
    void OwnFields(RecordFields& fields);  // of the player's own record

    std::string user_id, country_code;
    std::string user_name;  // the id of a preset name's text, see GuildWords
    std::string user_icon;  // see Avatars; empty: none was chosen
    std::string team_id;    // empty: in no guild
    GuildUserRoleType role = QZRoleTypeUnknow;
    int level = 0, help_count = 0;
    int64_t join_time = 0;

    // --- Not from the service
    int64_t last_request_time = 0;  // when they last asked for energy, in seconds since 1970
    bool is_live = true;            // among the members that the service named last
    int icon_frame_id = 1;          // 0 counts as 1
};
