// What the guild service refuses, in the players' words. Offline is always the reason.
#pragma once

#include <map>
#include <string>

#include "Core/Ids.h"

namespace GuildErrors {

using Words = std::map<std::string, EStringId>;  // for refusals that mean something else here

void Say(const std::string& error, int code = 0, const Words& words = {});
// Mostly others have acted meanwhile: first the game and the guild's view learn what has changed. If that is
// news for the player, it is all that he needs to know.
void SayAfterLook(const std::string& error, int code = 0, const Words& words = {});

// When the service has no guilds to show: offline, or it doesn't answer.
EStringId NoService();

// What others have done to the player. False: nothing, or it waits behind another message or an answer.
bool TellNews();

}  // namespace GuildErrors
