// A frame around the player's head, and whether they own it. Every change is saved at once.
#pragma once

#include <string>

#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "engine/base/Object.h"

class ActivityInfo;
class RecordFields;
class ShopItemInfo;
class StaticRes;

class HeadFrameInfo : public Object {
public:
    explicit HeadFrameInfo(const StaticHeadFrame* row) : row_(row), is_owned_(row->shop_item_id() == 0) {}

    const StaticHeadFrame* static_head_frame() const { return row_.get(); }
    std::string name() const { return "avatar" + std::to_string(row_->id()); }
    const StaticRes* GetIconRes() const;
    void Fields(RecordFields& fields);  // the fields that follow the id in the stored row

    // --- Getting it
    bool IsPurchase() const { return is_owned_; }
    void PurchaseHeadFrame(int source);  // `source`: reported to the growth engine, unless it's below 0
    void SetHeadFramePurchase() { PurchaseHeadFrame(-1); }
    ShopItemInfo* GetShopItemInfo() const;  // null: owned from the start
    bool has_red_mark() const { return has_red_mark_; }
    void SetHeadFrameRedMark(bool on);

    // --- Its release, and the event that gives it
    bool IsShowHeadFrame() const;
    bool IsActivityObtainWay() const { return row_->obtain_type() == 1; }
    bool IsHeadFrameHasObtainWay() const { return row_->obtain_way() > 0; }
    bool IsInObtainWayOpening() const;
    bool IsExceedObtainWay() const;  // no event will give it any more

private:
    ActivityInfo* GivingEvent() const;

    Ref<const StaticHeadFrame> row_;
    bool is_owned_, has_red_mark_ = false;
};
