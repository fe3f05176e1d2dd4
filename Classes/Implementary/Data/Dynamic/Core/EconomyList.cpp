#include "Implementary/Data/Dynamic/Core/EconomyList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(EconomyList)

void EconomyList::Reset() { NOT_BUILT("the wallet"); }
