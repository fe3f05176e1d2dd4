// Clothes of the roles.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

// A key that the table's file leaves out ends as 0 or empty, because LoadTblFunc starts such a row
// afresh. One that an override leaves out keeps the value it had.
class StaticCloth final : public Row<StaticCloth, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, type_id, "TypeID");
    COLUMN(int, role_id, "RoleID");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(std::string, skin_name, "SkinName");  // of the role's skeleton
    COLUMN(int, label_tip, "Label_Tip");
    COLUMN(int, frame_color, "Frame_Color");
    COLUMN(int, obtain_type, "Obtain_Type");  // 1: through the activity of "Obtain_Way"
    COLUMN(int, obtain_way, "Obtain_Way");
    COLUMN(IntList, cloth_ani_ids, "Cloth_AniIds");  // replace the role's own where they're above 0
    // Kept as plain text: no date is parsed or checked on loading.
    COLUMN(std::string, open_data, "OpenData");      // "year|month|day"
};

class StaticClothTbl final : public RowTable<StaticCloth> {
public:
    // The tag is also the table name that log lines about wrong cells show.
    StaticClothTbl()
        : RowTable(
              {.tag = "StaticClothTbl", .channel_files = {"_china"}, .online_name = "cloth_tbl_online"}) {}
    static StaticClothTbl* SharedStaticClothTbl();

    // Null if no row has the id. The row belongs to the table.
    const StaticCloth* static_cloth(int id) const { return Find(id); }
    const Rows& static_cloths() const { return rows(); }
    int static_cloths_size() const { return size(); }
};
