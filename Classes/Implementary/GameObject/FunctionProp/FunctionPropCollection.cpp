/*
 * Builds one booster object per entry of the player's list and answers the questions that views
 * and the running play ask by booster id. Lookups walk the list, and the family table links a
 * plain booster to its timed, kept and five-minute kin, so that effects can be asked about without
 * naming the variant. Views bind boosters through RefreshProp; UseAttachProps then spends what is
 * attached when a play starts or resumes, and UseAttachTimerProps starts the timed ones. The marks
 * live in the boosters; the collection itself adds kept_for_, which spares a choice from one
 * reset. When the candy is running, ResetGameProps has to come before ResetAllProps, because the
 * latter clears the mark that StopSugar needs.
 */
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"

#include <utility>

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/widgets/Widget.h"

REGISTER_BUILT(FunctionPropCollection)

namespace {

using namespace BoosterId;

// Boosters with the same effect; 0: the family lacks this kind.
struct Family {
    // `five_minutes` serves just to find the family. HasEffectOf tests the other three.
    int plain, timer, kept, five_minutes;
};
// The 0 of a lacking kind goes into game_prop like an id and has to find nothing, so no real
// booster may have the id 0.
constexpr Family kFamilies[] = {{kInstantCook, kInstantCookTimer, kInstantCookKeep, kInstantCook5Min},
                                {kNoBurn, 0, kNoBurnKeep, kNoBurn5Min},
                                {kSlowCombo, kSlowComboTimer, kSlowComboKeep, kSlowCombo5Min},
                                {kAutoServe, kAutoServeTimer, kAutoServeKeep, kAutoServe5Min}};
// The order is also the index that GetAttachTimerProp takes.
constexpr int kTimers[] = {kInstantCookTimer, kAutoServeTimer, kSlowComboTimer};

Family FamilyOf(int id) {
    for (const Family& family : kFamilies)
        if (id == family.plain || id == family.timer || id == family.kept || id == family.five_minutes)
            return family;
    // An id outside the table is its own plain booster without kin. kDoubleIncome gives
    // {kDoubleIncome, 0, 0, 0}, so EffectOf returns it unchanged and HasEffectOf comes down to
    // asking whether it is attached.
    return {id, 0, 0, 0};
}

// Whether the booster has an effect in the chosen level.
bool IsOfUse(int id) {
    const LevelInfo* level = Runtime().GetEnterLevelInfo();
    // With no level chosen there is nothing to judge by, so no booster gets hidden.
    if (!level) return true;
    if (id == kNoBurn) return level->GetChapterInfo()->CanFoodBurn(level->GetLevelId());
    return id != kDoubleIncome || level->CountsCoins();
}

}  // namespace

bool FunctionPropCollection::InitGameProps() {
    // Without this a second call would append the list again. The new objects start with no marks,
    // so anything attached before is forgotten.
    ClearGameProps();
    const FunctionPropList& list = *PlayerLists::GetFunctionPropList();
    for (int i = 0; i < list.function_prop_size(); ++i)
        game_props_.push_back(GameFunctionProp::Create(list.function_prop_info(i)));
    return true;
}

void FunctionPropCollection::ResetGameProps() {
    if (GameFunctionProp* candy = GetSugarProp()) candy->StopSugar();
}

// With no level chosen this stores null, and the next ResetAllProps then spares nothing.
void FunctionPropCollection::KeepForLevel() { kept_for_ = Runtime().GetEnterLevelInfo(); }

void FunctionPropCollection::ResetAllProps() {
    // The exchange makes the exception good for one reset; the next one detaches everything unless
    // KeepForLevel is called again.
    const LevelInfo* kept_for = std::exchange(kept_for_, nullptr);
    // The first test matters when no level is chosen: two null pointers would otherwise count as
    // the same level. If another level was chosen meanwhile, nothing is spared.
    const bool is_kept = kept_for && kept_for == Runtime().GetEnterLevelInfo();
    for (const auto& prop : game_props_)
        if (!is_kept || prop->is_used()) prop->ResetAttach();
}

void FunctionPropCollection::ClearPropsRes() {
    for (const auto& prop : game_props_) prop->Clear();
}

// --- Finding them

