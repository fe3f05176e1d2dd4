/*
 * Turns an animation's number into its name through the animation table.
 */
#include "Implementary/Data/Static/Assets/AniRef.h"

#include "Implementary/Data/Static/Assets/AniTbl.h"

AniRef::AniRef(int id) : id(id) {
    const Ani* row = AniTbl::SharedAniTbl()->ani(id);
    // Without a row, name stays empty and known false, but id keeps the number asked for.
    if (!row) return;
    name = row->ani_name();
    known = true;
}
