/*
 * Drives the editor's number rows from one table, whose entries say how to read, bound and store a
 * number and what depends on it. Refreshing a row shows the current value and ends, then installs
 * new handlers on its slider and buttons. A handler stores the new number in the draft first and
 * then reports it, so the receiver can recompute from the stored value. The handlers keep
 * references to the draft, which must outlive them.
 */
#include "Implementary/Screen/Editor/LevelParams.h"

#include <cmath>
#include <string>
#include <string_view>

#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

using namespace LevelColumns;
using Ends = std::pair<float, float>;

struct Param {
    std::string_view row, slider;
    std::string_view caption;  // if empty, the level's kind of objective or limit
    float (*value)(const LevelDraft& draft);
    Ends (*ends)(const LevelDraft& draft);
    void (*set)(LevelDraft& draft, float value);
    // The LevelDraft parts that depend on this number, handed to the LevelChanged callback; 0 if
    // none do.
    int recompute;
    bool deals = false;
    float step = 1;
    bool keeps_ends = true;  // the buttons can't step beyond `ends`
    // If false, a slider position is cut to a whole number before it's stored. The buttons still
    // move by `step`, so a row with a step of 0.5 can reach halves by button only.
    bool slides_in_fractions = false;
};

std::string_view ObjectiveKind(const LevelDraft& draft) {
    constexpr const char* kKinds[] = {"Objective : ", "Turnover : ", "Love : ", "Food : ", "Combo : "};
    const int kind = draft.level().level_objective_type(draft.grade());
    // A kind outside 1 to 4 falls back to the general caption at index 0, which also keeps the
    // lookup inside the array.
    return kKinds[kind >= 1 && kind <= 4 ? kind : 0];
}
std::string_view LimitKind(const LevelDraft& draft) {
    const int kind = draft.level().level_limit_type(draft.grade());
    return kind == kLimitDuration ? "Seconds : " : kind == kLimitGuests ? "Number : " : "Limit : ";
}

// The grade's own value of a column.
template <auto column>
float Of(const LevelDraft& draft) {
    const auto& values = (draft.level().*column->values)();
    // Grades count from 1. A column may be shorter than the grade: with two values, grade 3 looks
    // at index 2 and reads as 0 until LevelDraft::Set extends the column.
    const size_t grade = draft.grade() - 1;
    return grade < values.size() ? static_cast<float>(values[grade]) : 0;
}
template <auto column>
void Set(LevelDraft& draft, float value) {
    using Value = std::decay_t<decltype((draft.level().*column->values)()[0])>;
    draft.Set(*column, static_cast<Value>(value));
}
template <auto ends>
Ends Within(const LevelDraft& draft) {
    return ends(draft.content());
}

// The food row must stay first, because LineOf recognises it by its address. The ends of some rows
// depend on other rows: the objective's follow the number of dishes, the limit's the number of
// orders. That's why changing such a number asks for the dependent parts to be recomputed. The
// food row leaves out the order count, while the mission row recomputes everything.
const Param kParams[] = {
    {"ListView_attr/Panel_food/Node_food", "Slider_food", "Food : ", Of<&kFoods>,
     Within<[](const CustomLevelData& level) { return level.GetFoodsNumRange(); }>, Set<&kFoods>,
     LevelDraft::kAll & ~LevelDraft::kOrderCount, true},
    {"ListView_attr/Panel_mission/Node_mission", "Slider_mission", "Mission : ", Of<&kOrders>,
     Within<[](const CustomLevelData& level) {
         return level.GetMissionsNumRange(level.GetCurLevelFoodsSize());
     }>,
     Set<&kOrders>, LevelDraft::kAll, true},
    {.row = "ListView_attr/Panel_objective/Node_objective",
     .slider = "Slider_objective",
     .caption = "",
     .value = Of<&kObjective>,
     .ends = Within<[](const CustomLevelData& level) {
         return level.GetObjectiveRange(level.GetCurLevelFoodsSize());
     }>,
     .set = Set<&kObjective>,
     .recompute = 0,
     .keeps_ends = false},
    {.row = "ListView_attr/Panel_limit/Node_limit",
     .slider = "Slider_limit",
     .caption = "",
     .value = Of<&kLimit>,
     .ends = Within<[](const CustomLevelData& level) {
         return level.GetLimitRange(level.GetCurLevelMissionsSize());
     }>,
     .set = Set<&kLimit>,
     .recompute = 0,
     .keeps_ends = false},
    {.row = "ListView_attr/Panel_mission_time/Node_mission_time",
     .slider = "Slider_mission_time",
     .caption = "MissionTime : ",
     .value = Of<&kOrderTime>,
     .ends = Within<[](const CustomLevelData&) { return CustomLevelData::GetMissionTimeRange(); }>,
     .set = Set<&kOrderTime>,
     .recompute = LevelDraft::kLimitValue,
     .step = 0.05f,
     .slides_in_fractions = true},
    {.row = "ListView_attr/Panel_appear/Node_appear",
     .slider = "Slider_appear",
     .caption = "Appear : ",
     .value = Of<&kAppear>,
     .ends = Within<[](const CustomLevelData&) { return CustomLevelData::GetAppearRange(); }>,
     .set = Set<&kAppear>,
     .recompute = LevelDraft::kLimitValue,
     .deals = true,
     .step = 0.5f},
    {.row = "ListView_attr/Panel_waiting_time/Node_waiting_time",
     .slider = "Slider_waiting_time",
     .caption = "Waiting : ",
     .value = Of<&kWaiting>,
     .ends = Within<[](const CustomLevelData&) { return CustomLevelData::GetWaitingRange(); }>,
     .set = Set<&kWaiting>,
     .recompute = 0,
     .step = 0.5f},
    {.row = "ListView_attr/Panel_recover_time/Node_recover_time",
     .slider = "Slider_recover_time",
     .caption = "Recover : ",
     .value = Of<&kRecover>,
     .ends = Within<[](const CustomLevelData& level) { return level.GetRecoverRange(); }>,
     .set = Set<&kRecover>,
     .recompute = 0,
     .step = 0.5f,
     .slides_in_fractions = true},
    {"ListView_attr/Panel_mission_num/Node_mission_num", "Slider_cellmax", "CellMax : ", Of<&kCellMax>,
     Within<[](const CustomLevelData&) { return CustomLevelData::GetCellMaxNumRange(); }>, Set<&kCellMax>,
     LevelDraft::kAll, true},
    {"ListView_attr/Panel_revive/Node_revive", "Slider_revive", "Revive : ", Of<&kRevives>,
     Within<[](const CustomLevelData&) { return CustomLevelData::GetReviveRange(); }>, Set<&kRevives>,
     LevelDraft::kLimitValue},
    // The progress in the chapter decides which dishes guests can order, and which targets are offered.
    {"Panel_progress_level/Node_progress_level", "Slider_level", "Progress : ",
     [](const LevelDraft& draft) { return static_cast<float>(draft.content().editor_progress_id); },
     Within<[](const CustomLevelData& level) { return level.GetProgressRange(); }>,
     [](LevelDraft& draft, float value) { draft.content().editor_progress_id = static_cast<int>(value); },
     LevelDraft::kAll, true}};

