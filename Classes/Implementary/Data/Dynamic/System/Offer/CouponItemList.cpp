#include "Implementary/Data/Dynamic/System/Offer/CouponItemList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(CouponItemList)

void CouponItemList::SaveCouponItemsInfo() { NOT_BUILT("the list's records"); }
