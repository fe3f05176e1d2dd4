#include "Implementary/Data/Dynamic/GameGuild/GuildUserInfo.h"

#include "Shared/Tools/RecordFields.h"

// Reads or writes a user's ten fields in stored order; the player's own record appends the icon
// frame as an eleventh.
void GuildUserInfo::Fields(RecordFields& fields) {
    fields.Text(user_id).Text(country_code).Text(user_name).Text(user_icon).Enumerator(role).Text(team_id);
    fields.Long(join_time).Int(level).Int(help_count).Long(last_request_time);
}

void GuildUserInfo::OwnFields(RecordFields& fields) {
    Fields(fields);
    fields.Int(icon_frame_id);
}
