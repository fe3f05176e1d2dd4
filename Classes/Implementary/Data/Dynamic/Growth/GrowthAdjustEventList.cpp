#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(GrowthAdjustEventList)

void GrowthAdjustEventList::CheckUsedInfos() { NOT_BUILT("attribution events"); }
