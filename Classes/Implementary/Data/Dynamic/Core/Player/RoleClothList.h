// The clothes of all guests.
#pragma once

#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class RoleClothList : public StoredList {
public:
    RoleClothList();
    void SaveRoleClothInfo();

    const IdMap<RoleClothInfo>& role_cloth_infos() const { return clothes_; }
    RoleClothInfo* role_cloth_infos(int id) const { return clothes_.Find(id); }
    // `index`: the place among the role's clothes; -1: what the role wears. Role -1 is the current one.
    RoleClothInfo* GetClothInfo(int role_id, int index) const;
    RoleClothInfo* GetRoleInfoForRoleID(int role_id) const;  // the role's first piece of clothing
    bool IsDressPurchase(int id) const;
    static int GetOpenLevelLimit();  // the level that opens the wardrobe

    // --- Reports to the growth engine
    static void HandleFeaturRoleClothesProcess(int role_id, int cloth_id, int action);
    static void HandleFeaturRoleClothesPop(int opened_by);

private:
    void Load() override;
    void Forget() override { clothes_.Clear(); }
    void TakeOverOldRecord();

    IdMap<RoleClothInfo> clothes_;
};
