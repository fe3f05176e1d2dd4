// Props that act on the game: boosters of levels, energy, vouchers, and chips of other features.
#pragma once

#include <algorithm>
#include <initializer_list>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

using EFunctionPropAniType = int;       // 0 idle, 1 trigger, 2 scene
using EFunctionPropTipsResIndex = int;  // 0 icon, 1 target, 2 gain

class FunctionProp final : public Row<FunctionProp> {
    COLUMN(int, id, "ID");
    COLUMN(int, sub_type, "SubType");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");  // the item that counts how many the player has
    COLUMN(int, buy_num, "BuyNum");               // props in a purchase; for timed props, minutes or seconds
    COLUMN(int, default_num, "DefaultNum");       // given at the first start
    COLUMN(int, level_id_limit, "LevelIDLimit");  // the level that opens it
    COLUMN(EStringId, describe_id, "DescribeID");
    COLUMN(IntList, ani_ids, "AniIds");
    COLUMN(EAudioId, audio_id, "AudioID");
    COLUMN(EStringId, tips_id, "TipsID");
    COLUMN(IntList, tips_res_ids, "TipsResIds");  // empty: no tip while loading

public:
    bool is_revive_type() const { return sub_type_ == 0; }
    bool is_attach_type() const { return sub_type_ == 1; }  // taken into a level
    bool is_moment_type() const { return sub_type_ == 2; }  // used in a level
    bool is_energy_type() const { return sub_type_ == 3; }
    bool is_attach_timer_type() const { return sub_type_ == 4; }
    bool is_attach_keep_type() const { return sub_type_ == 5; }
    bool is_element_badge_type() const { return sub_type_ == 6; }
    bool is_element_role_chip_type() const { return sub_type_ == 7; }
    bool is_element_cloth_chip_type() const { return sub_type_ == 8; }
    bool is_element_sezi_type() const { return sub_type_ == 9; }  // dice
    bool is_voucher_type() const { return sub_type_ == 10; }
    bool is_main_type() const { return is_revive_type() || is_attach_type() || is_tangguo_prop(); }
    bool is_tangguo_prop() const { return id_ == 6; }  // sweets
    bool is_cake_prop() const { return id_ == 8; }

    std::string describe() const;

    int ani_id(EFunctionPropAniType kind) const;
    int ani_idle_id() const { return ani_id(0); }
    int ani_trigger_id() const { return ani_id(1); }
    int ani_scene_id() const { return ani_id(2); }
    bool exsit_ani_idle_id() const { return ani_idle_id() != 0; }
    bool exsit_ani_trigger_id() const { return ani_trigger_id() != 0; }
    bool exsit_ani_scene_id() const { return ani_scene_id() != 0; }

    int tips_res_ids_size() const { return static_cast<int>(tips_res_ids_.size()); }
    int tips_res_id(EFunctionPropTipsResIndex index) const;
    int tips_icon_res_id() const { return tips_res_id(0); }
    int tips_target_res_id() const { return tips_res_id(1); }
    int tips_gain_res_id() const { return tips_res_id(2); }
};

class FunctionPropTbl final : public RowTable<FunctionProp> {
public:
    FunctionPropTbl()
        : RowTable({.tag = "FunctionPropTbl",
                    .channel_files = {"_china", "_amazon", "_gp"},
                    .online_name = "function_prop_tbl_online"}) {}
    static FunctionPropTbl* SharedFunctionPropTbl();

    const FunctionProp* function_prop(int id) const { return Find(id); }
    const Rows& function_props() const { return rows(); }
    int function_props_size() const { return size(); }
    void GetFunctionPropsForTipsRes(std::vector<const FunctionProp*>& out) const;

    // --- Groups of ids, with or without a row
    static bool IsEnergyProp(int id) { return Is(id, {9, 10, 11, 12, 22, 23, 31}); }
    static bool IsBadgeProp(int id) { return id == 24; }
    static bool IsRoleChip(int id) { return id == 25; }
    static bool IsClothChip(int id) { return id == 26; }
    static bool IsSezi(int id) { return id == 27; }
    static bool Is5MinAttachKeepProp(int id) { return Is(id, {32, 33, 34, 35}); }

private:
    static bool Is(int id, std::initializer_list<int> ids) {
        return std::find(ids.begin(), ids.end(), id) != ids.end();
    }
};
