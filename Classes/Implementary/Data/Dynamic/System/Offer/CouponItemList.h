// Coupon-shop items.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class CouponItemList : public RuntimeList {
public:
    void SaveCouponItemsInfo();
};
