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

    int GetCanShowDressUpRole(std::vector<int>& out) const;  // adds the ids of roles that can be dressed
    int GetRoleNumPurchase() const;                          // how many roles that can be dressed are owned
    bool CanShowMapDressUpMark() const;            // true: a role that can be dressed has new clothes
    std::string GetRoleCurSkinName(int id) const;  // the skin of its clothes; empty: the skeleton's own

private:
    void Load() override;
    void Forget() override;

    IdMap<RoleInfo> roles_;
    int cur_role_id_ = 1;
};