GameFunctionProp* FunctionPropCollection::game_prop(int id) const {
    // If an id occurs twice, the first entry wins. The collection keeps ownership of what it
    // returns.
    for (const auto& prop : game_props_)
        if (prop->id() == id) return prop;
    return nullptr;
}

GameFunctionProp* FunctionPropCollection::game_prop_for_index(int index) const {
    if (index >= 0 && index < std::ssize(game_props_)) return game_props_[index];
    LogFault("game_prop_for_index: asked for booster %d of %zu", index, game_props_.size());
    return nullptr;
}

GameFunctionProp* FunctionPropCollection::GetGamePropWithCheckKeepProp(int id) const {
    // A plain id may give way to its twin: kSlowCombo gives the kSlowComboKeep object while its
    // kept time lasts. A timed, kept or five-minute id gets exactly the booster it names.
    return id == EffectOf(id) ? GetReplaceAttachKeepObj(game_prop(id)) : game_prop(id);
}

GameFunctionProp* FunctionPropCollection::GetReplaceAttachKeepObj(GameFunctionProp* prop) const {
    if (!prop) return nullptr;
    const Family family = FamilyOf(prop->id());
    // A timed booster is never replaced, since it runs beside the kept one. Where the family has
    // no twin, the lookup of 0 finds null and `prop` itself is returned.
    GameFunctionProp* kept = prop->id() == family.timer ? nullptr : game_prop(family.kept);
    return kept && kept->prop_info()->IsAttachKeepTime() ? kept : prop;
}

// --- What is in effect

int FunctionPropCollection::EffectOf(int id) { return FamilyOf(id).plain; }

bool FunctionPropCollection::IsAttachProp(int id) const {
    const GameFunctionProp* prop = game_prop(id);
    return prop && prop->IsAttach();
}

bool FunctionPropCollection::IsAttachedForLevel(int id) const {
    // The timed kin isn't asked, in contrast to HasEffectOf. GetRandomAttachTimerProp relies on
    // this to see what the level has apart from timers.
    return IsAttachProp(id) || IsAttachProp(FamilyOf(id).kept);
}

bool FunctionPropCollection::IsUsedProp(int id) const {
    const GameFunctionProp* prop = game_prop(id);
    return prop && prop->IsAttachUsed();
}

bool FunctionPropCollection::HasEffectOf(int id) const {
    const Family family = FamilyOf(id);
    return IsAttachProp(family.plain) || IsAttachProp(family.timer) || IsAttachProp(family.kept);
}

GameFunctionProp* FunctionPropCollection::GetCurUsedNoCookFailedProp() const {
    // The kept twin is asked first, so it is the one returned when both are in use.
    for (const int id : {kNoBurnKeep, kNoBurn})
        if (IsUsedProp(id)) return game_prop(id);
    return nullptr;
}

// Eating the candy sets the used mark without attaching it, so IsUsedProp, which wants both, can't
// answer this.
bool FunctionPropCollection::IsSugarDuration() const { return GetSugarProp() && GetSugarProp()->is_used(); }

bool FunctionPropCollection::PauseSugarDuration() {
    if (IsSugarDuration()) GetSugarProp()->Pause();
    // Pausing stops the clock but leaves the used mark, so the answer is the same as before the
    // pause.
    return IsSugarDuration();
}

bool FunctionPropCollection::ResumeSugarDuration() {
    if (IsSugarDuration()) GetSugarProp()->Resume();
    return IsSugarDuration();
}

// --- Using them

bool FunctionPropCollection::UseAttachProps(bool at_start) {
    kept_for_ = nullptr;  // else the next try would have the boosters for free
    bool took_any = false;
    for (const auto& prop : game_props_) {
        // Skipping boosters already in use keeps a resume from taking a second one from the stock
        // for the same play.
        if (!prop->IsAttach() || prop->is_used()) continue;
        // UseProp returns false both for kept time, which costs nothing, and for an empty stock.
        // The used mark tells the two apart, hence the separate test before detaching.
        took_any |= prop->UseProp(at_start ? kPropAtStart : kPropOnResume);
        // The booster's stock or kept time ran out since it was attached.
        if (!prop->is_used()) prop->Detach();
    }
    return took_any;
}

bool FunctionPropCollection::CheckAttachTimerProps() const {
    return std::any_of(game_props_.begin(), game_props_.end(),
                       [](const auto& prop) { return prop->CheckAttachTimerProp(); });
}

