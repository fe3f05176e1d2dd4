/*
 * Provides the shared table of monsters, makes single monsters by id, and reads animations and
 * sounds by their place in the row's lists.
 */
#include "Implementary/Data/Static/StaticMonsterTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticMonsterTbl)

StaticMonster* StaticMonster::Create(int id) {
    StaticMonster* monster = Row::Create();
    // The other columns stay as Row::Create() left them.
    monster->id_ = id;
    return monster;
}

int StaticMonster::ani_id(int kind) const { return EntryAt(ani_ids_, kind, "StaticMonster ani_id"); }
EAudioId StaticMonster::sound_id(int kind) const {
    return EntryAt(sound_ids_, kind, "StaticMonster sound_id");
}
