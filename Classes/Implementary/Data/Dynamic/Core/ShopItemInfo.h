// An item of the shop, and the player's part in it.
#pragma once

#include "engine/base/Object.h"

class BaseFoodInfo;
class EconomyInfo;
class MachineInfo;
class StaticShopItem;

class ShopItemInfo : public Object {
public:
    const StaticShopItem* static_shop_item() const;
    bool IsObjBaseFood() const;
    BaseFoodInfo* GetObjBaseFood() const;
    MachineInfo* GetObjMachine() const;
    EconomyInfo* GetEconomyInfo() const;
};
