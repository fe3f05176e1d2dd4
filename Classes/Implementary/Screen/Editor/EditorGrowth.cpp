/*
 * Runs the four panels of the growth editor and the condition list that labels and strategies
 * share. Enter closes the panel still open, records the new one in side_ and refills its lists;
 * Owner then derives from side_ and the chosen ids whose conditions are edited. List writes a
 * tapped line's id to the given field before it runs the line's tap, so the refreshing methods see
 * the new choice. InitView must come first, since it sets root_ and creates the ConditionEditor.
 */
#include "Implementary/Screen/Editor/EditorGrowth.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Editor/ConditionEditor.h"
#include "Implementary/Screen/Editor/LeaveEditor.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(EditorGrowth)

namespace {

// Both arrays are indexed by Panel, so their order must be that of the enum.
constexpr std::string_view kPanelNames[] = {"Panel_features", "Panel_samples", "Panel_labels",
                                            "Panel_strategies"},
                           kButtons[] = {"Image_feature", "Image_sample", "Image_label", "Image_strategy"};

}  // namespace

EditorGrowth::EditorGrowth(EViewId id) : ViewLogic(id) {}
// Defined here, where ConditionEditor is a complete type; the unique_ptr can't delete it with the
// header's forward declaration alone.
EditorGrowth::~EditorGrowth() = default;

void EditorGrowth::InitView(Node* root) {
    root_ = root;
    conditions_ = std::make_unique<ConditionEditor>(root);
}

void EditorGrowth::RefreshData() {
    for (const std::string_view panel : kPanelNames) HideAll(root_, {panel});
    HideAll(root_, {"Image_save", "Image_shared", "Panel_conditions_edit", "Panel_condition_info"});
}

void EditorGrowth::Open() {
    AddTouchListener(Find<Widget>(root_, "Image_back"), [] { LeaveEditor(); });
    AddTouchListener(Find<Widget>(root_, "Image_save"), [this] { Save(); });
    AddTouchListener(Find<Widget>(root_, "Image_shared"), [this] { Share(); });
    for (int panel = 0; panel < kPanels; ++panel) {
        AddTouchListener(Find<Widget>(root_, kButtons[panel]), [this, panel] { Enter(Panel(panel)); });
        AddTouchListenerNormal(Find<Widget>(root_, kPanelNames[panel]),
                               [this, panel] { Exit(Panel(panel)); });
    }
}

// Forgets what was chosen: the tables may be others when the editor opens again.
void EditorGrowth::Close() { feature_ = sample_ = label_ = strategy_ = solution_ = 0; }

Widget* EditorGrowth::Box(Panel panel) const {
    return Find<Widget>(Find(root_, kPanelNames[panel]), "Node_bg");
}

void EditorGrowth::Enter(Panel panel) {
    if (panel != side_ && Find(root_, kPanelNames[side_])->Visible()) Exit(side_);
    // Must be set before the lists are refilled: RefreshConditionList finds its owner and its
    // panel through side_.
    side_ = panel;
    MenuIn(Find<Widget>(root_, kPanelNames[panel]), Box(panel), {}, {.gives_up = false});
    // Comes after the Exit above, which hides both images whichever panel it closes.
    SetShown(root_, {"Image_save", "Image_shared"}, panel == kLabels || panel == kStrategies);
    switch (panel) {
        case kFeatures:
            RefreshFeatureList();
            return RefreshFeatureDataList();
        case kSamples:
            RefreshSampleList();
            return RefreshSampleLabelList();
        case kLabels:
            RefreshLabelList();
            RefreshLabelStrategyList();
            return RefreshConditionList();
        default:
            RefreshStrategyList();
            RefreshStrategySolutionList();
            RefreshConditionList();
    }
}

void EditorGrowth::Exit(Panel panel) {
    HideAll(root_, {"Image_save", "Image_shared"});
    MenuOut(Find<Widget>(root_, kPanelNames[panel]), Box(panel));
}

// --- Lists

