// A machine that cooks. Each place has a clock that runs twice: until the food is done, and then, on most
// machines, until it burns. The slots hold the food and its state; the machine keeps only what shows them.
#pragma once

#include "Implementary/GameObject/Machine/GameMachine.h"

class HintBubble;
class MachineClock;
class MachineEffect;
class ProcessMakingFood;

class ProcessMachine : public GameMachine {
public:
    explicit ProcessMachine(MachineInfo& info);
    ~ProcessMachine() override;

    // --- Putting food on it. Each answers the slot that took it, or none.
    // `on_finished` and `to_second_stage` are for helpers, which pass the food on by themselves.
    GameMakingFood* ProcessFood(GameBaseFood* food, Callback on_finished = {}, bool to_second_stage = false);
    GameMakingFood* ProcessFood(GameMakingFood* plate);                 // its dish
    GameMakingFood* ProcessFood2nd(GameBaseFood* food, int preferred);  // where its first stage has ended
    GameMakingFood* ProcessFood2ndOtherMachine(GameBaseFood* food);     // it comes from another machine
    GameMakingFood* ProcessFood2ndOtherDistributedMachine(GameBaseFood* food);  // and fills all places
    ProcessMakingFood* FindFreeSlot(const GameBaseFood& food) const;  // where ProcessFood would put it
    void SubmitFood(int place);                                       // its food has gone

    // --- What is on it
    bool IsMakingFull() const { return GetFreeNum() == 0; }
    bool ExistMakingFood() const;           // that still cooks
    GameMakingFood* GetMakingFood() const;  // the first that isn't empty
    GameMakingFood* GetMakingFood(int place) const;
    bool ExistFoodForIndex(int place) const { return GetMakingFood(place) != nullptr; }
    bool ExistProcessingFood(const BaseFoodInfo* food) const;  // alone or in a dish, and not burnt
    ProcessMakingFood* GetMakingBaseFood(const BaseFoodInfo* food) const;  // done, and first to burn
    int GetMakingBaseFoodNum(const BaseFoodInfo* food) const;
    void GetMakingMainFoods(std::vector<MainFoodInfo*>& out) const;
    // Where a hint should point. With a dish and its food, not at what others have on the machine.
    GameMakingFood* GetCanProcessFood(const MainFoodInfo* dish = nullptr,
                                      const BaseFoodInfo* food = nullptr) const;

    // --- Clocks. The durations hold in their own phase only.
    MachineClock* GetClockTimer(int place) const;
    float GetKeepTime() const;
    bool Burns(bool first_stage = true) const;
    float GetClockTimerCurMakingDuration(int place) const { return GetCurMakingTime() * Share(place); }
    float GetClockTimerLeftMakingDuration(int place) const { return GetCurMakingTime() * (1 - Share(place)); }
    float GetClockTimerCurKeepingDuration(int place) const { return GetKeepTime() * Share(place); }
    float GetClockTimerLeftKeepingDuration(int place) const { return GetKeepTime() * (1 - Share(place)); }
    void ReprocessFood();  // after a revive: what cooks goes on, what is done keeps its whole time again

    // --- Boosters
    void TriggerGuoDi();  // pot bottoms drop in, which keep food from burning
    void RunChuShiPropBuffTimer(float secs) override;
    void RunSubmitPropBuffTimer(float secs) override;

    void SetVisible(bool visible) override;
    void Reset() override;
    void Pause() override;
    void Resume() override;
    bool CheckActive() override;

private:
    struct Place {
        Ref<MachineClock> clock;
        Ref<MachineEffect> effect;
        Ref<GameObject> pot_bottom;
        Ref<HintBubble> bubble;
    };
    // One run of a place's clock.
    struct Cooking {
        int place = 0;
        bool all_places = false;  // on that one clock
        bool first_stage = true;  // on this machine
        bool second_looks = false;
        Callback on_finished = {};
    };

    void BindPlace(Widget& view, int place) override;
    void AddPlace(Widget& view, Node* clock, const std::string& number);
    void ShowPortions(bool visible);
    void PlayEffect(int place, int kind);
    void RunGuoDiAni(GameObject& pot_bottom);

    GameMakingFood* ProcessTwoFoods(GameBaseFood& food, Callback on_finished);
    void StartChain(GameBaseFood& food);
    Callback HelpLater(GameBaseFood& food, int place);

    void Cook(Cooking run);
    void Finish(const Cooking& run);
    void AfterFinish(const Cooking& run, bool at_once);
    void KeepWarm(const Cooking& run);
    void Warn(int place);
    void Burn(const Cooking& run);
    Callback Step(void (ProcessMachine::*step)(const Cooking&), const Cooking& run);
    std::vector<ProcessMakingFood*> SlotsOf(const Cooking& run) const;
    float Share(int place) const;

    std::vector<Place> places_;  // fewer than the slots where these share a clock
    Ref<MachineEffect> machine_effect_;
};
