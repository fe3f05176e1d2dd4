// All boosters as levels see them, and what they do to the running play. A booster that the tables lack is
// null, and counts as not attached.
#pragma once

#include <vector>

#include "Core/Names/BoosterIds.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"

class LevelInfo;

class FunctionPropCollection : public Object {
public:
    bool InitGameProps();
    void ClearGameProps() { game_props_.clear(); }
    void ResetGameProps();  // stops the candy when a play ends or starts again; other boosters stay attached
    void ResetAllProps();   // detaches all boosters, except as KeepForLevel says
    void KeepForLevel();    // the next ResetAllProps spares what is chosen for this level and not in use yet
    void ClearPropsRes();   // lets go of the boosters' widgets

    // --- Finding them
    GameFunctionProp* game_prop(int id) const;
    GameFunctionProp* game_prop_for_index(int index) const;
    // A booster may have a twin that is kept for a time. While this time lasts, the next two functions return
    // the twin in the booster's place.
    GameFunctionProp* GetGamePropWithCheckKeepProp(int id) const;
    GameFunctionProp* GetReplaceAttachKeepObj(GameFunctionProp* prop) const;
    GameFunctionProp* GetNoCookFailedProp() const { return game_prop(BoosterId::kNoBurn); }
    GameFunctionProp* GetMomentCookFinishProp() const { return game_prop(BoosterId::kInstantCook); }
    GameFunctionProp* GetDoubleFoodIncomeProp() const { return game_prop(BoosterId::kDoubleIncome); }
    GameFunctionProp* GetComboSlowlyProp() const { return game_prop(BoosterId::kSlowCombo); }
    GameFunctionProp* GetSubmitFoodHelperProp() const { return game_prop(BoosterId::kAutoServe); }
    GameFunctionProp* GetMomentCookFinishTimerProp() const { return game_prop(BoosterId::kInstantCookTimer); }
    GameFunctionProp* GetComboSlowlyTimerProp() const { return game_prop(BoosterId::kSlowComboTimer); }
    GameFunctionProp* GetSubmitFoodHelperTimerProp() const { return game_prop(BoosterId::kAutoServeTimer); }
    GameFunctionProp* GetNoCookFailedKeepProp() const { return game_prop(BoosterId::kNoBurnKeep); }
    GameFunctionProp* GetMomentCookFinishKeepProp() const { return game_prop(BoosterId::kInstantCookKeep); }
    GameFunctionProp* GetComboSlowlyKeepProp() const { return game_prop(BoosterId::kSlowComboKeep); }
    GameFunctionProp* GetSubmitFoodHelperKeepProp() const { return game_prop(BoosterId::kAutoServeKeep); }
    GameFunctionProp* GetGuestReviveProp() const { return game_prop(BoosterId::kMoreGuests); }
    GameFunctionProp* GetDurationReviveProp() const { return game_prop(BoosterId::kMoreTime); }
    GameFunctionProp* GetConditionReviveProp() const { return game_prop(BoosterId::kSecondChance); }
    GameFunctionProp* GetCakeProp() const { return game_prop(BoosterId::kCake); }
    GameFunctionProp* GetSugarProp() const { return game_prop(BoosterId::kCandy); }

    // --- What is in effect
    bool IsAttachProp(int id) const;
    bool IsAttachedForLevel(int id) const;  // itself, or its twin that is kept for a time
    bool IsUsedProp(int id) const;
    bool IsNoCookFailed() const { return HasEffectOf(BoosterId::kNoBurn); }
    bool IsMomentCookFinish() const { return HasEffectOf(BoosterId::kInstantCook); }
    bool IsDoubleFoodIncome() const { return HasEffectOf(BoosterId::kDoubleIncome); }
    bool IsComboSlowly() const { return HasEffectOf(BoosterId::kSlowCombo); }
    bool IsSubmitFoodHelper() const { return HasEffectOf(BoosterId::kAutoServe); }
    GameFunctionProp* GetCurUsedNoCookFailedProp() const;
    // The plain booster with the effect of a timed or kept one; for any other, `id` itself.
    static int EffectOf(int id);
    bool IsSugarDuration() const;
    bool PauseSugarDuration();  // true: the candy is in effect; the same for ResumeSugarDuration
    bool ResumeSugarDuration();

    // --- Using them
    bool UseAttachProps(bool at_start);  // whether any was taken from the stock
    bool CheckAttachTimerProps() const;
    int UseAttachTimerProps();  // the seconds of the longest; 0: none started
    void ResetAttachTimerProps(bool refresh_combo);
    void CheckComboEffectUI() const;
    void GetAttachTimerProps(std::vector<GameFunctionProp*>& out) const;
    int GetAttachTimerPropNum() const;
    GameFunctionProp* GetAttachTimerProp(int index) const;
    GameFunctionProp* GetRandomAttachTimerProp() const;  // prefers one that the level doesn't have yet

    // --- On the widgets of views. A booster belongs to the view that refreshed it last; the view before
    // isn't told of touches any more. A booster that does nothing in the chosen level is hidden.
    void RefreshProp(int id, Widget* widget, bool attach_on_touch, bool attach_kept,
                     GameFunctionProp::OnTouch on_touch = {});
    void ClearPropRegisterFunc(int id);
    void EffectAttachPropsUIEnter() const;

private:
    bool HasEffectOf(int id) const;

    std::vector<Ref<GameFunctionProp>> game_props_;
    const LevelInfo* kept_for_ = nullptr;
};
