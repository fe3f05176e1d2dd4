#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"

#include <algorithm>
#include <cctype>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/PlatformInterface.h"

namespace GuildErrors {

void Say(const std::string& error, int code) {
    constexpr EStringId kFull = 600028, kHelpedBefore = 601010;
    constexpr struct {
        const char* words;
        EStringId text;
        bool is_in_guild = false;  // which the game didn't know
    } kKnown[] = {{"Name is Too long", 600079},
                  {"Connection refused", 600070},
                  {"already in guild, can't create guild", 600077, true},
                  {"can't join guild because already in a guild", 600087, true},
                  {GameGuildManager::kNoAnswer, 600066},
                  {kGone, 600401},
                  {"no right", 600402}};
    if (error == "Attempting to connect while connected or accepting connections. Disconnect first.") return;
    if (!Platform().IsInternetConnected()) return ::Say(TextId::kNoConnection);
    if (code == 801 || error.find("801") != error.npos || error.ends_with("Guild Members Full"))
        return ::Say(kFull);
    // With a code it is another refusal.
    if (error == "1028" && code == 0) return ::Say(kHelpedBefore);
    for (const auto& [words, text, is_in_guild] : kKnown) {
        if (error != words) continue;
        ::Say(text);
        if (is_in_guild) {
            Guilds().RefreshGuild();
            Guilds().RefreshMyTeamInfo({});
        }
        return;
    }
    const bool is_number = std::ranges::all_of(error, [](unsigned char sign) { return std::isdigit(sign); });
    ::Say(is_number ? MsgText(TextId::kDidNotWork) : MsgText(error));
}

}  // namespace GuildErrors
