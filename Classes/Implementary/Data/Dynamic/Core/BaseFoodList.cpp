#include "Implementary/Data/Dynamic/Core/BaseFoodList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(BaseFoodList)

void BaseFoodList::SaveBaseFoodInfo(bool at_once) { NOT_BUILT("base foods"); }
