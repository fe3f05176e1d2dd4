// Tells the player why the guild service has refused something. If the device is offline, that's always the
// reason given.
#pragma once

#include <map>
#include <string>

#include "Core/Ids.h"

namespace GuildErrors {

using Words = std::map<std::string, EStringId>;  // texts for errors that mean something else to the caller

void Say(const std::string& error, int code = 0, const Words& words = {});
// Updates the guild and its view first, as most errors come from changes that other members have made. If the
// update brings news for the player, shows only the news.
void SayAfterLook(const std::string& error, int code = 0, const Words& words = {});

// The text for a guild service that can't be reached: the device is offline, or the service doesn't answer.
EStringId NoService();

// Tells the player that they were removed from the guild, or lead it now. False: there is no such news, or it
// waits until another message or the waiting sign has gone.
bool TellNews();

}  // namespace GuildErrors
