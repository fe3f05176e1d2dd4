#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"

#include "Core/Built.h"

REGISTER_BUILT(SinglePlayerList)
