#include "Implementary/Data/Static/Core/StaticRoleTbl.h"

#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticRoleTbl)

int StaticRole::ani_id(ERoleAniType kind, int cloth_index) const {
    const RoleClothInfo* worn = UserInfo::GetRoleClothList()->GetClothInfo(id_, cloth_index);
    const StaticCloth* cloth = worn ? worn->static_cloth() : nullptr;
    const int of_cloth = cloth ? EntryOr0(cloth->cloth_ani_ids(), kind) : 0;
    return of_cloth > 0 ? of_cloth : EntryAt(ani_ids_, kind, "StaticRole ani_id");
}

EAudioId StaticRole::audio_id(ERoleAudioType kind) const {
    return EntryAt(audio_ids_, kind, "StaticRole audio_id");
}
