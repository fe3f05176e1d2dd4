/*
 * Builds an entry for each label id, lays the online or stored override over the entries, and
 * finds them by label id or by the id of a table row. It also translates a label into the values
 * with which a move is reported.
 */
#include "Implementary/Data/Dynamic/Growth/LabelList.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"

REGISTER_BUILT(LabelList)

namespace {

const OverrideForm kLabelRows{.record = RecordId::kOnlineLabels,
                              .id_key = "LabelID",
                              .keys = {"TriggerType", "Conditions", "StrategiesIds", "SolutionsIndexes"},
                              .blank = "+0*[]*{}*{}-"};

}  // namespace

LabelList::LabelList() = default;
LabelList::~LabelList() = default;

void LabelList::Initialize() {
    Clear();
    for (int id = 1; id <= GrowthLabel::kCount; ++id)
        labels_.Put(id, Make<LabelInfo>(GrowthLabelTbl::SharedGrowthLabelTbl()->GetUsedGrowthLabel(id)));
    Overrides(kLabelRows, labels_).Apply(Overrides::OnlineTable(OnlineId::kLabels));
}

void LabelList::Clear() { labels_.Clear(); }
void LabelList::ClearOnlineInfo() { Overrides::ClearStored(kLabelRows.record); }

LabelInfo* LabelList::label(int label_id) const {
    LabelInfo* found = labels_.Find(label_id);
    return found && found->growth_label() ? found : nullptr;
}

LabelInfo* LabelList::label_for_clsid(int id) const {
    const GrowthLabel* row = GrowthLabelTbl::SharedGrowthLabelTbl()->growth_label(id);
    // The row only supplies the label id, so the entry returned may hold another row than the one
    // asked for.
    return row ? label(row->label_id()) : nullptr;
}

LabelList::Move LabelList::MoveInto(int label_id) {
    // Label 9 is reported as revenue value 9 - 5 = 4. Labels 17 and 18, and 0 for no label, give
    // the empty move with value -1.
    if (label_id < 1 || label_id > 16) return {};
    if (label_id >= 14) return {FeatureId::kReferralLabel, ParamId::kReferralLabel, label_id - 14};
    if (label_id >= 5) return {FeatureId::kRevenueLabel, ParamId::kRevenueLabel, label_id - 5};
    return {FeatureId::kActivationLabel, ParamId::kActivationLabel, label_id - 1};
}
