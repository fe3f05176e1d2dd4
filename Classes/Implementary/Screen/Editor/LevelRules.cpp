/*
 * Connects the signs, panels and choices to the draft once, in the constructor, and later redraws
 * them from the draft in Refresh. A choice writes its value into the draft and then calls
 * `changed_` with the parts to recompute; it doesn't redraw anything itself. The two check boxes
 * are different: they alter only how the expected result is counted on screen, so they redraw the
 * objective and leave the level alone. The handlers hold `this`, so the object must stay in place
 * as long as the widgets can call them.
 */
#include "Implementary/Screen/Editor/LevelRules.h"

#include <cmath>
#include <set>
#include <string>
#include <string_view>

#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

using namespace LevelColumns;

struct Choice {
    std::string_view image;
    int value;
};
constexpr Choice kObjectives[] = {{"Image_turnover", kObjectiveTurnover},
                                  {"Image_love", kObjectiveFee},
                                  {"Image_food", kObjectiveFood},
                                  {"Image_combo", kObjectiveCombo}},
                 kLimits[] = {{"Image_time", kLimitDuration}, {"Image_num", kLimitGuests}};
// The conditions that a level can have, each with the mark that shows it's chosen.
constexpr struct {
    std::string_view image, mark;
    // One condition, as is_level_condition takes it. The condition column holds another kind of
    // number, which stands for a whole set of conditions.
    int condition;
} kConditions[] = {{"Image_no_dustbin_used", "Image_select1", 2},
                   {"Image_no_faild_food", "Image_select2", 3},
                   {"Image_no_guest_gone", "Image_select3", 1},
                   {"Image_no_submit_error", "Image_select4", 8}};

void OnTap(Node* widget, Callback run) {
    ClickListeners::AddTouchListenerNormal(dynamic_cast<Widget*>(widget), std::move(run));
}

// Asks the level about each condition in the table instead of taking the column's number apart, so
// conditions that the table lacks don't appear in the result.
std::set<int> ConditionsOf(const StaticLevel& level, int grade) {
    std::set<int> conditions;
    for (const auto& each : kConditions)
        if (level.is_level_condition(grade, each.condition)) conditions.insert(each.condition);
    return conditions;
}

}  // namespace

LevelRules::LevelRules(Node* info, LevelDraft& draft, LevelChanged changed)
    : info_(info), draft_(draft), changed_(std::move(changed)) {
    const std::pair<std::string_view, std::string_view> panels[] = {
        {"Node_progress/Panel_objective", "Panel_objective"},
        {"Panel_limit_btn", "Panel_limit"},
        {"Panel_condition_btn", "Panel_condition"}};
    for (const auto& [sign, panel] : panels) {
        // Looked up once and kept by the handlers, so the layout mustn't replace its panels
        // afterwards. Each sign toggles its own panel and leaves the others as they are.
        Node* opened = Find(info_, panel);
        OnTap(Find(info_, sign), [opened] { SetShown(opened, !IsShown(opened)); });
        ClickListeners::AddTouchListener(Find<Widget>(opened, "Image_close"),
                                         [opened] { SetShown(opened, false); });
    }
    for (const char* box : {"Node_progress/CheckBox_combo", "Node_progress/CheckBox_fee"})
        if (auto* check = Find<CheckBox>(info_, box))
            check->on_change = [this](CheckBox*, bool) { RefreshObjective(); };
    const auto offer = [this](std::string_view panel, const auto& choices, int parts, auto choose) {
        for (const Choice& choice : choices)
            OnTap(Find(Find(info_, panel), choice.image), [this, parts, choose, value = choice.value] {
                // The new kind has to be in the draft before the report, since the parts
                // recomputed after it depend on that kind. The orders aren't dealt anew.
                choose(value);
                changed_(parts, false);
            });
    };
    // Goes through SetObjectiveKind rather than Set, because the objective's number has to change
    // together with its kind.
    offer("Panel_objective", kObjectives, LevelDraft::kObjectiveValue,
          [this](int kind) { draft_.SetObjectiveKind(kind); });
    offer("Panel_limit", kLimits, LevelDraft::kLimitValue,
          [this](int kind) { draft_.Set(kLimitKind, kind); });
    for (const auto& each : kConditions)
        OnTap(Find(Find(info_, "Panel_condition"), each.image),
              [this, condition = each.condition] { ToggleCondition(condition); });
    OnTap(Find(info_, "Panel_condition/Image_reset"), [this] {
        // 0 is the number for a level without conditions. No other value is recomputed for it,
        // hence the 0 in the report as well.
        draft_.Set(kCondition, 0);
        changed_(0, false);
    });
}

void LevelRules::Hide() { HideAll(info_, {"Panel_objective", "Panel_limit", "Panel_condition"}); }

