/*
 * Keeps the marks of one booster (attached, used, triggered) and turns them into effects on the
 * play. An attachable booster goes from Attach to UseProp, which pays from the stock unless kept
 * time covers it, then marks it used, runs its once-only effects and reports the use. A timed
 * booster takes a shorter way: UseAttachTimerProp pays, attaches and marks it in one go, and
 * ResetAttachTimerProp ends it. The order matters, because Use refuses a booster that isn't
 * attached.
 */
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/DailyCounts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "engine/base/Settings.h"

namespace {

using namespace BoosterId;

// Plain boosters and the candy count for daily work. Timed and kept variants match no entry, and
// the cake is counted where it is used.
constexpr std::pair<int, EDayWorkLogicType> kDailyWorks[] = {
    {kInstantCook, DayWorkKind::kInstantCook},   {kNoBurn, DayWorkKind::kNoBurn},
    {kDoubleIncome, DayWorkKind::kDoubleIncome}, {kSlowCombo, DayWorkKind::kSlowCombo},
    {kAutoServe, DayWorkKind::kAutoServe},       {kCandy, DayWorkKind::kCandy}};

}  // namespace

// The id is read through `info` at once, so neither `info` nor its table row may be null.
GameFunctionProp::GameFunctionProp(FunctionPropInfo* info)
    : GameControlObject(kFunctionProp), prop_info_(info), id_(info->function_prop()->id()) {}
GameFunctionProp::~GameFunctionProp() = default;

const FunctionProp& GameFunctionProp::row() const { return *prop_info_->function_prop(); }
bool GameFunctionProp::CheckActive() const { return prop_info_->CheckActive(); }
bool GameFunctionProp::HasProp() const { return prop_info_->GetProp() > 0; }
bool GameFunctionProp::IsKept() const { return prop_info_->IsAttachKeepTime(); }
// IsAttach asks this, so in a mini-game level the marks keep their values but read as off.
bool GameFunctionProp::IsInMinigameLevel() { return Level().IsEntered() && Level().IsMiniGameLevel(); }

bool GameFunctionProp::Attach() {
    // The stock isn't checked here; UseProp finds out when it tries to pay. A refusal leaves the
    // mark as it was.
    if (!row().is_attach_type() && !row().is_attach_timer_type() && !row().is_attach_keep_type())
        return false;
    return is_attach_ = true;
}

// --- Using it

bool GameFunctionProp::UseProp(int source) {
    const Settings::Batch one_write;
    // Read once, so that the payment and the result agree even if the kept time ends in between.
    const bool is_kept = IsKept();
    // Callers must have checked IsAttach: the stock is charged here, before Use gets to refuse a
    // booster that isn't attached.
    if (!is_kept && !prop_info_->UseProp()) return false;
    Use();
    Trigger();
    CollectPropUsedFeature(source);
    return !is_kept;
}

bool GameFunctionProp::Use() {
    constexpr float kHelperDelay = 0.5f;
    if (!IsAttach()) return false;
    is_used_ = true;
    if (id_ == kDoubleIncome && Hud()) Hud()->RefreshLevelInfoPropFlag();
    // The timed variant is left out, as UseAttachTimerProps refreshes the combo picture for it.
    if ((id_ == kSlowCombo || id_ == kSlowComboKeep) && Hud()) Hud()->EffectComboProp();
    // Going through EffectOf makes one test cover the plain booster and its variants. The check
    // for waiting dishes comes half a second later, when the play may be over, so it is bound to
    // this play.
    if (FunctionPropCollection::EffectOf(id_) == kAutoServe)
        ViewDelays::DelayTimeFunc(kHelperDelay, Level().WhileThisPlay([] { Slots().CheckHelperSubmit(); }));
    return true;
}

bool GameFunctionProp::Trigger() {
    // A second call stops here, else the daily work would be counted twice. ResetAttach, StopSugar
    // or TriggerComplete makes the effects available again.
    if (std::exchange(is_trigger_, true)) return false;
    for (const auto& [booster, work] : kDailyWorks)
        if (booster == id_) CountDaily(work);
    // For ids other than kNoBurn, kNoBurnKeep and kDoubleIncome this loop changes nothing.
    for (const auto& machine : Machines().machines()) {
        if (ProcessMachine* stove = machine->process_machine();
            stove && (id_ == kNoBurn || id_ == kNoBurnKeep))
            stove->TriggerGuoDi();
        if (MatchMachine* plates = machine->match_machine(); plates && id_ == kDoubleIncome)
            plates->TriggerYeZi();
    }
    return true;
}

void GameFunctionProp::CollectPropUsedFeature(int source) const {
    // This runs after the payment, so the stock in the report is what is left: using one of three
    // reports 2.
    GrowthValues values = Level().SelectedLevelValues();
    values.insert({{ParamId::kProp, id_},
                   {ParamId::kPropUse, source},
                   {ParamId::kPropStock, prop_info_->GetProp()},
                   {ParamId::kResourceKind, 1},
                   {ParamId::kResourceWay, 0}});
    Growth().Report(FeatureId::kPropUsed, values, true, 1);
}

// --- Timers

bool GameFunctionProp::CheckAttachTimerProp() const { return row().is_attach_timer_type() && HasProp(); }
// For a timed booster the `buy_num` column is read as its length in seconds.
int GameFunctionProp::GetAttachTimerPropTime() const { return row().buy_num(); }

int GameFunctionProp::UseAttachTimerProp() {
    // Paying is the last condition, so a refusal costs nothing. The mini-game test can't be left
    // to Use, which would refuse only after the stock was charged.
    if (IsInMinigameLevel() || !CheckAttachTimerProp() || !prop_info_->UseProp()) return 0;
    Attach();
    Use();
    return GetAttachTimerPropTime();
}

void GameFunctionProp::ResetAttachTimerProp(bool refresh_combo) {
    if (!row().is_attach_timer_type() || !IsAttachUsed()) return;
    // The marks go first, because CheckComboEffectUI picks the picture from what is still
    // attached.
    ResetAttach();
    if (refresh_combo && id_ == kSlowComboTimer) Boosters().CheckComboEffectUI();
}
