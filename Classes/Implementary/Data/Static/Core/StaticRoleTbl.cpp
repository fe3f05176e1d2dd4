/*
 * Picks a role's animation or sound by kind; the kind is the index into the row's list, counted
 * from 0.
 */
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticRoleTbl)

int StaticRole::ani_id(ERoleAniType kind) const { return EntryAt(ani_ids_, kind, "StaticRole ani_id"); }

EAudioId StaticRole::audio_id(ERoleAudioType kind) const {
    return EntryAt(audio_ids_, kind, "StaticRole audio_id");
}
