#include "Implementary/Data/Dynamic/System/MysticShopInfo.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MysticShopInfo)
