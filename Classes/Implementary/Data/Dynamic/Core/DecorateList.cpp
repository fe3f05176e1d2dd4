#include "Implementary/Data/Dynamic/Core/DecorateList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DecorateList)

void DecorateList::ReadDecorationInfo() { NOT_BUILT("decorations"); }
