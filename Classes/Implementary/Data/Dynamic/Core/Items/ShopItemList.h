// All items that can be bought or handed out: which are unlocked, and how many the player holds.
//
// Every change is saved at once, together with the payment for it.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/Items/GameItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "Implementary/Data/Static/Core/IdMap.h"

using EGameObjectType = int;  // what an item grants, such as 16 for a food and 17 for a machine

class ShopItemList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    void Reset();  // sets all items to what the records say

    // --- Records: ids of what was unlocked for good, and stacks
    void ReadRecords();
    void ReadItemStack();
    void SaveRecords() const;
    void SaveItemStack() const;
    // Whether the stacks of another save hold something that this one lacks.
    bool CheckItemsNeedDiscover(const std::string& other) const;

    // --- Items
    ShopItemInfo* shopitem_info(EShopItemId id) const { return items_.Find(id); }
    ShopItemInfo* shopitem_info_for_index(int index) const;
    ShopItemInfo* GetObjLockShopItem(EGameObjectType type) const;  // the first locked one
    int GetUnlockShopItemNum(EGameObjectType type) const;
    void GetObjShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const;
    void GetObjUnlockShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const;
    void GetObjStackShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const;

    // --- Unlocking. False if the item can't be had or paid, or is already unlocked and `num` is 0.
    bool IsLock(EShopItemId id) const;
    // Pays, then unlocks the item for good, for this run or not at all, as its row says.
    bool Unlock(EShopItemId id, int num);
    // Pay in the currency of the function's name, whatever the row says, for each of `num` items. Gems and
    // coupons are paid only once, unless `pay_per_item`.
    bool UnlockForCoin(EShopItemId id, int num) { return UnlockFor(kWealthCoin, id, num, num); }
    bool UnlockForCrystal(EShopItemId id, int num) { return UnlockFor(kWealthCrystal, id, num, num); }
    bool UnlockForGem(EShopItemId id, int num, bool pay_per_item) {
        return UnlockFor(kWealthGem, id, num, pay_per_item ? num : 1);
    }
    bool UnlockForCostumeCoupon(EShopItemId id, int num, bool pay_per_item) {
        return UnlockFor(kWealthCostumeCoupon, id, num, pay_per_item ? num : 1);
    }
    // Pays for a guest, clothes, a head or a head frame, in gems or costume coupons.
    bool PayToCollect(EWealthType wealth, const ShopItemInfo* item);
    bool ForceUnlock(EShopItemId id, bool record);  // without payment
    void Relock(EShopItemId id);
    void ResetTempUnlock();

    bool IsRecordExistId(EShopItemId id) const;
    void UpdateRecord(EShopItemId id);
    void RemoveRecord(EShopItemId id);

    // --- Stacks
    int GetItemStack(EShopItemId id) const;
    bool IsItemStackExistId(EShopItemId id) const { return stacks_.count(id) != 0; }
    bool AddStackOnly(EShopItemId id, int num, bool is_paid = false);  // see ShopItemInfo::AddStack
    bool ConsumeStack(EShopItemId id, int num);
    bool ConsumeStack(ShopItemInfo* item, int num);
    bool ConsumeItemsStack(const std::vector<GameItemInfo>& items);  // all of them or none
    void RecoverStack(EShopItemId id, int num);
    void ResetStack(EShopItemId id);
    void RemoveItemStack(EShopItemId id);
    void UpdateItemStack(const ShopItemInfo* item);  // notes its stack for SaveItemStack

    // Tells the growth engine of a food or machine that got another level.
    static void CollectItemLevelUpFeature(const ShopItemInfo* item, int value);

private:
    ShopItemInfo* Item(EShopItemId id, const char* caller) const;  // logs an unknown id
    bool UnlockFor(EWealthType wealth, EShopItemId id, int num, int times);
    void UnlockForGood(ShopItemInfo& item, int num);
    void StoreStack(const ShopItemInfo* item);
    template <class Check>
    void Collect(EGameObjectType type, std::vector<ShopItemInfo*>& out, Check check) const;

    IdMap<ShopItemInfo> items_;
    std::vector<int> unlocked_ids_;  // in the order of unlocking
    std::map<int, int> stacks_;
};
