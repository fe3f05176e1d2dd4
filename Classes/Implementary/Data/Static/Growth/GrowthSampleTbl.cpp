/*
 * Chooses the row of each sample kind that suits an area, and flags it. The flag spreads from the
 * sample to its labels, their strategies and their solutions, so all of those tables and the area
 * table must be loaded before SetGrowthGroupFlag is called. GetUsedGrowthSample goes by the group
 * that UserInfo gives for the kind instead of an area code.
 */
#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Shared/Tools/RecordFields.h"

SHARED_TABLE(GrowthSampleTbl)

int GrowthSample::label_index(int label_cls_id) const {
    const auto found = std::ranges::find(label_cls_ids_, label_cls_id);
    return found == label_cls_ids_.end() ? -1 : static_cast<int>(found - label_cls_ids_.begin());
}

void GrowthSample::SetGroupFlag() {
    group_flag_ = true;
    // Labels pass the flag further down; ids without a row are skipped.
    for (int id : label_cls_ids_)
        if (GrowthLabel* row = GrowthLabelTbl::SharedGrowthLabelTbl()->growth_label_modify(id))
            row->SetGroupFlag();
}

void GrowthSample::OnlineFields(RecordFields& fields) {
    ListField(fields.Int(priority_).Int(default_label_id_), label_cls_ids_);
}

int GrowthSampleTbl::GetGrowthSampleGroupType(int kind, const std::string& area_code) {
    const GrowthArea* area = GrowthAreaTbl::SharedGrowthAreaTbl()->GetAreaFromCode(area_code);
    // An unknown country gets group 0, as does a kind that isn't listed below, which leads to the
    // row for any area.
    if (!area) return 0;
    return kind == GrowthSample::kActivation ? area->activation_group_type()
           : kind == GrowthSample::kRevenue  ? area->revenue_group_type()
           : kind == GrowthSample::kReferral ? area->referral_group_type()
                                             : 0;
}

const GrowthSample* GrowthSampleTbl::GetCurGrowthSample(int kind, const std::string& area_code) const {
    const int group = GetGrowthSampleGroupType(kind, area_code);
    const GrowthSample* for_any = nullptr;
    for (const auto& [id, row] : rows()) {
        if (row->sample_id() != kind) continue;
        // The row for any area is only remembered, while a row for the area's own group ends the
        // search. With rows for groups 0, 2 and 3, group 3 gets the third row and group 5 falls
        // back to the first.
        if (!for_any && row->group_type() == 0)
            for_any = row.get();
        else if (row->group_type() == group)
            return row.get();
    }
    // Null if the kind has neither a row for the group nor one for any area.
    return for_any;
}

void GrowthSampleTbl::SetGrowthGroupFlag(const std::string& area_code) {
    // The chosen row is const, so Find fetches it again by its id to change it. Flags of an
    // earlier area aren't cleared here.
    for (int kind = GrowthSample::kActivation; kind <= GrowthSample::kCampaign; ++kind)
        if (const GrowthSample* row = GetCurGrowthSample(kind, area_code)) Find(row->id())->SetGroupFlag();
}

bool GrowthSampleTbl::HasGroupFlags() const {
    return std::ranges::any_of(rows(), [](const auto& entry) { return entry.second->group_flag(); });
}

const GrowthSample* GrowthSampleTbl::GetUsedGrowthSample(int kind) const {
    const int group = User().GetAreaGroupFromSample(kind);
    return FindUsed([=](const GrowthSample& row) {
        // A stored group of 0 accepts a row of any group.
        return row.sample_id() == kind && (group == 0 || row.group_type() == group);
    });
}