void EditorGrowth::List(Panel panel, std::string_view name, std::string_view row, std::vector<Line> lines,
                        int* chosen, Callback done) {
    auto* list = Find<ListView>(Box(panel), name);
    // Taken before `lines` is moved into the fill below, which leaves nothing to count.
    const int count = static_cast<int>(lines.size());
    // Holds its data by value, as rows may be filled after List has returned. `chosen` stays a
    // pointer and so must outlive the list, as the editor's id fields do.
    const auto fill = [=, lines = std::move(lines)](int index, Widget* cell) {
        const Line& line = lines[index];
        cell->SetTag(line.id);
        Text* words = Find<Text>(cell, "Text_name");
        SetText(words, line.text);
        words->SetTextColor(chosen && *chosen == line.id ? DevColors::kChosen : line.color);
        AddTouchListener(cell, [list, chosen, id = line.id, tap = line.tap] {
            if (chosen) {
                *chosen = id;
                // Recolours the rows in place instead of refilling the list; the tag set above
                // tells which row has the chosen id.
                for (int i = 0; i < list->Items(); ++i)
                    Find<Text>(list->Item(i), "Text_name")
                        ->SetTextColor(list->Item(i)->Tag() == id ? DevColors::kChosen : DevColors::kPlain);
            }
            Run(tap);
        });
        for (const char* image : {"Image_close", "Image_set"})
            if (line.button) AddTouchListener(GetChild<Widget>(cell, image, false), line.button);
        // Without a fixed height for the words, the cell grows with them: words 60 high give a
        // cell of 84.
        if (words->Area().y == 0) cell->SetSize({cell->Size().x, words->Size().y + 24});
        return true;
    };
    list->RemoveItems();
    // An empty list must still run `done`, or a label without groups would get no row for adding
    // the first one.
    if (count == 0) return Run(done);
    InitListItemsForSubstep(list,
                            {.row = Find<Widget>(Box(panel), row),
                             .count = count,
                             .per_step = 4,
                             .interval = 0.01f,
                             .fill = fill,
                             .locate =
                                 [done = std::move(done)] {
                                     Run(done);
                                     return 0;
                                 }},
                            10, false);
}

ConditionOwner EditorGrowth::Owner() const {
    // Any panel other than the labels counts as the solution side. With nothing chosen the id is
    // 0, and IsSet is false.
    return side_ == kLabels ? ConditionOwner(ConditionOwner::kLabel, label_)
                            : ConditionOwner(ConditionOwner::kSolution, solution_);
}

void EditorGrowth::RefreshConditionList() {
    // Owner and panel are fixed here and copied into the callbacks, so a later tap still edits
    // what the list was built for, even if side_ or the chosen id has changed.
    const ConditionOwner owner = Owner();
    const Panel panel = side_;
    const auto open = [=, this](int group) {
        conditions_->Enter(owner, group, [this] { RefreshConditionList(); });
    };
    std::vector<Line> lines;
    if (owner.IsSet())
        for (int group = 0; group < std::ssize(owner.conditions().groups()); ++group) {
            std::string text = owner.conditions().GetConditionInfoStr(group);
            if (text.empty()) text = panel == kLabels ? "(always)" : "(never)";
            lines.push_back({.id = group,
                             .text = std::move(text),
                             .tap = [=] { open(group); },
                             .button =
                                 [=, this] {
                                     std::vector<IntLists> groups = owner.conditions().groups();
                                     // Later groups move down: without 1 of 0, 1, 2, the old 2
                                     // becomes 1. The lines hold fixed indices, so the list must
                                     // be rebuilt after this.
                                     groups.erase(groups.begin() + group);
                                     owner.Store(groups);
                                     RefreshConditionList();
                                 }});
        }
    // The row for adding is pushed in `done`, not listed as a line, because it is cloned from a
    // template of its own.
    List(panel, "ListView_contidions", "Panel_condition_template", std::move(lines), nullptr, [=, this] {
        if (!owner.IsSet()) return;
        const Ref<Node> add = Find(Box(panel), "Panel_condition_add")->Clone();
        auto* row = static_cast<Widget*>(add.get());
        row->Show();
        AddTouchListener(Find<Widget>(row, "Panel_condition_add"), [=] {
            std::vector<IntLists> groups = owner.conditions().groups();
            groups.emplace_back();
            owner.Store(groups);
            // The new group is the last: with two groups before, the size is now 3 and group 2
            // opens. The list itself is refreshed when the condition editor closes.
            open(static_cast<int>(groups.size()) - 1);
        });
        Find<ListView>(Box(panel), "ListView_contidions")->Push(row);
    });
}

// --- Saving and sharing

void EditorGrowth::Save() {
    if (!ConditionOwner::SaveTable(side_ == kLabels ? ConditionOwner::kLabel : ConditionOwner::kSolution))
        Say("The table could not be written. It can be while \"Edit growth\" was on when the game started.");
}

void EditorGrowth::Share() {
    // With no label or solution chosen, the tap does nothing.
    if (Owner().IsSet()) Owner().ShareConditions();
}
