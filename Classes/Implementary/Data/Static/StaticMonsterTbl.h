// Monsters of levels, on which props act. Nothing loads them yet.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"
#include "Implementary/Data/Static/Core/StaticEvent.h"

// Describes a monster by its trigger rectangle, its animations and sounds, and its events. How
// often it can be hit or triggered has no column: both numbers are looked up among the event
// parameters at each call, so a change to the events can change them.
class StaticMonster final : public Row<StaticMonster, StaticEvent> {
    COLUMN(int, id, "ClassID");
    COLUMN(int, sub_type, "SubType");
    COLUMN(std::string, name, "Name");
    COLUMN(Rect, trigger_rect, "Trigger");
    COLUMN(IntList, ani_ids, "AniID");
    COLUMN(IntList, sound_ids, "SoundID");
    EVENTS_COLUMN("EventsParm");

public:
    static StaticMonster* Create(int id);
    int ani_id(int kind) const;                           // 0 trigger, 1 idle, 2 action, 3 hit, 4 done
    // The kinds are numbered differently from those of ani_id(): a hit is 0 here and 3 there, a
    // trigger 1 here and 0 there. Don't pass one kind to both.
    EAudioId sound_id(int kind) const;                    // 0 hit, 1 trigger, 2 done
    int hit_num() const { return GetEventParm(107, 1); }  // -1: it can't be hit
    int trigger_num() const { return GetEventParm(115, 1); }
};

class StaticMonsterTbl final : public RowTable<StaticMonster> {
public:
    StaticMonsterTbl() : RowTable({.tag = "StaticMonsterTbl", .key = "ClassID"}) {}
    static StaticMonsterTbl* SharedStaticMonsterTbl();

    const StaticMonster* static_monster(int class_id) const { return Find(class_id); }
    const Rows& static_monsters() const { return rows(); }
};