int FunctionPropCollection::UseAttachTimerProps() {
    int longest = 0;
    for (const auto& prop : game_props_) {
        const int secs = prop->UseAttachTimerProp();
        // The combo picture follows the attached marks, so it can be refreshed no earlier than
        // after the timed booster has attached itself.
        if (secs > 0 && prop->id() == kSlowComboTimer) CheckComboEffectUI();
        longest = std::max(longest, secs);
    }
    return longest;
}

void FunctionPropCollection::ResetAttachTimerProps(bool refresh_combo) {
    for (const auto& prop : game_props_) prop->ResetAttachTimerProp(refresh_combo);
}

void FunctionPropCollection::CheckComboEffectUI() const {
    // IsComboSlowly covers the plain, timed and kept booster. When the timer ends while the plain
    // one is still attached, the frozen picture therefore stays.
    if (Hud()) IsComboSlowly() ? Hud()->RefreshFrozenComboRes() : Hud()->RefreshComboRes();
}

void FunctionPropCollection::GetAttachTimerProps(std::vector<GameFunctionProp*>& out) const {
    // A timer that the tables lack is added as null, so positions still match kTimers, and callers
    // have to check the entries.
    for (const int id : kTimers) out.push_back(game_prop(id));
}

int FunctionPropCollection::GetAttachTimerPropNum() const { return static_cast<int>(std::size(kTimers)); }

GameFunctionProp* FunctionPropCollection::GetAttachTimerProp(int index) const {
    return index >= 0 && index < GetAttachTimerPropNum() ? game_prop(kTimers[index]) : nullptr;
}

GameFunctionProp* FunctionPropCollection::GetRandomAttachTimerProp() const {
    // Repeated ids are weights: of six lots, instant cook has three, auto serve two and slow combo
    // one, or 1/2, 1/3 and 1/6.
    std::vector<int> lots{kInstantCookTimer, kInstantCookTimer, kInstantCookTimer,
                          kAutoServeTimer,   kAutoServeTimer,   kSlowComboTimer};
    const auto is_at_work = [this](int id) { return IsAttachedForLevel(EffectOf(id)); };
    // Timers whose effect the level already has are dropped, unless that would leave no lots. With
    // instant cook attached, three lots remain: auto serve at 2/3 and slow combo at 1/3.
    if (!std::ranges::all_of(lots, is_at_work)) std::erase_if(lots, is_at_work);
    return game_prop(lots[Random::Get().Int(0, static_cast<int>(lots.size()) - 1)]);
}

// --- On widgets

void FunctionPropCollection::RefreshProp(int id, Widget* widget, bool attach_on_touch, bool attach_kept,
                                         GameFunctionProp::OnTouch on_touch) {
    GameFunctionProp* prop = GetGamePropWithCheckKeepProp(id);
    if (!prop) return;
    // The test uses the id the view asked for, so a twin standing in for kNoBurn is judged by the
    // same rule. Detaching as well as hiding keeps UseAttachProps from spending a booster that the
    // player can't see.
    if (!IsOfUse(id)) {
        prop->Detach();
        return SetShown(widget, false);
    }
    // Binding the widget comes first, because AttachKeepTimeProp does nothing for a booster
    // without a node.
    prop->RefreshPropRes(widget, attach_on_touch);
    prop->RegisterFunc(std::move(on_touch));
    if (attach_kept) prop->AttachKeepTimeProp();
}

void FunctionPropCollection::ClearPropRegisterFunc(int id) {
    // RefreshProp may have registered the callback on the twin, and the kept time may have ended
    // since, so both are cleared.
    for (const int member : {id, FamilyOf(id).kept})
        if (GameFunctionProp* prop = game_prop(member)) prop->ClearRegisterFunc();
}

void FunctionPropCollection::EffectAttachPropsUIEnter() const {
    // Plain boosters and their twins are both listed, since either may be the one on the widget.
    for (const int id : {kNoBurn, kNoBurnKeep, kDoubleIncome, kInstantCook, kInstantCookKeep, kSlowCombo,
                         kSlowComboKeep, kAutoServe, kAutoServeKeep, kCandy})
        if (const GameFunctionProp* prop = game_prop(id); prop && prop->prop_info()->is_unlocked())
            Animations().RockNode(prop->node(), 4, false, 0.1f);
}
