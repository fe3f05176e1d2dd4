/*
 * Provides the shared table of goods, makes single goods by id, and reads animations and sounds by
 * kind.
 */
#include "Implementary/Data/Static/StaticGoodTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticGoodTbl)

StaticGood* StaticGood::Create(int id) {
    StaticGood* good = Row::Create();
    // Only the id is set; the other columns stay as Row::Create() left them.
    good->id_ = id;
    return good;
}

int StaticGood::ani_id(int kind) const { return EntryAt(ani_ids_, kind, "StaticGood ani_id"); }
EAudioId StaticGood::sound_id(int kind) const { return EntryAt(sound_ids_, kind, "StaticGood sound_id"); }