void LevelRules::Refresh() {
    const StaticLevel& level = draft_.level();
    const int grade = draft_.grade();
    RefreshObjective();
    ViewImages::RefreshImageRes(Find<ImageView>(info_, "Panel_limit_btn/Image_icon"),
                                level.level_limit_icon(grade));
    ViewTexts::SetText(Find<Text>(info_, "Panel_limit_btn/Text_limit"),
                       Utils::ToText(draft_.info().GetLimit(grade)));
    auto* condition = Find<ImageView>(info_, "Panel_condition_btn/Image_icon");
    SetShown(condition, !draft_.info().IsNoCondition(grade));
    ViewImages::RefreshImageRes(condition, level.level_condition_icon(grade));

    // Each of these panels has a single frame, which is moved onto the chosen image. If the
    // level's value isn't among the choices, the frame stays where it was.
    const auto mark = [this](std::string_view panel, const auto& choices, int chosen) {
        Node* box = Find(info_, panel);
        for (const Choice& choice : choices)
            if (choice.value == chosen)
                Find(box, "Image_select")->SetPosition(Find(box, choice.image)->Position());
    };
    mark("Panel_objective", kObjectives, level.level_objective_type(grade));
    mark("Panel_limit", kLimits, level.level_limit_type(grade));
    // Several conditions can hold at once, so each has a mark of its own instead of a shared
    // frame.
    const std::set<int> conditions = ConditionsOf(level, grade);
    for (const auto& each : kConditions)
        SetShown(Find(Find(info_, "Panel_condition"), each.mark), conditions.contains(each.condition));
}

// Shows what the orders are expected to bring, next to the objective.
void LevelRules::RefreshObjective() {
    // A check box can be tapped while no level is open, and then the draft has no level or content
    // to read.
    if (!draft_.IsOpen()) return;
    const StaticLevel& level = draft_.level();
    const int grade = draft_.grade(), objective = level.level_objective(grade),
              combo = draft_.content().GetLevelComboExpectationValue(),
              fee = draft_.content().GetLevelFeeExpectationValue(),
              k = draft_.info().GetLimitLevelKValue(grade, false);
    Node* progress = Find(info_, "Node_progress");
    auto *with_combo = Find<CheckBox>(progress, "CheckBox_combo"),
         *with_fee = Find<CheckBox>(progress, "CheckBox_fee");
    const bool is_turnover = level.level_objective_type(grade) == kObjectiveTurnover;
    // Combo and fee count only towards a turnover. For other kinds the boxes are cleared as well
    // as disabled, so an old tick doesn't return when the kind changes back.
    for (CheckBox* box : {with_combo, with_fee}) {
        box->SetEnabled(is_turnover);
        if (!is_turnover) box->SetSelected(false);
    }
    int expected = objective;
    // The objective's number is taken to include the combo but not the fee. With an objective of
    // 1000, a combo of 150 and a fee of 80, no ticks give 850, or 85%; the combo box alone gives
    // 1000, and both boxes give 1080, or 108%. Other kinds show the objective against itself.
    if (is_turnover) expected += (with_fee->Selected() ? fee : 0) - (with_combo->Selected() ? 0 : combo);
    const float percent =
        objective > 0 ? 100.f * static_cast<float>(expected) / static_cast<float>(objective) : 0;

    std::string words = std::to_string(expected) + "/" + std::to_string(objective);
    if (is_turnover) words += " (" + std::to_string(static_cast<int>(percent)) + "%)";
    // The last entry shows what remains of the LevelInfo's limit after the level's own limit and
    // `k` are taken off: 95 with 80 and 10 leaves 5.
    const std::pair<std::string_view, std::string> texts[] = {
        {"Text_title", level.level_title_str(grade)},
        {"Node_progress/Panel_objective/Text_progress", words},
        {"Node_progress/CheckBox_combo/Text_combo", std::to_string(combo)},
        {"Node_progress/CheckBox_fee/Text_fee", std::to_string(fee)},
        {"Node_progress/Text_p_words/Text_val", Utils::ToText(draft_.info().GetPVal(grade))},
        {"Node_progress/Text_k_words/Text_val", std::to_string(k)},
        {"Node_progress/Text_diffculte_words/Text_val",
         Utils::ToText(draft_.info().GetLimit(grade) - level.level_limit(grade) - static_cast<float>(k))}};
    for (const auto& [place, text] : texts) ViewTexts::SetText(Find<Text>(info_, place), text);
    ViewImages::RefreshImageRes(Find<ImageView>(progress, "Panel_objective/Image_objective_icon"),
                                level.level_objective_icon(grade));
    Find<LoadingBar>(progress, "Panel_objective/LoadingBar_fill")->SetPercent(percent);
}

// Not every set of conditions has a number: a tap that leads to a set without one is refused.
void LevelRules::ToggleCondition(int condition) {
    std::set<int> wanted = ConditionsOf(draft_.level(), draft_.grade());
    // erase returns 0 if the condition wasn't in the set, and only then is it added. One tap
    // therefore switches it either on or off.
    if (!wanted.erase(condition)) wanted.insert(condition);
    constexpr int kNumbers = 14;
    // Has to be read before the loop, which overwrites the column with each number it tries.
    const int before = draft_.level().level_condition_type(draft_.grade());
    for (int number = 0; number <= kNumbers; ++number) {
        // Finds the number by trial: stores a candidate, lets the level interpret it and compares
        // the result with the wanted set. With condition 1 held and 2 tapped, it looks for the
        // first number that yields exactly 1 and 2. On a match the number is already stored, so
        // only the report is left.
        draft_.Set(kCondition, number);
        if (ConditionsOf(draft_.level(), draft_.grade()) == wanted) return changed_(0, false);
    }
    // No number fits, so the old one is put back. Nothing has changed in the end, and nothing is
    // reported.
    draft_.Set(kCondition, before);
}
