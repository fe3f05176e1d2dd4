// Goods of levels. Nothing loads them yet.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

// Describes a good by its trigger rectangle, its animations and sounds, the ids of related data,
// and its events. Row is given StaticEvent as well, to go with the events column. A kind is a
// place in a list, so the order of the entries in the data matters.
class StaticGood final : public Row<StaticGood, StaticEvent> {
    COLUMN(int, id, "ClassID");
    COLUMN(std::string, name, "Name");
    COLUMN(Rect, trigger_rect, "Trigger");
    COLUMN(IntList, ani_ids, "AniID");
    COLUMN(IntList, sound_ids, "SoundID");
    COLUMN(int, random_id, "RandomID");
    COLUMN(EShopItemId, shop_item_id, "ShopItemID");
    COLUMN(int, mission_id, "MissionID");
    EVENTS_COLUMN("EventsParm");

public:
    static StaticGood* Create(int id);
    int ani_id(int kind) const;         // `kind`: 0 to 5
    // There are fewer kinds of sound than of animation, so a kind that suits ani_id() may lie
    // outside this list.
    EAudioId sound_id(int kind) const;  // `kind`: 0 to 3
};

class StaticGoodTbl final : public RowTable<StaticGood> {
public:
    StaticGoodTbl() : RowTable({.tag = "StaticGoodTbl", .key = "ClassID"}) {}
    static StaticGoodTbl* SharedStaticGoodTbl();

    const StaticGood* static_good(int class_id) const { return Find(class_id); }
    const Rows& static_goods() const { return rows(); }
};
