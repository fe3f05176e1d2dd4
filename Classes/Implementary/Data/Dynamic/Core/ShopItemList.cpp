#include "Implementary/Data/Dynamic/Core/ShopItemList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ShopItemList)
