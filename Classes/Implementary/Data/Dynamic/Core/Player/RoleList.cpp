/*
 * Holds one RoleInfo for each static role, together with the id of the current role. Load creates
 * the guests first and then lets ReadRoleInfo fill in their stored state. Saving writes everything
 * as one record: a special first row for the current role, then a row for each guest. The other
 * methods search or count the guests, mostly those that can be dressed up.
 */
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Log.h"

REGISTER_BUILT(RoleList)

namespace {

constexpr int kCurrent = -1;  // the row that holds the current role

}  // namespace

RoleList::RoleList() : StoredList(RecordId::kRole) {}

void RoleList::Load() {
    for (const auto& [id, row] : StaticRoleTbl::SharedStaticRoleTbl()->static_roles())
        roles_.Put(id, Make<RoleInfo>(row.get()));
    ReadRoleInfo();
    Logger::Dev("RoleList", "----cpp-----RoleList::Initialize");
}

void RoleList::Forget() {
    roles_.Clear();
    // The same value as in a fresh list; otherwise a later load without a stored record would keep
    // the previous current role.
    cur_role_id_ = 1;
}

void RoleList::SaveRoleInfo() {
    std::vector<RoleInfo*> rows = role_infos();
    // The null entry stands for the current role and becomes the first row: with role 7 current,
    // that row holds -1 and 7. The callback below must therefore check for null before it uses a
    // role.
    rows.insert(rows.begin(), nullptr);
    Store(RecordFields::WriteRows(
        rows,
        [this](RecordFields& fields, RoleInfo* role) {
            if (role)
                role->Fields(fields.AddInt(role->static_role()->id()));
            else
                fields.AddInt(kCurrent).AddInt(cur_role_id_);
        },
        kRowsBySemicolon));
}

bool RoleList::ReadRoleInfo() {
    return RecordFields::ReadRows(
        Stored(),
        [this](RecordFields& fields) {
            // The first number decides what the row is. A row whose id has no static role is
            // skipped, and since saving writes only known roles, it is gone after the next save.
            const int id = fields.NextInt();
            if (id == kCurrent)
                cur_role_id_ = fields.NextInt();
            else if (RoleInfo* role = roles_.Find(id))
                role->Fields(fields);
        },
        kRowsBySemicolon);
}

RoleInfo* RoleList::role_for_index(int index) const {
    // `index` is a position in the map, not a role id. One below 0 or past the end is logged and
    // gives null.
    if (index >= 0 && index < static_cast<int>(roles_.size())) return (roles_.begin() + index)->second;
    LogFault("role_for_index: asked for role %d of %zu", index, roles_.size());
    return nullptr;
}

std::vector<RoleInfo*> RoleList::role_infos() const {
    std::vector<RoleInfo*> roles;
    for (const auto& [id, role] : roles_) roles.push_back(role);
    return roles;
}

void RoleList::SetCurRoleId(int id) {
    // The id isn't compared with the known roles; it is stored as given.
    cur_role_id_ = id;
    SaveRoleInfo();
}

int RoleList::GetCanShowDressUpRole(std::vector<int>& out) const {
    // `out` may already hold ids, so only the added ones are counted: 2 before and 5 after returns
    // 3.
    const size_t before = out.size();
    for (const auto& [id, role] : roles_)
        if (role->IsOpenDressUp()) out.push_back(id);
    return static_cast<int>(out.size() - before);
}

int RoleList::GetRoleNumPurchase() const {
    return static_cast<int>(std::count_if(roles_.begin(), roles_.end(), [](const auto& entry) {
        // An owned guest that can't be dressed up yet isn't counted.
        return entry.second->IsPurchase() && entry.second->IsOpenDressUp();
    }));
}

bool RoleList::CanShowMapDressUpMark() const {
    return std::any_of(roles_.begin(), roles_.end(), [](const auto& entry) {
        return entry.second->IsOpenDressUp() && entry.second->IsHasNewCloth();
    });
}

std::string RoleList::GetRoleCurSkinName(int id) const {
    const RoleInfo* role = roles_.Find(id);
    const RoleClothInfo* cloth = role ? role->GetCurClothInfo() : nullptr;
    // An unknown role and a role without clothes at its place both give an empty name.
    return cloth ? cloth->static_cloth()->skin_name() : "";
}
