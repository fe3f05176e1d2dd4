/*
 * Gives a price of 0 for every kind of wealth.
 */
#include "Implementary/Data/Dynamic/Core/EconomyInfo.h"

#include "engine/base/Log.h"

int EconomyInfo::GetConsume(EWealthType wealth, bool) const {
    NOT_BUILT("prices");
    return 0;
}
