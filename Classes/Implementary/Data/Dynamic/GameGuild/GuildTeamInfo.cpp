/*
 * Reads or writes a guild's 13 fields in one fixed order, which is the layout of the stored
 * record.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamInfo.h"

#include "Shared/Tools/RecordFields.h"

void GuildTeamInfo::Fields(RecordFields& fields) {
    fields.Text(team_id).Text(team_name).Text(badge).Text(team_owner_id).Text(description);
    fields.Int(spare_a).Int(spare_b).Long(create_time).Int(sort_key).Int(team_min_level);
    fields.Int(help_count).Int(user_count).Int(team_type);
}
