// A guest as the player has it: whether it was collected, and comes to the restaurant.
#pragma once

#include <cstdint>

#include "Implementary/Data/Dynamic/Core/WealthPackage.h"
#include "engine/base/Object.h"

class RecordFields;
class ShopItemInfo;
class StaticRes;
class StaticRole;

class RoleInfo : public Object {
public:
    explicit RoleInfo(const StaticRole* row);
    const StaticRole* static_role() const { return row_; }
    void Fields(RecordFields& fields);  // of the stored row, behind its id

    // --- Getting it. Every change is saved at once.
    bool IsPurchase() const { return is_owned_; }
    // `source` tells the growth engine from where; below 0: it isn't told.
    void PurchaseRole(int source);
    // Pays for one of its items in gems or costume coupons.
    static bool BuyCloth(EWealthType wealth, const ShopItemInfo* item);
    ShopItemInfo* GetShopItemInfo() const;  // none: owned from the start
    int chips() const { return chips_; }    // of lotteries, given in return for it
    void AddRoleChips(int num);
    void ResetRoleChips();
    bool IsActivityObtainWay() const;
    bool IsObtainWayOpening() const;  // an event that gives it runs now

    // --- Coming to the restaurant
    bool is_on_stage() const { return is_on_stage_; }
    void setComeStage(bool on_stage);
    // A new guest comes before others a few times: whether this is one, which then counts.
    bool UseNewRolePriorityNum();
    bool IsNeedMirror(bool left) const;  // to look there

    bool IsOpenDressUp() const;
    const StaticRes* GetHeadIconRes() const;

private:
    const StaticRole* row_;
    bool is_owned_ = false, is_on_stage_ = true;
    int worn_cloth_ = 0;  // its place in the row's list
    int chips_ = 0;
    int new_priority_ = 0;       // times still to come first
    int64_t purchase_time_ = 0;  // seconds since 1970
};
