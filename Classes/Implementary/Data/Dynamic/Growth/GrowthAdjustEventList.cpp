/*
 * Supplies the Adjust side of attribution: the base class gets the record id and the event table,
 * IsForPlayer narrows events down by platform and area, and Send hands a code to the analytics
 * controller.
 */
#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Platform/AnalyticController.h"
#include "Platform/PlatformInterface.h"

REGISTER_BUILT(GrowthAdjustEventList)

GrowthAdjustEventList::GrowthAdjustEventList()
    : AttributionList(RecordId::kAdjustEvents, GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()) {}

bool GrowthAdjustEventList::IsForPlayer(const AttributionEvent& composite) const {
    // Whatever isn't iOS counts as "android". The area is checked only if the platform is listed.
    return std::ranges::count(composite.platforms(), Platform().IsIOS() ? "ios" : "android") > 0 &&
           composite.IsForArea(User().GetUserAreaCode());
}

void GrowthAdjustEventList::Send(const std::string& code) {
    AnalyticController::SharedAnalyticController()->AnalyticForAdjust(code);
}
