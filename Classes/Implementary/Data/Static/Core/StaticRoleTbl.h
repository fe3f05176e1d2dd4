// The people of the restaurant: guests in the levels, whom the player collects and dresses.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

// What a role shows and sounds like: 0 idle, 1 happy, 2 unhappy, 3 angry, 4 its order timed out, 5 got a
// dish, 6 got all, 7 comes in, 8 leaves content, 9 leaves without its order.
using ERoleAniType = int;
using ERoleAudioType = int;

class StaticRole final : public Row<StaticRole, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, role_id, "RoleID");  // the role that this row varies for an event; usually the row's own id
    COLUMN(int, party_id, "PartyID");
    COLUMN(int, character_id, "CharacterID");
    COLUMN(int, map_id, "MapID");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    COLUMN(IntList, audio_ids, "AudioIds");
    COLUMN(IntList, ani_ids, "AniIds");
    COLUMN(int, res_id, "ResID");
    COLUMN(int, orientation_type, "OrientationType");
    COLUMN(int, head_icon_id, "HeadIconID");
    COLUMN(OnUnlessSet, is_open_dress_up, "IsOpenDressUp");  // off: a guest only in its own city
    COLUMN(IntList, cloth_ids, "ClothIds");
    COLUMN(std::string, open_data, "OpenData");  // "year|month|day"
    COLUMN(int, obtain_type, "Obtain_Type");     // 1: through an activity
    COLUMN(IntList, obtain_way, "Obtain_Way");

public:
    int ani_id(ERoleAniType kind) const;  // without regard to clothes, see RoleInfo
    EAudioId audio_id(ERoleAudioType kind) const;

    bool is_orientation_front() const { return orientation_type_ == 0; }
    bool is_orientation_left() const { return orientation_type_ == 1; }
    bool is_orientation_right() const { return orientation_type_ == 2; }
};

class StaticRoleTbl final : public RowTable<StaticRole> {
public:
    StaticRoleTbl()
        : RowTable({.tag = "StaticRoleTbl",
                    .channel_files = {"_china"},
                    .online_name = "static_role_tbl_online"}) {}
    static StaticRoleTbl* SharedStaticRoleTbl();

    const StaticRole* static_role(int id) const { return Find(id); }
    const Rows& static_roles() const { return rows(); }
    int static_roles_size() const { return size(); }
};
