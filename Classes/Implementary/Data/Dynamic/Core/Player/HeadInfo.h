// A head that the player can choose as an avatar. Every change is saved at once.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/Player/ObtainWay.h"
#include "engine/base/Object.h"

class RecordFields;
class ShopItemInfo;
class StaticHead;
class StaticRes;

class HeadInfo : public Object {
public:
    explicit HeadInfo(const StaticHead* row);
    const StaticHead* static_head() const { return row_; }
    void Fields(RecordFields& fields);

    int id() const;
    std::string name() const { return "avatar" + std::to_string(id()); }  // the head's name in guilds
    int GetHeadIconId() const;  // for a moving head, the id of its animation
    const StaticRes* GetIconRes() const;

    // --- Kinds
    bool IsSpineHead() const;
    bool IsFBHead() const { return id() == 29 || id() == 36; }
    bool IsSpringFestivalHead() const { return id() == 31; }
    bool IsOperationHead() const { return id() == 44; }
    static bool IsShowFBHead() { return !IsShowSpringFestivalHead(); }
    static bool IsShowSpringFestivalHead();

    // --- Getting it
    bool IsPurchase() const { return is_owned_; }
    void PurchaseHead(int source);  // `source`: reported to the growth engine, unless it's below 0
    void SetHeadPurchase() { PurchaseHead(-1); }
    ShopItemInfo* GetShopItemInfo() const;
    bool is_new() const { return is_new_; }
    void SetHeadRedMark(bool is_new);

    bool IsShowHead() const { return Way().IsReleased(); }
    bool IsHeadHasObtainWay() const { return Way().event_id > 0; }
    bool IsActivityObtainWay() const { return Way().IsByEvent(); }
    bool IsInObtainWayOpening() const;
    bool IsExceedObtainWay() const;  // no event will give it any more
    bool IsRankRewardHead() const;

private:
    ObtainWay Way() const;

    const StaticHead* row_;
    bool is_owned_, is_new_ = false;
};
