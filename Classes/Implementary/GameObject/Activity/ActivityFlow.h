// Opens events' menus and the party screen, for ActivityManager and other code of events.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"

class LevelInfo;

namespace ActivityFlow {

// Opens the event's own menu, or `menu` if that's set.
inline bool Show(ActivityReason reason, ActivityInfo* event, const Continuations& then, EViewId menu = 0) {
    return ActivityMenus::Open({.reason = reason, .activity = event, .then = then, .menu = menu});
}

LevelInfo* EnteredLevel();  // null outside of levels
bool IsOnPartyScreen();     // also while the party screen is loading
void GoToPartyScreen();
// Starts the party that the player was invited to, and opens it.
void AcceptInvitation(ActivityInfo* party, const Continuations& then);

}  // namespace ActivityFlow
