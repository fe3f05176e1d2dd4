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
    // By its place among the role's. Role -1 is the current one, place -1 what it wears.
    RoleClothInfo* GetClothInfo(int role_id, int index) const;
    RoleClothInfo* GetRoleInfoForRoleID(int role_id) const;  // its first cloth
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
