/*
 * Edits one condition group of a label or solution through two panels. Enter remembers the owner
 * and the group's index, then Refresh lists the known conditions beside the group's own entries.
 * Adding, removing and retyping ranges go through Change, which edits a copy of the owner's
 * groups, stores it and rebuilds both lists. The ranges panel works on the entry at position_, so
 * EnterRanges must have set that before TakeRanges writes to it.
 */
#include "Implementary/Screen/Editor/ConditionEditor.h"

#include <algorithm>
#include <string_view>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/ConditionInfo.h"
#include "Implementary/Data/Dynamic/Growth/ConditionList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/MenuTransitions.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

namespace {

// The text fields for the numbers that follow the condition's id in an entry. `raised` is the height of the
// box while the field is edited, clear of the keyboard; 0: the box stays.
constexpr struct {
    // The order is that of an entry: the field at i holds entry[i + 1], as entry[0] is the id. The
    // judge2 pair must stay last, since shorter entries end before it.
    std::string_view field;
    float raised;
} kRanges[] = {{"Panel_gamedays_min", 0}, {"Panel_gamedays_max", 0}, {"Panel_judge_min", 480},
               {"Panel_judge_max", 480},  {"Panel_judge2_min", 600}, {"Panel_judge2_max", 600}};
constexpr float kRest = 360;

const ConditionInfo* ConditionOf(int id) { return PlayerLists::GetGrowthConditionList()->condition(id); }

// The id, two numbers for the days and two for the judge make 5; a second judge adds two more, 7.
// A condition the table lacks counts as 5.
size_t EntrySize(int condition) {
    const ConditionInfo* info = ConditionOf(condition);
    return info && info->NeedJudge2() ? 7 : 5;
}

// Accepts "-5", "007", and an empty text for 0.
bool IsNumber(const std::string& text) {
    // std::isdigit is undefined for negative values, which a plain char can hold outside ASCII;
    // the unsigned parameter prevents that.
    const auto is_digit = [](unsigned char sign) { return std::isdigit(sign); };
    return std::all_of(text.begin() + (text.starts_with('-') ? 1 : 0), text.end(), is_digit);
}

bool Check(const TextField& field) {
    const bool is_number = IsNumber(field.String());
    if (!is_number) Say("MUST INPUT A NUMBER !!!", {.mask_is_ok = false});
    return is_number;
}

// The callback is moved into the fill and may outlive the caller's locals, so callers capture
// their data by value.
void FillList(Node* box, std::string_view list, std::string_view row, int count,
              std::function<void(int index, Widget* row)> fill) {
    StagedFills::InitListItemsForSubstep(Find<ListView>(box, list),
                                         {.row = Find<Widget>(box, row),
                                          .count = count,
                                          .per_step = 4,
                                          .interval = 0.01f,
                                          .fill =
                                              [fill = std::move(fill)](int index, Widget* cell) {
                                                  fill(index, cell);
                                                  return true;
                                              }},
                                         10, false);
}

}  // namespace

// The boxes are looked up inside their panels, so each panel must be declared before its box in
// the class: members are initialised in the order of their declaration.
ConditionEditor::ConditionEditor(Node* root)
    : list_panel_(Find<Widget>(root, "Panel_conditions_edit")),
      list_box_(Find<Widget>(list_panel_, "Panel_bg")),
      ranges_panel_(Find<Widget>(root, "Panel_condition_info")),
      ranges_box_(Find<Widget>(ranges_panel_, "Panel_bg")) {
    ClickListeners::AddTouchListener(Find<Widget>(list_box_, "Panel_ok"), [this] {
        MenuTransitions::MenuOut(list_panel_, list_box_);
        Run(closed_);
    });
    ClickListeners::AddTouchListener(Find<Widget>(ranges_box_, "Panel_ok"), [this] { TakeRanges(); });
    for (const auto& [name, raised] : kRanges)
        if (auto* field = Find<TextField>(Find(ranges_box_, name), "TextField_param"))
            field->on_event = [this, raised = raised](TextField* typed, TextField::Event event) {
                if (event == TextField::Event::FocusGained && raised) ranges_box_->SetY(raised);
                if (event != TextField::Event::FocusLost) return;
                ranges_box_->SetY(kRest);
                // The result is dropped: a bad text brings the message but stays in the field.
                // TakeRanges checks again before anything is stored.
                Check(*typed);
                Platform().HideDeviceSystemUI();
            };
}

// Returns the condition's id and description, or only the id if the table lacks the condition.
std::string ConditionEditor::NameOf(int condition) {
    const ConditionInfo* info = ConditionOf(condition);
    std::string name = info ? info->growth_condition()->describe() : "";
    std::ranges::replace(name, '#', 'n');
    return std::to_string(condition) + ". " + name;
}

