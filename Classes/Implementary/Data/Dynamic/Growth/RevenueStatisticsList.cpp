#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"

#include "Core/Built.h"

REGISTER_BUILT(RevenueStatisticsList)
