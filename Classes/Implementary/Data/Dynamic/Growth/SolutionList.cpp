#include "Implementary/Data/Dynamic/Growth/SolutionList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(SolutionList)

void SolutionList::ClearOnlineInfo() { NOT_BUILT("overrides of the growth lists"); }
