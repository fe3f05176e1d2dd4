#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RevenueStatisticsList)
