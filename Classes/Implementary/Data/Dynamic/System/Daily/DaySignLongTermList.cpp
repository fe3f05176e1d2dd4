#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"

#include "Core/Built.h"

REGISTER_BUILT(DaySignLongTermList)
