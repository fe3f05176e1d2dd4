#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"

#include "Core/Built.h"

REGISTER_BUILT(LotteryList)
