/*
 * Turns the errors of the guild service into texts for the player. Say looks in the caller's words
 * first, then in the table of TextOf, and falls back on a general text. SayAfterLook refreshes the
 * guild before that and gives way to TellNews, so that a player who was removed hears this and not
 * the error that followed from it.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"

#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/PlatformInterface.h"

namespace GuildErrors {

namespace {

using Guild = GameGuildManager;

constexpr char kUnreachable[] = "Connection refused";

// Finds the general text for an error. The table needs the whole error to match, so errors that
// are known by a part or by their code have to be tested before it.
EStringId TextOf(const std::string& error, int code) {
    constexpr EStringId kFull = 600028;
    static const Words kKnown = {{"Name is Too long", 600079},
                                 {kUnreachable, 600070},
                                 {"already in guild, can't create guild", 600077},
                                 {Guild::kHasGuild, 600087},
                                 {Guild::kNoAnswer, 600066},
                                 {Guild::kGone, 600401},
                                 {Guild::kNoMember, 600401},
                                 {Guild::kNoRight, 600402},
                                 {Guild::kLevelTooLow, 600410},
                                 {Guild::kOthersHelped, 600408}};
    constexpr EStringId kHelpedBefore = 601010;
    if (code == 801 || error.find("801") != error.npos || error.ends_with("Guild Members Full")) return kFull;
    // With a code other than 0, this error means something else.
    if (error == Guild::kNoHelpNeeded && code == 0) return kHelpedBefore;
    const auto known = kKnown.find(error);
    return known == kKnown.end() ? TextId::kDidNotWork : known->second;
}

}  // namespace

void Say(const std::string& error, int code, const Words& words) {
    // Stays silent about this error, even when the device is offline, as this test comes first.
    if (error == "Attempting to connect while connected or accepting connections. Disconnect first.") return;
    if (!Platform().IsInternetConnected()) return ::Say(TextId::kNoConnection);
    Logger::Dev("GuildErrors", "%s, code = %d", error.c_str(), code);
    const auto special = words.find(error);
    ::Say(special == words.end() ? TextOf(error, code) : special->second);
}

void SayAfterLook(const std::string& error, int code, const Words& words) {
    // A refresh needs the same service, so without an answer or a connection the error is told at
    // once.
    if (error == Guild::kNoAnswer || error == kUnreachable || !Platform().IsInternetConnected())
        return Say(error, code, words);
    MenuTools::SetWaiting(true);
    // The capture copies the error and the words, since the caller's objects may be gone when the
    // answer comes.
    Guilds().RefreshGuild([=](bool, const std::string&) {
        // Has to come before TellNews, which tells nothing while the waiting sign shows.
        MenuTools::SetWaiting(false);
        // The player may have closed the view during the request.
        GuildView* view = Views().GetExistGuildView();
        if (view && view->IsAvailable()) view->RefreshAfterOthers();
        // The player isn't a member any more. If TellNews has nothing to tell, they know that already.
        const bool is_news = error == Guild::kNoMember && !Guilds().IsJoinedTeam();
        if (!TellNews() && !is_news) Say(error, code, words);
    });
}

EStringId NoService() {
    constexpr EStringId kTryLater = 600105;
    return Platform().IsInternetConnected() ? kTryLater : TextId::kNoConnection;
}

bool TellNews() {
    constexpr EStringId kNoMember = 600055, kLeads = 600407;
    const MsgBoxView* box = Views().GetExistMsgBoxView();
    // Tested before TakeNews is called, so that news which can't be shown now is left for a later
    // call.
    if ((box && box->IsAnyPopupShown()) || CurrentScreen()->IsWaitingShow()) return false;
    switch (Guilds().TakeNews()) {
        case Guild::News::Removed:
            return ::Say(kNoMember), true;
        case Guild::News::Leads:
            return ::Say(kLeads), true;
        case Guild::News::None:
            return false;
    }
    return false;
}

}  // namespace GuildErrors
