// Fills the growth editor's lists.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Editor/EditorGrowth.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

// A type outside the five names, negative ones included, leaves the part after the colon empty
// instead of reading past the array.
std::string TriggerOf(const GrowthLabel& label) {
    constexpr const char* kTriggers[] = {"this_moment", "after_300sec", "after_3h", "next_login", "next_day"};
    const int type = label.trigger_type();
    return std::string("trigger : ") + (type >= 0 && type < std::ssize(kTriggers) ? kTriggers[type] : "");
}

}  // namespace

// --- What the player did

void EditorGrowth::RefreshFeatureList() {
    std::vector<Line> lines;
    for (const auto& [id, feature] : Growth().features()) {
        const GrowthFeature& row = *feature->growth_feature();
        int64_t sum = 0;
        // Each entry is converted before it is added, so the total is built in 64-bit whole
        // numbers.
        for (const GrowthFeatureData& entry : feature->GetFeatureDataList())
            sum += static_cast<int64_t>(entry.sum_);
        std::string text = std::to_string(id) + " : " + row.name() +
                           "\nCount : " + std::to_string(feature->GetFeatureDataList().size());
        if (row.is_sum()) text += "   Sum : " + std::to_string(sum);
        // The tap needs no id: List has already put it into feature_, from which
        // RefreshFeatureDataList reads it.
        lines.push_back({.id = id, .text = std::move(text), .tap = [this] { RefreshFeatureDataList(); }});
    }
    List(kFeatures, "ListView_feature", "Panel_feature_template", std::move(lines), &feature_);
}

void EditorGrowth::RefreshFeatureDataList() {
    // The id 0 stands for no choice and isn't looked up. Then, as with an id that finds no
    // feature, the view is emptied.
    const FeatureInfo* feature = feature_ ? Growth().feature(feature_) : nullptr;
    auto* view = Find<ScrollView>(Box(kFeatures), "ScrollView_data");
    if (!feature) return view->Clear();
    auto* model = Find<Widget>(Box(kFeatures), "Panel_data_template");
    if (!feature->GetFeatureDataList().empty()) {  // all rows are as tall as the newest entry
        Text* words = Find<Text>(model, "Text_data");
        SetText(words, feature->GetFeatureDataList().back().GetParamDataStr(*feature->growth_feature()));
        // Changes the template itself, so it must happen before the list is made from it. Words 40
        // high give rows of 64.
        model->SetSize({model->Size().x, words->Size().y + 24});
    }
    const auto fill = [feature](int number, Widget* row) {  // the newest first
        // The entries are fetched anew for each row rather than copied, so a row filled later
        // shows the data of that moment.
        const auto& entries = feature->GetFeatureDataList();
        // Guards against a list that has become shorter than the count given below. With five
        // entries, row 0 shows entry 4 and row 4 shows entry 0.
        if (number < std::ssize(entries))
            SetText(Find<Text>(row, "Text_data"),
                    entries[entries.size() - 1 - number].GetParamDataStr(*feature->growth_feature()));
    };
    InitScrollDynamicItemsList(view, model,
                               {.count = static_cast<int>(feature->GetFeatureDataList().size()),
                                .fill = fill,
                                .gap = 10,
                                .indent = 4});
}

// --- The ways in which players are sorted, and the labels of each

void EditorGrowth::RefreshSampleList() {
    std::vector<Line> lines;
    // Walks the kinds by their numeric order, both ends included, and uses the number as the
    // line's id. A kind without a sample or without a table row is left out, so the list may have
    // gaps.
    for (int kind = GrowthSample::kActivation; kind <= GrowthSample::kCampaign; ++kind) {
        const SampleInfo* sample = GrowthSamples().sample(kind);
        if (sample && sample->growth_sample())
            lines.push_back({.id = kind, .text = sample->growth_sample()->name(), .tap = [this] {
                                 RefreshSampleLabelList();
                             }});
    }
    List(kSamples, "ListView_samples", "Panel_sample_template", std::move(lines), &sample_);
}

void EditorGrowth::RefreshSampleLabelList() {
    SampleInfo* sample = sample_ ? GrowthSamples().sample(sample_) : nullptr;
    std::vector<Line> lines;
    if (sample && sample->growth_sample())
        for (const int id : sample->growth_sample()->label_cls_ids()) {
            // Ids whose label or table row is missing are skipped, so the list can be shorter than
            // the sample's list of ids.
            const LabelInfo* label = GrowthLabels().label_for_clsid(id);
            if (!label || !label->growth_label()) continue;
            const GrowthLabel& row = *label->growth_label();
            lines.push_back({.id = id,
                             .text = row.name() + "\n" + TriggerOf(row),
                             .color = label == sample->GetCurLabel()    ? DevColors::kChosen
                                      : label == sample->GetNextLabel() ? DevColors::kPending
                                                                        : DevColors::kPlain,
                             .tap =
                                 [this, id] {
                                     // This list passes no `chosen`, so the id is stored by hand.
                                     // It must be there before Enter, which closes the samples and
                                     // fills the label panel's lists from label_.
                                     label_ = id;
                                     Enter(kLabels);
                                 },
                             .button =
                                 [this, sample, label_id = row.label_id()] {
                                     // Forcing takes the row's label_id, not the class id that the
                                     // line carries. The refresh afterwards brings the colours in
                                     // line with the sample's new state.
                                     sample->SetLabelForce(label_id);
                                     RefreshSampleLabelList();
                                 }});
        }
    // Without `chosen`, a tap leaves the colours alone and the lines keep those given above.
    List(kSamples, "ListView_labels", "Panel_label_template", std::move(lines), nullptr);
}

