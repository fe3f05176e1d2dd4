// Checks the growth engine's tables. Their faults show nowhere else: a video or an offer just never comes.
#include <algorithm>

#include "Content.h"
#include "Implementary/Data/Dynamic/Growth/ConditionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategySpan.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/Data/Static/Growth/GrowthFeatureTbl.h"
#include "Implementary/Data/Static/Growth/GrowthGravityEventTbl.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"
#include "Implementary/Data/Static/Growth/GrowthStrategyTbl.h"

namespace {

// Checks that the growth tables fit together: ids that name rows, lists read side by side, and
// settings under which a row could never take effect. CheckGrowth first has CheckIds go over raw
// cells by column name, guided by the two lists below. The later checks use the typed rows and
// mostly pass over an id that leads nowhere, since CheckIds has reported it. All of them add
// faults to the same Content.
const char kFeatures[] = "GrowthFeatureTbl", kParams[] = "GrowthParamTbl",
           kConditions[] = "GrowthConditionTbl", kSamples[] = "GrowthSampleTbl", kLabels[] = "GrowthLabelTbl",
           kStrategies[] = "GrowthStrategyTbl", kSolutions[] = "GrowthSolutionTbl";

// Each `column` holds ids of rows in the table `other`; 0 names none.
const struct {
    const char *table, *column, *other;
} kReferences[] = {
    {kFeatures, "Params", kParams},
    {kConditions, "FeatureID", kFeatures},
    {kConditions, "ParamIds", kParams},
    {kSamples, "LabelsIds", kLabels},
    {kLabels, "StrategiesIds", kStrategies},
    {kLabels, "MinigameIds", "StaticMinigameTbl"},
    {kStrategies, "SolutionsIds", kSolutions},
    {kStrategies, "ExcludeStrategyIds", kStrategies},
    {"GrowthResourceTbl", "FeatureID", kFeatures},
    {"GrowthAdjustEventTbl", "FeatureID", kFeatures},
    {"GrowthAdjustEventTbl", "FeatureIDs", kFeatures},
    {"GrowthAdjustEventTbl", "FirebaseLink", kFeatures},
    {"GrowthGravityEventTbl", "FeatureID", kFeatures},
    {"GrowthGravityEventTbl", "FeatureIDs", kFeatures},
};

const struct {
    // Entry i of the first column belongs to entry i of the second, so a difference in length
    // would leave entries without a partner.
    const char *table, *first, *second;
} kSideBySide[] = {
    {kConditions, "ParamIds", "ParamValues"},
    {kLabels, "StrategiesIds", "SolutionsIndexes"},
    {"GrowthResourceTbl", "ParamsIds", "ParamsValues"},
};

// Numbers flattens a cell, so single ids, lists and nested lists take the same path. A cell that
// holds 3, 0 and 8 has 3 and 8 looked up, and the 0 skipped.
void CheckIds(Content& content) {
    for (const auto& [table, column, other] : kReferences)
        for (const auto& [id, row] : content.Table(table))
            for (int named : Content::Numbers((*row)[column]))
                if (named != 0 && !content.Has(other, named))
                    content.Fault(table, id, "\"%s\" names %d, which %s lacks", column, named, other);
    for (const auto& [table, first, second] : kSideBySide)
        for (const auto& [id, row] : content.Table(table))
            if (Content::Numbers((*row)[first]).size() != Content::Numbers((*row)[second]).size())
                content.Fault(table, id, "\"%s\" and \"%s\" differ in length", first, second);
}

// Besides the features themselves this checks the conditions that read them, because those depend
// on what a feature stores and which parameters it has.
void CheckFeatures(Content& content) {
    const GrowthFeatureTbl& features = *GrowthFeatureTbl::SharedGrowthFeatureTbl();
    int expected = 0;
    for (const auto& [id, row] : features.growth_features()) {
        // `expected` holds the previous id. With ids 1, 2, 4 the fault falls on 4, as 2 + 1 isn't
        // 4; the count then goes on from 4, so one gap gives one fault. The first id must be 1.
        if (std::exchange(expected, id) + 1 != id)
            content.Fault(kFeatures, id, "follows a gap; a row added there would shift the stored histories");
        if (row->update_sample_id() != 0 &&
            !GrowthSampleTbl::SharedGrowthSampleTbl()->GetCurGrowthSample(row->update_sample_id(), ""))
            content.Fault(kFeatures, id, "there is no sample of kind %d", row->update_sample_id());
    }
    for (const auto& [id, row] : GrowthConditionTbl::SharedGrowthConditionTbl()->growth_conditions()) {
        const GrowthFeature* feature = features.growth_feature(row->feature_id());
        // CheckIds reports a feature id other than 0 that names no row.
        if (!feature) continue;
        if (feature->save_entry_max() == 0)
            content.Fault(kConditions, id, "its feature stores nothing, so a restart changes the answer");
        // Stricter than CheckIds, which just asks that the parameter exists: here the condition's
        // own feature must list it.
        for (int param : row->param_ids())
            if (std::ranges::count(feature->params(), param) == 0)
                content.Fault(kConditions, id, "its feature has no parameter %d", param);
    }
}

// Serves labels and solutions alike. The table's name is compared as a pointer, so a caller must
// pass kLabels itself, not another string with the same text. A condition of type kAlways is a
// fault in a label, but not in a solution.
void CheckGroups(Content& content, const char* table, int id, const ConditionGroups& conditions) {
    for (const IntLists& group : conditions.groups())
        for (const IntList& numbers : group) {
            const ConditionEntry entry(numbers);
            if (!content.Has(kConditions, entry.id))
                content.Fault(table, id, "there is no condition %d", entry.id);
            else if (table == kLabels &&
                     content.Row(kConditions, entry.id)["LogicType"].Int() == ConditionInfo::kAlways)
                content.Fault(table, id, "condition %d holds only in solutions", entry.id);
        }
}

void CheckLabels(Content& content) {
    const GrowthLabelTbl& labels = *GrowthLabelTbl::SharedGrowthLabelTbl();
    for (const auto& [id, sample] : GrowthSampleTbl::SharedGrowthSampleTbl()->growth_samples()) {
        const IntList& ids = sample->label_cls_ids();
        // A sample without labels has no last one, and gets the fault too. The test for empty must
        // come first, as back() needs an element.
        const GrowthLabel* last = ids.empty() ? nullptr : labels.growth_label(ids.back());
        if (!last || last->label_id() != sample->default_label_id())
            content.Fault(kSamples, id, "its default label must stand last in \"LabelsIds\"");
    }
    for (const auto& [id, label] : labels.growth_labels()) {
        CheckGroups(content, kLabels, id, label->conditions());
        const IntList &strategies = label->strategy_cls_ids(), &picks = label->solution_indexes();
        // Place i of both lists makes one pair, and the shorter list sets the end because CheckIds
        // reports unequal lengths. Places count from 0: with 3 solutions the picks 0 to 2 fit,
        // while 3 and -1 are faults.
        for (size_t i = 0; i < std::min(strategies.size(), picks.size()); ++i)
            if (const auto* strategy =
                    GrowthStrategyTbl::SharedGrowthStrategyTbl()->growth_strategy(strategies[i]);
                strategy && (picks[i] < 0 || picks[i] >= std::ssize(strategy->solution_cls_ids())))
                content.Fault(kLabels, id, "strategy %d has no solution at place %d", strategies[i],
                              picks[i]);
    }
}

void CheckStrategies(Content& content) {
    const auto& labels = GrowthLabelTbl::SharedGrowthLabelTbl()->growth_labels();
    for (const auto& entry : GrowthStrategyTbl::SharedGrowthStrategyTbl()->growth_strategies()) {
        const GrowthStrategy& row = *entry.second;
        // An open window needs a length above 0 and a type no higher than kLogins.
        if (row.active_data() <= 0 || row.active_type() > StrategySpan::kLogins)
            content.Fault(kStrategies, row.id(), "its window is never open");
        if (row.trigger_type() == StrategySpan::kRuns && row.trigger_data() > 0)
            content.Fault(kStrategies, row.id(), "its trigger has no unit, and never fires");
        // A closed strategy may go unlisted. For an open one, a single label with an index of 0 or
        // more is enough.
        if (row.is_open() && std::ranges::none_of(labels, [&](const auto& label) {
                return label.second->strategy_index(row.id()) >= 0;
            }))
            content.Fault(kStrategies, row.id(), "no label lists it");
    }
    for (const auto& [id, solution] : GrowthSolutionTbl::SharedGrowthSolutionTbl()->growth_solutions()) {
        CheckGroups(content, kSolutions, id, solution->conditions());
        // This is also true when there are no groups at all, so an empty condition is reported
        // like one whose groups are all empty. One group with an entry is enough to pass.
        if (std::ranges::all_of(solution->conditions().groups(), &IntLists::empty))
            content.Fault(kSolutions, id, "never holds: it needs a condition, [{(1)}] at least");
    }
}

// The two event tables have the same form, so one function serves both, and `table` is just the
// name for the faults.
void CheckComposites(Content& content, const char* table, const AttributionTable& events) {
    for (const auto& [id, row] : events.events()) {
        // The outer lists must match in number. Trigger counts may be fewer than the features, but
        // not more.
        bool fits = row->group_param_ids().size() == row->group_param_tests().size() &&
                    row->trigger_counts().size() <= row->feature_ids().size();
        // `fits` in the loop's condition keeps it from indexing lists of unequal length, and ends
        // it at the first mismatch. Groups of 2 and 1 parameters with tests of 2 and 2 fail at the
        // second.
        for (size_t i = 0; fits && i < row->group_param_ids().size(); ++i)
            fits = row->group_param_ids()[i].size() == row->group_param_tests()[i].size();
        if (!fits) content.Fault(table, id, "its features, tests and counts don't run side by side");
    }
}

}  // namespace

// The order affects just the order of the faults. A new column of ids belongs in kReferences,
// since the checks after CheckIds rely on it to report ids without a row.
void CheckGrowth(Content& content) {
    CheckIds(content);
    CheckFeatures(content);
    CheckLabels(content);
    CheckStrategies(content);
    CheckComposites(content, "GrowthAdjustEventTbl", *GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl());
    CheckComposites(content, "GrowthGravityEventTbl", *GrowthGravityEventTbl::SharedGrowthGravityEventTbl());
}
