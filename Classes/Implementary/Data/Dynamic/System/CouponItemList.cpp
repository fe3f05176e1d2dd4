/*
 * Registers the coupon item list; its save call only invokes NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/CouponItemList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(CouponItemList)

void CouponItemList::SaveCouponItemsInfo() { NOT_BUILT("the list's records"); }
