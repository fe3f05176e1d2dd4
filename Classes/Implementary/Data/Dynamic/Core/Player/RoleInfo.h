// A guest as the player has it: whether it was collected, and comes to the restaurant.
#pragma once

#include <cstdint>

#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "engine/base/Object.h"

class RecordFields;
class RoleClothInfo;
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
    ShopItemInfo* GetShopItemInfo() const;  // none: owned from the start
    int64_t purchase_time() const { return purchase_time_; }
    int chips() const { return chips_; }  // of lotteries, given in return for it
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

    // --- Clothes, by their place in the row's list
    bool IsOpenDressUp() const;
    int worn_cloth() const { return worn_cloth_; }
    void SetCurRoleId(int place);  // puts them on, and saves
    int picked_cloth = 0;          // tried on in the wardrobe
    void ResetTempSelectClothId() { picked_cloth = worn_cloth_; }
    RoleClothInfo* GetClothInfo(int place) const;  // none: no such place
    RoleClothInfo* GetCurClothInfo() const { return GetClothInfo(worn_cloth_); }
    int GetClothIndex(const RoleClothInfo* cloth) const;  // -1: another role's
    bool IsHasNewCloth(bool = false) const;
    void SetClothMark(int place);  // they were looked at

    // What it shows, see ERoleAniType, in the clothes at a place or in those that it wears.
    int ani_id(int kind, int place) const;
    int ani_id(int kind) const { return ani_id(kind, worn_cloth_); }
    const StaticRes* GetHeadIconRes() const;

private:
    const StaticRole* row_;
    bool is_owned_ = false, is_on_stage_ = true;
    int worn_cloth_ = 0;
    int chips_ = 0;
    int new_priority_ = 0;       // times still to come first
    int64_t purchase_time_ = 0;  // seconds since 1970
};
