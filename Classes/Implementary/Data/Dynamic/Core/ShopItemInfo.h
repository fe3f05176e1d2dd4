// An item of the shop, and the player's part in it.
#pragma once

#include "engine/base/Object.h"

class BaseFoodInfo;
class EconomyInfo;
class MachineInfo;
class StaticRes;
class StaticShopItem;

class ShopItemInfo : public Object {
public:
    explicit ShopItemInfo(const StaticShopItem* row) : row_(row) {}
    const StaticShopItem* static_shop_item() const { return row_; }
    const StaticRes* GetIconStaticRes() const;
    bool IsObjBaseFood() const;
    BaseFoodInfo* GetObjBaseFood() const;
    MachineInfo* GetObjMachine() const;
    EconomyInfo* GetEconomyInfo() const;

    int count_ = 0;  // in the player's hands
private:
    const StaticShopItem* row_;
};