void EditorGrowth::RefreshLabelList() {
    std::vector<Line> lines;
    // The loop counts label numbers from 1, but the line carries the row's id, since label_ is
    // later looked up by class id. The two must not be mixed.
    for (int number = 1; number <= GrowthLabel::kCount; ++number) {
        const LabelInfo* label = GrowthLabels().label(number);
        if (!label || !label->growth_label()) continue;
        const GrowthLabel& row = *label->growth_label();
        lines.push_back({.id = row.id(), .text = row.name() + "\n" + TriggerOf(row), .tap = [this] {
                             // Both lists depend on label_, which List has set by now; refreshing
                             // just one would leave the other showing the previous label.
                             RefreshLabelStrategyList();
                             RefreshConditionList();
                         }});
    }
    List(kLabels, "ListView_labels", "Panel_label_template", std::move(lines), &label_);
}

void EditorGrowth::RefreshLabelStrategyList() {
    const LabelInfo* label = label_ ? GrowthLabels().label_for_clsid(label_) : nullptr;
    std::vector<Line> lines;
    if (label && label->growth_label())
        for (int i = 0; i < std::ssize(label->growth_label()->strategy_cls_ids()); ++i) {
            const StrategyInfo* strategy =
                Strategies().strategy_for_cls_id(label->growth_label()->strategy_cls_ids()[i]);
            if (!strategy || !strategy->growth_strategy()) continue;
            // The solution is found by the strategy's place in the row's list of ids. So `i` must
            // count skipped strategies too and can't be replaced by the number of lines.
            const SolutionInfo* solution = label->GetSolution(i);
            const GrowthSolution* row = solution ? solution->growth_solution() : nullptr;
            lines.push_back({.id = strategy->growth_strategy()->id(),
                             .text = strategy->growth_strategy()->name() + "\n : " + (row ? row->name() : ""),
                             .tap = [this, id = strategy->growth_strategy()->id(),
                                     chosen = row ? row->id() : 0] { ShowStrategy(id, chosen); }});
        }
    List(kLabels, "ListView_strategies", "Panel_strategy_template", std::move(lines), nullptr);
}

// Both ids are set before Enter, which refills the three lists of the strategy panel from them.
// The strategy and its solution are thus already marked when the panel opens.
void EditorGrowth::ShowStrategy(int strategy, int solution) {
    strategy_ = strategy;
    solution_ = solution;
    Enter(kStrategies);
}

// --- What players are offered

void EditorGrowth::RefreshStrategyList() {
    std::vector<Line> lines;
    for (int number = 1; number <= GrowthStrategy::kCount; ++number) {
        const StrategyInfo* strategy = Strategies().strategy(number);
        if (strategy && strategy->growth_strategy())
            lines.push_back({.id = strategy->growth_strategy()->id(),
                             .text = strategy->growth_strategy()->GetConfigStrategyInfoStr(),
                             .tap = [this] {
                                 // The old solution may not belong to the strategy just tapped. It
                                 // is cleared before the two refreshes, so no solution is marked
                                 // and the condition list stays empty until one is chosen.
                                 solution_ = 0;
                                 RefreshStrategySolutionList();
                                 RefreshConditionList();
                             }});
    }
    List(kStrategies, "ListView_strategies", "Panel_strategy_template", std::move(lines), &strategy_);
}

void EditorGrowth::RefreshStrategySolutionList() {
    const StrategyInfo* strategy = strategy_ ? Strategies().strategy_for_cls_id(strategy_) : nullptr;
    std::vector<Line> lines;
    if (strategy && strategy->growth_strategy())
        for (int i = 0; i < std::ssize(strategy->growth_strategy()->solution_cls_ids()); ++i) {
            // Asked for by its place in the strategy's list of ids; a place without a solution or
            // a table row gets no line.
            const SolutionInfo* solution = strategy->GetSolutionInfo(i);
            if (solution && solution->growth_solution())
                lines.push_back({.id = solution->growth_solution()->id(),
                                 .text = solution->growth_solution()->name(),
                                 .tap = [this] { RefreshConditionList(); }});
        }
    // Passing solution_ lets List store the tapped id before the tap runs, so RefreshConditionList
    // already finds the new owner.
    List(kStrategies, "ListView_solutions", "Panel_solution_template", std::move(lines), &solution_);
}
