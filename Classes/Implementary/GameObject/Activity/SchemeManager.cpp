/*
 * Takes the link that opened the game and, if it names the party link, looks for a party with a
 * ranking and opens its welcome. Either the welcome carries the caller's continuations on, or the
 * next step runs at once, so the game's start never stalls on a link.
 */
#include "Implementary/GameObject/Activity/SchemeManager.h"

#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Platform/Native/QORNativeScheme.h"

using namespace ActivityFlow;

namespace {

const char kPartyLink[] = "open_single_party_activity";

// The paths are copied out before the link is cleared, so a second call finds none.
std::vector<std::string> TakeLink() {
    std::vector<std::string> path;
    QORNativeScheme::GetPathes(path);
    QORNativeScheme::Clean();
    return path;
}

bool ShowLinked(const Ref<ActivityInfo>& party, const Continuations& then) {
    // These two checks concern running parties only; one still to come passes both.
    if (party->IsRunning() && (!party->IsOpen() || party->IsTimeOut())) return false;
    if (party->IsRunning() && party->Is(ActivityKinds::kOwnScreenParties) && IsOnPartyScreen()) return false;
    // A party still to come may begin while its welcome shows.
    const auto accept = [party, then] { AcceptInvitation(party, then); };
    return party->CheckActivityCsbFile() &&
           Show(ActivityReason::Link, party, {then.next, accept}, ActivityMenu::kWelcome);
}

// The first match in the list wins; null if there is none.
ActivityInfo* LinkedParty() {
    for (ActivityInfo* party : Events().GetUIActivities())
        if (party->IsSingleRankActivity() && (party->IsRunning() || party->CheckBigPartyComing()))
            return party;
    return nullptr;
}

}  // namespace

void SchemeManager::HandleOpenWelcomeParty(const Continuations& then) {
    const std::vector<std::string> path = TakeLink();
    // The check for an empty path must come first, since path[0] needs an entry.
    ActivityInfo* party = !path.empty() && path[0] == kPartyLink ? LinkedParty() : nullptr;
    if (!party || !ShowLinked(party, then)) Run(then.next);
}
