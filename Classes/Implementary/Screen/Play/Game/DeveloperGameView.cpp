/*
 * Fills a developers' read-out along two paths. Tick pulls score and tap figures from the running
 * level, while arrivals are pushed in from outside through ShowDeveloperCounter. Both end in Say,
 * which looks its text up by node name at each write, so no figure is stored here. Two separate
 * user switches decide which blocks RefreshData shows.
 */
#include "Implementary/Screen/Play/Game/DeveloperGameView.h"

#include <string>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(DeveloperGameView)

namespace {

// A figure that isn't listed here shows nothing. "runs" is missing because it is shown as a state,
// not as a number.
constexpr struct {
    std::string_view what, text;
    const char* caption;
} kArrivals[] = {{"orders", "Text_debug_mission_num", "mission num : "},
                 {"free places", "Text_debug_free_num", "free num : "},
                 {"coming index", "Text_debug_cur_index", "coming index : "},
                 {"coming", "Text_debug_next_num", "coming num : "},
                 {"update index", "Text_debug_next_index", "update index : "}};

void Say(Node* parent, std::string_view text, const std::string& words) {
    ViewTexts::SetText(Find<Text>(parent, text), words);
}

}  // namespace

void DeveloperGameView::InitView(Node* root) {
    Bind(root, {{"Node_debug", debug_}, {"Node_operation", operations_}, {"Node_result", result_}});
}

void DeveloperGameView::RefreshData() {
    SetShown(debug_, User().is_debug_);
    SetShown(result_, User().is_dev_);
    // Fills the figures at once instead of waiting for the next frame; Tick ignores its argument,
    // so 0 will do.
    Tick(0);
}

// For example, ("coming", 3) writes "coming num : 3" into Text_debug_next_num.
void DeveloperGameView::ShowArrival(std::string_view what, int value) {
    if (!User().is_debug_) return;
    if (what == "runs")
        return Say(debug_, "Text_debug_cur_state", value ? "run state : >>" : "run state : ==");
    for (const auto& line : kArrivals)
        if (line.what == what) Say(debug_, line.text, line.caption + std::to_string(value));
}

void DeveloperGameView::Tick(float) {
    const GameLevel& level = Level();
    const LevelScore& score = level.score();
    Say(result_, "Text_fee_offset", "fee : " + std::to_string(score.tips));
    Say(operations_, "Text_valid_operation_count",
        "valid_operation : " + std::to_string(level.valid_operations()));
    Say(operations_, "Text_invalid_operation_count",
        "invalid_operation : " + std::to_string(level.invalid_operations()));
    Say(operations_, "Text_valid_operation_delta",
        "operation_delta : " +
            std::to_string(level.GetValidOperationDeltaAvg(ConstantValue(ConstantId::kOperationsAveraged))));
    // The figures above are written even with the debug switch off; those below lie under
    // `debug_`, which RefreshData hides in that case.
    if (!User().is_debug_) return;
    Say(debug_, "Node_info/Text_level_turnover", std::to_string(level.GetTurnover()));
    Say(debug_, "Node_info/Text_level_love", std::to_string(score.love));
    Say(debug_, "Node_info/Text_level_combo", std::to_string(score.combo_bonus));
}

// Callers needn't know whether the overlay exists: without one the value is dropped.
void ShowDeveloperCounter(const char* what, int value) {
    if (DeveloperGameView* overlay = Views().GetExistDeveloperGameView()) overlay->ShowArrival(what, value);
}
