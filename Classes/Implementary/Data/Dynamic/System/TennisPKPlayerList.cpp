#include "Implementary/Data/Dynamic/System/TennisPKPlayerList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(TennisPKPlayerList)
