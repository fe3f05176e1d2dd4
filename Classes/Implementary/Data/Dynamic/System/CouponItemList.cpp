#include "Implementary/Data/Dynamic/System/CouponItemList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(CouponItemList)