void ConditionEditor::Enter(const ConditionOwner& owner, int group, Callback closed) {
    owner_ = owner;
    group_ = group;
    closed_ = std::move(closed);
    MenuTransitions::MenuIn(list_panel_, list_box_, {}, {.gives_up = false});
    Refresh();
}

template <class Edit>
void ConditionEditor::Change(Edit edit) {
    std::vector<IntLists> groups = owner_.conditions().groups();
    // The index is checked against the groups as they are now; if it lies past the end, nothing is
    // edited or stored.
    if (group_ >= std::ssize(groups)) return;
    edit(groups[group_]);
    owner_.Store(groups);
    Refresh();
}

void ConditionEditor::Refresh() {
    std::vector<int> all;
    for (const auto& [id, info] : PlayerLists::GetGrowthConditionList()->conditions()) all.push_back(id);
    FillList(list_box_, "ListView_conditions", "Panel_condtion_template", static_cast<int>(all.size()),
             [this, all](int index, Widget* row) {
                 ViewTexts::SetText(Find<Text>(row, "Text_name"), NameOf(all[index]));
                 ClickListeners::AddTouchListener(row, [this, id = all[index]] {
                     Change([id](IntLists& group) {
                         // The id is followed by -1 in the other places: id 12 without a second
                         // judge gives {12, -1, -1, -1, -1}. The same condition can be added more
                         // than once.
                         IntList entry(EntrySize(id), -1);
                         entry.front() = id;
                         group.push_back(std::move(entry));
                     });
                 });
             });

    const std::vector<IntLists>& groups = owner_.conditions().groups();
    const IntLists own = group_ < std::ssize(groups) ? groups[group_] : IntLists();
    FillList(list_box_, "ListView_select", "Panel_select_template", static_cast<int>(own.size()),
             [this, own](int index, Widget* row) {
                 const ConditionEntry entry(own[index]);
                 std::string text = NameOf(entry.id) + "\ngame_days : " + entry.days.to_string() +
                                    "\njudge : " + entry.judge.to_string();
                 if (EntrySize(entry.id) > 5) text += "\njudge2 : " + entry.judge2.to_string();
                 ViewTexts::SetText(Find<Text>(row, "Text_name"), text);
                 ClickListeners::AddTouchListener(row, [this, index] { EnterRanges(index); });
                 ClickListeners::AddTouchListener(Find<Widget>(row, "Image_close"), [this, index] {
                     // The index still fits at the tap because Change rebuilds the list after the
                     // edit.
                     Change([index](IntLists& group) { group.erase(group.begin() + index); });
                 });
             });
}

void ConditionEditor::EnterRanges(int position) {
    position_ = position;
    IntList entry = owner_.conditions().groups()[group_][position];
    const int condition = ConditionEntry(entry).id;
    // Padding to 7 with -1 gives the hidden fields a number too, which they need because
    // TakeRanges checks all six.
    entry.resize(std::size(kRanges) + 1, -1);
    MenuTransitions::MenuIn(ranges_panel_, ranges_box_, {}, {.gives_up = false});
    ViewTexts::SetText(Find<Text>(ranges_box_, "Text_name"), NameOf(condition));
    for (size_t i = 0; i < std::size(kRanges); ++i) {
        Node* place = Find(ranges_box_, kRanges[i].field);
        // With 5 places, i = 0 to 3 are shown and the judge2 fields, 4 and 5, are hidden; with 7
        // all six are shown.
        SetShown(place, i + 1 < EntrySize(condition));
        if (kRanges[i].field == std::string_view("Panel_judge2_min"))
            SetShown(Find(ranges_box_, "Text_judge2"), place->Visible());
        Find<TextField>(place, "TextField_param")->SetString(std::to_string(entry[i + 1]));
    }
}

// Collects all six fields before it touches the entry. One bad field ends it with the panel open
// and nothing stored.
void ConditionEditor::TakeRanges() {
    IntList typed;
    for (const auto& range : kRanges) {
        const auto* field = Find<TextField>(Find(ranges_box_, range.field), "TextField_param");
        if (!Check(*field)) return;
        typed.push_back(Utils::ToInt(field->String()));
    }
    MenuTransitions::MenuOut(ranges_panel_, ranges_box_);
    Change([&](IntLists& group) {
        IntList& entry = group[position_];
        // The entry gets its size first, as the copy below takes its length from it. Typed {1, 7,
        // 10, -1, -1, -1} turns a five-place entry with id 3 into {3, 1, 7, 10, -1}; the last two
        // numbers are dropped.
        entry.resize(EntrySize(ConditionEntry(entry).id), -1);
        std::copy_n(typed.begin(), entry.size() - 1, entry.begin() + 1);
    });
}
