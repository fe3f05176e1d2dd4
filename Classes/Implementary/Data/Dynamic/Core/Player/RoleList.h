// The guests that the player collects, and the one that stands for the player.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class RoleList : public StoredList {
public:
    RoleList();
    bool ReadRoleInfo();  // false: nothing is stored
    void SaveRoleInfo();

    RoleInfo* role(int id) const { return roles_.Find(id); }
    RoleInfo* role_for_index(int index) const;
    std::vector<RoleInfo*> role_infos() const;
    int cur_role_id() const { return cur_role_id_; }
    void SetCurRoleId(int id);

    int GetCanShowDressUpRole(std::vector<int>& out) const;  // ids of those that can be dressed; how many
    int GetRoleNumPurchase() const;                          // how many of them are owned
    bool CanShowMapDressUpMark() const;                      // whether one of them has new clothes
    std::string GetRoleCurSkinName(int id) const;            // of the role's skeleton; empty: its own

private:
    void Load() override;
    void Forget() override;

    IdMap<RoleInfo> roles_;
    int cur_role_id_ = 1;
};
