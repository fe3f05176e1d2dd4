/*
 * Builds one RoleClothInfo for each static row, lays the stored state over them and then takes
 * over the record in the older format, if there is one. The clothes live in clothes_, and others
 * get plain pointers to them. Lookups by role and place go through RoleList to the RoleInfo, which
 * turns the place into an id and comes back to this list for the object.
 */
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/NumberedRows.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(RoleClothList)

RoleClothList::RoleClothList() : StoredList(RecordId::kRoleCloth) {}

void RoleClothList::Load() {
    for (const auto& [id, row] : StaticClothTbl::SharedStaticClothTbl()->static_cloths())
        clothes_.Put(id, Make<RoleClothInfo>(row.get()));
    // The clothes must be in clothes_ by now: both this step and the takeover only update existing
    // objects, and the takeover finds them through the roles.
    ReadNumberedRows(Stored(), clothes_);
    TakeOverOldRecord();
}

// Early versions stored a row for each role, with a list of its clothes.
void RoleClothList::TakeOverOldRecord() {
    const std::string old = Records().GetStringRecord(RecordId::kRoleClothOld);
    if (old.empty()) return;
    Utils::Rows<std::string> rows;
    Utils::SplitString2d(old, rows, "[", "]", ";");
    // Goes on only if there are no rows or the first one starts with -1. With any other first
    // number the old record is left as it is.
    if (!rows.empty() && (rows[0].empty() || Utils::ToInt(rows[0][0]) != -1)) return;
    for (const auto& row : rows) {
        // Rows with fewer than three fields or with an unknown role are skipped.
        const RoleInfo* role =
            row.size() < 3 ? nullptr : PlayerLists::GetRoleList()->role(Utils::ToInt(row[0]));
        if (!role) continue;
        std::vector<int> lacks;
        Utils::SplitStringToInt(row[2], lacks, "(", ")", "|");
        // A 0 means that the clothes at that place are owned: "0|1|0" grants places 0 and 2. Other
        // numbers take nothing away, so what the new record already grants stays. SetOwned doesn't
        // save, which leaves one save for the end.
        for (int place = 0; place < std::ssize(lacks); ++place)
            if (RoleClothInfo* cloth = role->GetClothInfo(place); cloth && lacks[place] == 0)
                cloth->SetOwned(true);
    }
    Settings::Batch batch;
    // Without the old record, the next load leaves this method at its first check, so the takeover
    // happens once.
    Records().DeleteRecordForKey(RecordId::kRoleClothOld);
    SaveRoleClothInfo();
}

// Writes all clothes as one record, so a change to a single piece stores every row again.
void RoleClothList::SaveRoleClothInfo() { Store(WriteNumberedRows(clothes_)); }

RoleClothInfo* RoleClothList::GetClothInfo(int role_id, int index) const {
    const RoleList& roles = *PlayerLists::GetRoleList();
    const RoleInfo* role = roles.role(role_id == -1 ? roles.cur_role_id() : role_id);
    if (!role) return nullptr;
    return index == -1 ? role->GetCurClothInfo() : role->GetClothInfo(index);
}

RoleClothInfo* RoleClothList::GetRoleInfoForRoleID(int role_id) const {
    for (const auto& [id, cloth] : clothes_)
        if (cloth->static_cloth()->role_id() == role_id) return cloth.get();
    return nullptr;
}

bool RoleClothList::IsDressPurchase(int id) const {
    const RoleClothInfo* cloth = clothes_.Find(id);
    // An id without clothes counts as not owned.
    return cloth && cloth->is_status_purchase();
}

int RoleClothList::GetOpenLevelLimit() { return ConstantValue(ConstantId::kClothesLevel); }

void RoleClothList::HandleFeaturRoleClothesProcess(int role_id, int cloth_id, int action) {
    Growth().Report(
        FeatureId::kClothesProgress,
        {{ParamId::kRole, role_id}, {ParamId::kCloth, cloth_id}, {ParamId::kClothAction, action}});
}

void RoleClothList::HandleFeaturRoleClothesPop(int opened_by) {
    constexpr int kWardrobe = 3;
    Growth().Report(FeatureId::kFeaturePop,
                    {{ParamId::kFeatureKind, kWardrobe}, {ParamId::kOpenedBy, opened_by}});
}
