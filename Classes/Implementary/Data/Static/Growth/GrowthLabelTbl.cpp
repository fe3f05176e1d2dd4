/*
 * Answers questions about a label's strategies and picks the row of a label that fits the player's
 * area group. Labels hold only the ids of their strategies and look the rows up at each call, so
 * the strategy table must be loaded before flags are set or ads are asked about.
 */
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Growth/GrowthStrategyTbl.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"

SHARED_TABLE(GrowthLabelTbl)

int GrowthLabel::strategy_index(int strategy_cls_id) const {
    const auto found = std::ranges::find(strategy_cls_ids_, strategy_cls_id);
    // In a list of 30, 10 and 20, strategy 10 gives 1 and strategy 40 gives -1.
    return found == strategy_cls_ids_.end() ? -1 : static_cast<int>(found - strategy_cls_ids_.begin());
}

bool GrowthLabel::exist_ads_strategy() const {
    return std::ranges::any_of(strategy_cls_ids_, [](int id) {
        const GrowthStrategy* strategy = GrowthStrategyTbl::SharedGrowthStrategyTbl()->growth_strategy(id);
        // An id without a row counts as a strategy without ads.
        return strategy && strategy->is_ads_strategy();
    });
}

void GrowthLabel::SetGroupFlag() {
    group_flag_ = true;
    // Each strategy passes the flag on to its solutions; ids without a row are skipped.
    for (int id : strategy_cls_ids_)
        if (GrowthStrategy* row = GrowthStrategyTbl::SharedGrowthStrategyTbl()->growth_strategy_modify(id))
            row->SetGroupFlag();
}

void GrowthLabel::OnlineFields(RecordFields& fields) {
    // Int is evaluated first, as the argument of Field, so the trigger type precedes the
    // conditions.
    conditions_.Field(fields.Int(trigger_type_));
    ListField(fields, strategy_cls_ids_);
    ListField(fields, solution_indexes_);
}

const GrowthLabel* GrowthLabelTbl::GetUsedGrowthLabel(int label_id) const {
    const int group = User().GetAreaGroupFromLabel(label_id);
    return FindUsed([=](const GrowthLabel& row) {
        // Row 305 belongs to group 3, since 305 / 100 is 3; a player's group of 0 accepts a row of
        // any group.
        return row.label_id() == label_id && (group == 0 || row.id() / 100 == group);
    });
}

bool GrowthLabelTbl::KeepsDocument() const { return User().is_growth_sample_; }

std::string GrowthLabelTbl::GetEditorGrowthLabelPath() {
    return Platform().GetSDCardPath("growth_label_tbl.json");
}
