// One piece of clothing, and whether the player owns it. Every change is saved at once.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/Player/ObtainWay.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "engine/base/Object.h"

class RecordFields;
class RoleInfo;
class ShopItemInfo;
class StaticCloth;
class StaticRes;

class RoleClothInfo : public Object {
public:
    explicit RoleClothInfo(const StaticCloth* row);
    const StaticCloth* static_cloth() const { return row_; }
    void Fields(RecordFields& fields);

    const std::string& skin_name() const;
    const StaticRes* GetIconRes() const;
    RoleInfo* GetRoleInfo() const;
    int GetClothIndexInRole() const;

    // --- Getting it
    bool is_status_purchase() const { return is_owned_; }
    void SetOwned(bool owned) { is_owned_ = owned || IsDefault(); }  // for reading records: doesn't save
    void PurchaseCloth(int source);  // `source`: reported to the growth engine, unless it's below 0
    ShopItemInfo* GetShopItemInfo() const;
    int chips() const { return chips_; }
    void AddClothChips(int chips);
    void ResetClothChips() { AddClothChips(-chips_); }

    bool IsShowCloth() const { return Way().IsReleased(); }
    bool IsClothHasObtainWay() const { return Way().event_id > 0; }
    bool IsActivityObtainWay() const { return Way().IsByEvent(); }
    bool IsObtainWayOpening() const;  // an event that gives it runs now

    // --- While it is new
    bool is_new() const { return is_new_; }  // not looked at yet
    void SetClothRedMark(bool is_new);
    int new_priority() const { return new_priority_; }  // how many more times the guest in it comes first
    bool UseNewClothPriorityNum();

private:
    bool IsDefault() const { return skin_name() == "skin1"; }
    ObtainWay Way() const;

    const StaticCloth* row_;
    bool is_owned_, is_new_;
    int chips_ = 0, new_priority_ = 0;
};
