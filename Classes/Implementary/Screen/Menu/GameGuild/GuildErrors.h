// What the guild service refuses, in the players' words. Offline is always the reason.
#pragma once

#include <string>

namespace GuildErrors {

// The service no longer knows the application or invitation, or its guild is gone.
inline constexpr char kGone[] = "sql: no rows in result set";

void Say(const std::string& error, int code = 0);

}  // namespace GuildErrors
