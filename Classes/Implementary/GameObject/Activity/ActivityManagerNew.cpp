// Events that have just begun, and the welcome of a big party.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"

using namespace ActivityFlow;
using namespace ActivityKinds;

namespace {

// A player who closes the invitation takes part, too.
bool Welcome(const Ref<ActivityInfo>& party, const Continuations& then) {
    // Has comes first so that nothing is fetched for a party without a menu. False means that the
    // party wasn't started here and no continuation runs.
    if (!ActivityMenus::Has(party)) return false;
    if (!party->CheckActivityCsbFile()) {
        ActivityContent::Fetch(*party);
        return false;
    }
    const auto close = [party, then] {
        party->StartActivity();
        Run(then.next);
    };
    // Both answers start the party: closing does so in `close`, accepting in AcceptInvitation.
    return Show(ActivityReason::New, party, {close, [party, then] { AcceptInvitation(party, then); }},
                ActivityMenu::kWelcome);
}

}  // namespace

// Takes one way on: `finish` after leaving for the party's own screen, the help menu with both
// continuations if it opens, or else `next`. A player already on that screen gets `next`.
void ActivityFlow::AcceptInvitation(ActivityInfo* party, const Continuations& then) {
    party->StartActivity();
    const bool can_enter = party->IsRunning() && ActivityMenus::Has(party);
    if (can_enter && party->Is(kOwnScreenParties) && !IsOnPartyScreen()) {
        GoToPartyScreen();
        Run(then.finish);
    } else if (!can_enter || party->Is(kOwnScreenParties) || !Show(ActivityReason::Help, party, then)) {
        Run(then.next);
    }
}

bool ActivityManager::CanShowPartyWelcome() { return Events().GetComingBigParty(); }

bool ActivityManager::CheckPartyWelcomeMenu(const Continuations& then) {
    ActivityInfo* party = Events().GetComingBigParty();
    return party && Welcome(party, then);
}

// On false, `then_menus` has already run, so the caller mustn't run it again. At least two events
// must pass the filter: of three new ones, with one unannounced and one without a menu, a single
// one is left and no notice opens.
bool ActivityManager::CheckActivityNotice(const Continuations& then, const Callback& then_menus) {
    ActivityList::Activities events = Events().GetNewActivities();
    std::erase_if(events, [](const ActivityInfo* event) {
        return !event->static_activity()->kind().is_announced || !ActivityMenus::Has(event);
    });
    // `finish` is filled in here because OneOf would put `then_menus` in place of an empty one.
    const bool is_open = events.size() >= 2 &&
                         ActivityMenus::Open({.reason = ActivityReason::New,
                                              .then = {then_menus, then.finish ? then.finish : then.next},
                                              .menu = ActivityMenu::kNotice,
                                              .activities = events});
    if (!is_open) Run(then_menus);
    return is_open;
}

// Each event is started before its menu opens, so no menu opens twice.
bool ActivityManager::CheckNewRunningActivityMenu(const Continuations& then) {
    const auto again = [then] {
        if (!CheckNewRunningActivityMenu(then)) Run(then.next);
    };
    // The call may run `again` before it returns, and that goes through a fresh list, so this loop
    // must end at the first true.
    for (ActivityInfo* event : Events().GetNewRunningActivities())
        if (CheckNewRunningActivityMenu(event, {again, then.finish})) return true;
    return false;
}

bool ActivityManager::CheckNewRunningActivityMenu(ActivityInfo* activity, const Continuations& then) {
    if (!ActivityMenus::Has(activity)) return false;
    if (activity->IsBigPartyComing() && Welcome(activity, then)) return true;
    activity->StartActivity();
    if (!activity->IsRunning()) return false;
    if (!activity->CheckActivityCsbFile()) {
        ActivityContent::Fetch(*activity);
        // No menu opens, yet the answer is true: `next` has run and carries the chain on.
        Run(then.next);
        return true;
    }
    // OnBegin runs first and can keep the menu from opening; the event stays started.
    return EventRules::Of(activity->GetActivityType()).OnBegin(*activity) &&
           Show(ActivityReason::New, activity, then);
}
