// An item of the shop table, and the player's part in it. Items are what the game prices and hands out: the
// stock of a prop, one level of a machine or food, a decoration, a guest.
#pragma once

#include <string>

#include "engine/base/Object.h"

class BaseFoodInfo;
class DecorateInfo;
class EconomyInfo;
class MachineInfo;
class StaticRes;
class StaticShopItem;

class ShopItemInfo : public Object {
public:
    explicit ShopItemInfo(const StaticShopItem* row) : row_(row) { Reset(); }
    const StaticShopItem* static_shop_item() const { return row_; }
    EconomyInfo* GetEconomyInfo() const;  // its price; none: it has none
    const StaticRes* GetIconStaticRes() const;
    std::string GetItemName() const;

    void Reset();
    bool is_unlocked() const { return is_unlocked_; }
    void SetUnlocked(bool unlocked) { is_unlocked_ = unlocked; }
    // Unlocked and not looked at since.
    bool is_new() const { return is_new_; }
    void Use() { is_new_ = false; }
    // Unlocks it and, for `num` above 0, adds to its stack, which the list then saves. Whether that changed
    // anything.
    bool Unlock(int num);
    bool CanGet() const;  // more of it

    // --- How many the player holds
    int stack() const { return stack_; }
    void SetStack(int num) { stack_ = num; }  // as stored
    bool HasStack() const { return stack_ > 0; }
    bool IsStackMax() const;
    // Up to what one can hold, unless money was paid for them; whether it grew.
    bool AddStack(int num, bool is_paid = false);
    bool ConsumeStack(int num);  // all of them or false
    void RecoverStack(int num);  // to so many, as far as one can hold them
    bool ResetStack();

    // --- What it stands for; none: something else
    bool IsObjBaseFood() const;
    bool IsObjMachine() const;
    bool IsObjGuest() const;
    BaseFoodInfo* GetObjBaseFood() const;
    MachineInfo* GetObjMachine() const;
    DecorateInfo* GetObjDecorate() const;

private:
    bool HasStackLimit() const;

    const StaticShopItem* row_;
    bool is_unlocked_ = false, is_new_ = false;
    int stack_ = 0;
};
