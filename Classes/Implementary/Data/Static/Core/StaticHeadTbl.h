// The heads among which the player picks an avatar.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

class StaticHead final : public Row<StaticHead, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    // Of its values, only 1 has a meaning in this class: see IsSpineHead.
    COLUMN(int, type, "Type");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, obtain_type, "Obtain_Type");  // 1: through the activity of "Obtain_Way"
    COLUMN(int, obtain_way, "Obtain_Way");
    // Kept as the raw text; nothing in the row splits it or checks its form.
    COLUMN(std::string, open_data, "OpenData");  // "year|month|day"

public:
    bool IsSpineHead() const { return type_ == 1; }  // a head that moves
};

class StaticHeadTbl final : public RowTable<StaticHead> {
public:
    // The single suffix lets one channel amend the heads with a file of its own. Without an
    // ab_stem, test groups can't change them: LoadAbTestGroupData stops before it looks for
    // folders.
    StaticHeadTbl() : RowTable({.tag = "StaticHeadTbl", .channel_files = {"_china"}}) {}
    static StaticHeadTbl* SharedStaticHeadTbl();

    const StaticHead* static_head(int id) const { return Find(id); }
    const Rows& static_heads() const { return rows(); }
    int static_heads_size() const { return size(); }
};
