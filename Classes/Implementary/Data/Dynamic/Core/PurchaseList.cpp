/*
 * Answers questions about the player's purchases as for somebody who has bought nothing: no
 * subscription, no VIP, a sum of 0. Each method passes its subject to NOT_BUILT, and none of them
 * reads or changes a field of the list, so the calls need no particular order.
 */
#include "Implementary/Data/Dynamic/Core/PurchaseList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PurchaseList)

void PurchaseList::ReadPurchaseCurrencyCode() { NOT_BUILT("purchases"); }

void PurchaseList::SetMissPurchase(const std::string& text, const std::string& product_id,
                                   const std::string& extra) {
    NOT_BUILT("purchases");
}

void PurchaseList::SavePurchaseInfos() { NOT_BUILT("the list's records"); }

void PurchaseList::SaveRecoverOrderInfos() { NOT_BUILT("the list's records"); }

int PurchaseList::GetRewardId(int purchase) const {
    NOT_BUILT("purchases");
    return 0;
}

bool PurchaseList::haveVaildSubPurchase() const {
    NOT_BUILT("subscriptions");
    return false;
}

bool PurchaseList::IsNeverPurchase() const {
    NOT_BUILT("purchases");
    // True, to agree with the sums and the time of 0 in the methods below.
    return true;
}

int64_t PurchaseList::EarliestPurchaseTime() const {
    NOT_BUILT("purchases");
    // Means "no purchase", not a moment in time; IsNeverPurchase tells the two apart.
    return 0;
}

float PurchaseList::TotalPurchaseSum() const {
    NOT_BUILT("purchases");
    return 0;
}

float PurchaseList::GetLastNPurchaseRecordPriceAvgSum() const {
    NOT_BUILT("purchases");
    return 0;
}

bool PurchaseList::IsYearVip() const {
    NOT_BUILT("purchases");
    return false;
}

bool PurchaseList::IsMonthVip() const {
    NOT_BUILT("purchases");
    return false;
}

bool PurchaseList::IsWeekVip() const {
    NOT_BUILT("purchases");
    return false;
}

int PurchaseList::GetVipTypeFeatureParamValueIndex() const {
    NOT_BUILT("purchases");
    return 0;
}
