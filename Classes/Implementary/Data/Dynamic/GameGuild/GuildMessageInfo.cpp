/*
 * Defines a guild message's record format and works out its age.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageInfo.h"

#include <algorithm>

#include "Shared/Tools/RecordFields.h"
#include "engine/base/Clock.h"

void GuildMessageInfo::Fields(RecordFields& fields) {
    // The order is the stored format, and the count must match kFields, 17.
    fields.Text(msg_id).Text(msg_from).Text(msg_to).Text(msg_content).Long(timestamp).Text(msg_from_name);
    fields.Int(target).Int(received).Int(help_type).Int(help_count).Int(type).Int(status).Int(send_status);
    fields.Flag(is_helped).Int(node_height).Text(msg_team_id).Text(msg_from_icon);
}

int64_t GuildMessageInfo::AgeSecs() const {
    // The timestamp is in milliseconds, the clock in seconds.
    return std::max<int64_t>(Clock::Get().Seconds() - timestamp / 1000, 0);
}
