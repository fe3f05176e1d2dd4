#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(VipDaySignInfo)

void VipDaySignInfo::ReadDaySubInfo() { NOT_BUILT("the subscriber's daily gift"); }

void VipDaySignInfo::SaveDaySubInfo() { NOT_BUILT("the list's records"); }
