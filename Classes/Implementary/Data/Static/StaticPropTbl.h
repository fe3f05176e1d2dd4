// Props of levels: those that the player moves by hand, and those for dressing up. Nothing loads them yet.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"
#include "engine/base/Math.h"

class StaticProp final : public Row<StaticProp, StaticEvent> {
    COLUMN(int, id, "ID");
    COLUMN(int, sub_type, "SubType");      // 1 moved by hand, 2 for dressing up
    COLUMN(int, sub_id, "SubID");          // the prop's row in the table of its sub-type
    COLUMN(IntLists, targets, "Targets");  // each: a kind of object, then ids of that kind
    COLUMN(IntList, sound_ids, "SoundID");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    EVENTS_COLUMN("HandleEvents");

public:
    static StaticProp* Create(int id);
    void GetTargets(int type, IntList& out) const;
    bool exist_target(int type, int id) const;
    EAudioId sound_id(int kind) const;  // 0 touch, 1 hit, 2 trigger, 3 all targets cleared
};

class StaticHandlerProp final : public Row<StaticHandlerProp, StaticEvent> {
    COLUMN(Rect, trigger_rect, "Trigger");
    COLUMN(Rect, display_rect, "DisplayRect");
    COLUMN(Rect, move_range, "MoveRange");  // as wide or high as the screen if its right or top edge is 0
    COLUMN(IntList, ani_ids, "AniID");
    COLUMN(IntList, skin_item_ids, "ShopItemID");
    EVENTS_COLUMN("HandleEvents");

public:
    int ani_id(int kind) const;  // 0 idle, 1 touch, 2 trigger, 3 hit, 4 release, 5 done
    EShopItemId skin_item_id(int index) const;
    void FitMoveRange(Vec2 screen);
};

class StaticCellProp final : public Row<StaticCellProp, StaticEvent> {
    EVENTS_COLUMN("HandleEvents");
};

class StaticPropTbl final : public RowTable<StaticProp> {
public:
    StaticPropTbl() : RowTable({.tag = "StaticPropTbl"}) {}
    static StaticPropTbl* SharedStaticPropTbl();

    // If a file can't be read, only its own props are missing.
    bool Load(const std::string& props, const std::string& handler_props, const std::string& dressup_props);
    void Clear() override;

    const StaticProp* static_prop(int id) const { return Find(id); }
    const Rows& static_props() const { return rows(); }
    const StaticHandlerProp* static_handler_prop(int class_id) const { return handler_props_.Find(class_id); }
    const auto& static_handler_props() const { return handler_props_.rows(); }
    const StaticCellProp* static_dressup_prop(int class_id) const { return dressup_props_.Find(class_id); }
    const auto& static_dressup_props() const { return dressup_props_.rows(); }

private:
    template <class Prop>
    struct OfClass : RowTable<Prop> {
        OfClass() : RowTable<Prop>({.tag = "StaticPropTbl", .key = "ClassID"}) {}
        using RowTable<Prop>::Find;
        using RowTable<Prop>::rows;
        void OnRowRead(Prop& prop) override;
    };

    OfClass<StaticHandlerProp> handler_props_;
    OfClass<StaticCellProp> dressup_props_;
};
