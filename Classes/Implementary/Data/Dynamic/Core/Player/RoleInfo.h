// One guest: whether the player has collected it, and whether it comes to the restaurant.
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
    void Fields(RecordFields& fields);  // the fields that follow the id in the stored row

    // --- Getting it. Every change is saved at once.
    bool IsPurchase() const { return is_owned_; }
    // `source`: reported to the growth engine, unless it's below 0.
    void PurchaseRole(int source);
    ShopItemInfo* GetShopItemInfo() const;  // null: owned from the start
    int64_t purchase_time() const { return purchase_time_; }
    int chips() const { return chips_; }  // won in lotteries; enough of them buy the guest
    void AddRoleChips(int num);
    void ResetRoleChips();
    bool IsActivityObtainWay() const;
    bool IsObtainWayOpening() const;  // an event that gives it runs now

    // --- Coming to the restaurant
    bool is_on_stage() const { return is_on_stage_; }
    void setComeStage(bool on_stage);
    // A new guest comes before others a few times. True: this guest had such a time left, and has used it.
    bool UseNewRolePriorityNum();
    bool IsNeedMirror(bool left) const;  // `left`: true for a guest who moves to the right

    // --- Clothes, by their place in the row's list
    bool IsOpenDressUp() const;
    int worn_cloth() const { return worn_cloth_; }
    void SetCurRoleId(int place);  // puts on the clothes at `place`, and saves
    int picked_cloth = 0;          // tried on in the wardrobe
    void ResetTempSelectClothId() { picked_cloth = worn_cloth_; }
    RoleClothInfo* GetClothInfo(int place) const;  // null: no such place
    RoleClothInfo* GetCurClothInfo() const { return GetClothInfo(worn_cloth_); }
    int GetClothIndex(const RoleClothInfo* cloth) const;  // -1: it belongs to another role
    bool IsHasNewCloth(bool = false) const;
    void SetClothMark(int place);  // clears the mark of new clothes

    // The id of an animation (ERoleAniType), in the clothes at `place` or in those that the guest wears.
    int ani_id(int kind, int place) const;
    int ani_id(int kind) const { return ani_id(kind, worn_cloth_); }
    const StaticRes* GetHeadIconRes() const;

private:
    const StaticRole* row_;
    bool is_owned_ = false, is_on_stage_ = true;
    int worn_cloth_ = 0;
    int chips_ = 0;
    int new_priority_ = 0;       // how many more times it comes before others
    int64_t purchase_time_ = 0;  // seconds since 1970
};
