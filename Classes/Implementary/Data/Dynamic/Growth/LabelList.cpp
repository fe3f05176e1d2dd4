#include "Implementary/Data/Dynamic/Growth/LabelList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LabelList)

void LabelList::ClearOnlineInfo() { NOT_BUILT("overrides of the growth lists"); }
