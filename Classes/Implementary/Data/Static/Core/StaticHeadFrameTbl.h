// Frames around the player's head.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

class StaticHeadFrame final : public Row<StaticHeadFrame, StaticEvent> {
    COLUMN(int, id, "ID");
    // Held as OnUnlessSet rather than a plain bool, so a row's value goes through that type's own
    // rule for an absent column.
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, obtain_type, "Obtain_Type");  // 1: through the activity of "Obtain_Way"
    COLUMN(int, obtain_way, "Obtain_Way");
    // Stays text here; whoever needs the date has to split it at the bars.
    COLUMN(std::string, open_data, "OpenData");  // "year|month|day"
    COLUMN(int, ani_id, "AniID");
    COLUMN(EStringId, name_id, "NameID");
    COLUMN(EStringId, desc_id, "DescID");  // "#" in the text stands for the name
};

class StaticHeadFrameTbl final : public RowTable<StaticHeadFrame> {
public:
    // On the matching channel, ModifyFile puts "_china" before the dot of the table's path. No
    // ab_stem is given, so LoadAbTestGroupData returns false at once for this table.
    StaticHeadFrameTbl() : RowTable({.tag = "StaticHeadFrameTbl", .channel_files = {"_china"}}) {}
    static StaticHeadFrameTbl* SharedStaticHeadFrameTbl();

    const StaticHeadFrame* static_head_frame(int id) const { return Find(id); }
    const Rows& static_head_frames() const { return rows(); }
    int static_head_frame_size() const { return size(); }
};
