/*
 * Trades the mystic shop's tokens for boosters and counts the exchanges. Exchange checks the
 * limits and adds the booster, then takes the tokens and has CouponItemList save the counts of all
 * items. Name, icon and stack limit come from the prop, which is looked up at each call and may be
 * null.
 */
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Settings.h"

FunctionPropInfo* CouponItemInfo::GetFunctionPropInfo() const {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(row_->prop_id());
}

// Reading and writing both run through here, so the order of the fields is the format of the
// record.
void CouponItemInfo::Fields(RecordFields& fields) { fields.Int(exchanges_).Int(stock_); }

// Changes only memory; ClearCouponItemsInfos saves once after clearing all items.
void CouponItemInfo::ClearItemInfo() {
    exchanges_ = 0;
    stock_ = kStock;
}

bool CouponItemInfo::IsPropStockMax() const {
    const FunctionPropInfo* prop = GetFunctionPropInfo();
    return prop && prop->GetShopItemInfo() && prop->GetShopItemInfo()->IsStackMax();
}

bool CouponItemInfo::CanConsume() const { return MysticShopNow().CanConsume(row_->cost()); }

bool CouponItemInfo::Exchange() {
    constexpr int kFromMysticShop = 20;
    FunctionPropInfo* prop = GetFunctionPropInfo();
    // Lives until the return, so it spans the booster, the tokens and the count.
    const Settings::Batch together;
    // AddProp must come last: it runs only when the other checks have passed, and if it fails, no
    // tokens are taken.
    if (!prop || !CanExchange() || !prop->AddProp(kFromMysticShop, 1)) return false;
    MysticShopNow().Consume(row_->cost(), row_->id());
    ++exchanges_;
    PlayerLists::GetCouponItemList()->SaveCouponItemsInfo();
    return true;
}

const StaticRes* CouponItemInfo::GetIconRes() const {
    const FunctionPropInfo* prop = GetFunctionPropInfo();
    return prop && prop->GetShopItemInfo() ? prop->GetShopItemInfo()->GetIconStaticRes() : nullptr;
}

std::string CouponItemInfo::GetName() const {
    const FunctionPropInfo* prop = GetFunctionPropInfo();
    return prop ? prop->GetPropName() : "";
}

std::string CouponItemInfo::GetOwnStr() const {
    return std::to_string(exchanges_) + "/" + std::to_string(row_->own_num_limit());
}
