// An item of the shop table, whether the player has unlocked it, and how many they hold. Items are what the
// game prices and hands out: the stock of a prop, one level of a machine or food, a decoration, a guest.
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
    EconomyInfo* GetEconomyInfo() const;  // its price; null: it has none
    const StaticRes* GetIconStaticRes() const;
    std::string GetItemName() const;

    void Reset();
    bool is_unlocked() const { return is_unlocked_; }
    void SetUnlocked(bool unlocked) { is_unlocked_ = unlocked; }
    // Unlocked and not looked at since.
    bool is_new() const { return is_new_; }
    void Use() { is_new_ = false; }
    // Unlocks the item and, for `num` above 0, adds `num` to its stack, which ShopItemList then saves. True:
    // something has changed.
    bool Unlock(int num);
    bool CanGet() const;  // whether the player can get it, or more of it

    // --- How many the player holds
    int stack() const { return stack_; }
    void SetStack(int num) { stack_ = num; }  // as read from the record
    bool HasStack() const { return stack_ > 0; }
    bool IsStackMax() const;
    // Adds `num`, but only up to the stack's limit; what was paid with money is added in full. True: the
    // stack grew.
    bool AddStack(int num, bool is_paid = false);
    bool ConsumeStack(int num);  // takes all `num`, or nothing and returns false
    void RecoverStack(int num);  // sets the stack to `num`, or to its limit if that's less
    bool ResetStack();

    // --- The object that the item stands for; null if it is of another kind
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
