/*
 * Works out from the stored date and event id whether the release day has come and which event
 * gives the item now; EventInWindow combines the other two.
 */
#include "Implementary/Data/Dynamic/Core/Player/ObtainWay.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Shared/Tools/UtilsTime.h"

bool ObtainWay::IsReleased() const { return Utils::IsExceedData(release.c_str()); }

const ActivityInfo* ObtainWay::Event() const {
    return IsByEvent() && event_id > 0 ? Events().activity(event_id) : nullptr;
}

const ActivityInfo* ObtainWay::EventInWindow() const {
    const ActivityInfo* event = Event();
    const bool is_first = event && Utils::IsExceedData(release.c_str(), event->GetDuration()) == 0;
    // The first run counts without asking IsAlive; a later run must be alive.
    return is_first || (event && event->IsAlive() && IsReleased()) ? event : nullptr;
}
