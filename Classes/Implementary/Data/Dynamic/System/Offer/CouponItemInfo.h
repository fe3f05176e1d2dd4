// A booster that the mystic shop gives for tokens, a limited number of times while the shop is open.
#pragma once

#include <string>

#include "Implementary/Data/Static/System/StaticCouponShopTbl.h"
#include "engine/base/Object.h"

class FunctionPropInfo;
class RecordFields;
class StaticRes;

class CouponItemInfo : public Object {
public:
    explicit CouponItemInfo(const StaticCouponShopItem* row) : row_(row) {}

    const StaticCouponShopItem* static_coupon_item() const { return row_.get(); }
    FunctionPropInfo* GetFunctionPropInfo() const;
    void Fields(RecordFields& fields);
    void ClearItemInfo();

    bool HasStock() const { return stock_ > 0; }
    bool IsOwnNumFull() const { return exchanges_ >= row_->own_num_limit(); }
    bool IsPropStockMax() const;  // the player can't hold another one
    bool CanConsume() const;      // the tokens suffice
    // The tokens for all exchanges left.
    int CostOfRest() const { return (row_->own_num_limit() - exchanges_) * row_->cost(); }
    bool CanExchange() const { return HasStock() && !IsOwnNumFull() && CanConsume(); }
    bool Exchange();  // false if the player can't get the item

    const StaticRes* GetIconRes() const;
    std::string GetName() const;
    std::string GetOwnStr() const;  // "3/5"
    std::string GetTotalStr() const { return std::to_string(stock_); }
    std::string GetCostStr() const { return std::to_string(row_->cost()); }

private:
    static constexpr int kStock = 1000;

    Ref<const StaticCouponShopItem> row_;
    int exchanges_ = 0;
    int stock_ = kStock;  // on purpose, exchanges don't lower it
};