// Two decimals at most.
std::string Spelled(float value) { return Utils::ToText(std::round(value * 100) / 100); }

std::string LineOf(const Param& param, const LevelDraft& draft, float value) {
    std::string line(!param.caption.empty()           ? param.caption
                     : param.slider == "Slider_limit" ? LimitKind(draft)
                                                      : ObjectiveKind(draft));
    line += Spelled(value);
    // For example, 30 dishes in 12 orders add 2.5 in brackets. Without orders the bracket is left
    // out, which also avoids a division by zero.
    if (&param == kParams && draft.content().GetCurLevelMissionsSize() > 0)  // dishes per order
        line +=
            "  ( " + Spelled(value / static_cast<float>(draft.content().GetCurLevelMissionsSize())) + " )";
    return line;
}

void Refresh(const Param& param, Node* row, LevelDraft& draft, const LevelChanged& changed) {
    auto* slider = Find<Slider>(row, param.slider);
    Text* line = Find<Text>(row, "Text_info");
    if (!slider || !line) return;
    const Ends ends = param.ends(draft);
    const auto [least, most] = ends;
    const float value = param.value(draft);
    ViewTexts::SetText(line, LineOf(param, draft, value));
    ViewTexts::SetText(Find<Text>(slider, "Text_min"), Spelled(least));
    ViewTexts::SetText(Find<Text>(slider, "Text_max"), Spelled(most));
    // The slider takes whole percents: a value of 6 between 3 and 11 gives 37.5, cut to 37. If the
    // ends coincide there's nothing to divide by, so the slider goes to the far end for a value
    // above them and to the start otherwise.
    slider->SetPercent(most > least    ? std::trunc((value - least) / (most - least) * 100)
                       : value > least ? 100
                                       : 0);
    // Copies `changed`, as the caller's object may be gone when a handler runs, but refers to
    // `param`, which lives in the static table. The value must be stored before the report, or the
    // receiver would work with the old one.
    const auto take = [&param, &draft, changed](float wanted) {
        param.set(draft, wanted);
        changed(param.recompute, param.deals);
    };
    // The ends are those of this refresh. If another change moves the range, the row needs a new
    // refresh before its slider maps positions correctly.
    slider->on_change = [&param, &draft, line, ends, take](Slider* moved, Slider::Event event) {
        // Halfway between 10 and 25 is 17.5, which is kept in a row that slides in fractions and
        // becomes 17 in the others.
        const float at = ends.first + moved->Percent() / 100 * (ends.second - ends.first);
        const float wanted = param.slides_in_fractions ? at : std::trunc(at);
        ViewTexts::SetText(line, LineOf(param, draft, wanted));
        // While the slider moves, only the text follows. The draft is changed at the other events,
        // so a drag doesn't recompute the level at each position.
        if (event != Slider::Event::Moved) take(wanted);
    };
    // Steps such as 0.05 aren't exact in binary and their errors add up. Without this margin the
    // last step onto an end could count as past it and be refused.
    constexpr float kRoundingError = 0.001f;
    for (const auto& [button, way] : {std::pair{"Image_add", param.step}, {"Image_sub", -param.step}})
        ClickListeners::AddTouchListener(Find<Widget>(row, button), [=, &param, &draft, way = way] {
            // Reads the value at the time of the tap, not of the refresh, so that taps in a row
            // add up.
            const float wanted = param.value(draft) + way;
            // Checks only the end that the step moves towards. A value already beyond the upper
            // end, such as 12 with an upper end of 10, can therefore still be stepped down to 11.
            const bool is_past =
                way > 0 ? wanted > ends.second + kRoundingError : wanted < ends.first - kRoundingError;
            if (!param.keeps_ends || !is_past) take(wanted);
        });
}

}  // namespace

void RefreshLevelParams(Widget* panel, LevelDraft& draft, const LevelChanged& changed) {
    // Must stay a reference: the handlers keep the entry's address, and a copy would be gone after
    // its turn of the loop.
    for (const Param& param : kParams) Refresh(param, Find(panel, param.row), draft, changed);
}
