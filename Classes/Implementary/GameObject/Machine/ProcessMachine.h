// A machine that cooks. Each place has a clock that runs twice: until the food is done, and then, on most
// machines, until it burns. The slots hold the food and its state; the machine only shows them.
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

    // --- Putting food on it. Each returns the slot that took it, or null.
    // `on_finished` and `to_second_stage` are for helpers, which pass the food on by themselves.
    GameMakingFood* ProcessFood(GameBaseFood* food, Callback on_finished = {}, bool to_second_stage = false);
    GameMakingFood* ProcessFood(GameMakingFood* plate);                 // cooks the dish on `plate`
    GameMakingFood* ProcessFood2nd(GameBaseFood* food, int preferred);  // on a place that has ended stage 1
    GameMakingFood* ProcessFood2ndOtherMachine(GameBaseFood* food);     // stage 1 was on another machine
    // Fills all places; stage 1 was on another machine.
    GameMakingFood* ProcessFood2ndOtherDistributedMachine(GameBaseFood* food);
    ProcessMakingFood* FindFreeSlot(const GameBaseFood& food) const;  // where ProcessFood would put it
    void SubmitFood(int place);  // stops the clock and effect of a place whose food has gone

    // --- What is on it
    bool IsMakingFull() const { return GetFreeNum() == 0; }
    bool ExistMakingFood() const;           // food that still cooks
    GameMakingFood* GetMakingFood() const;  // the first slot that isn't empty
    GameMakingFood* GetMakingFood(int place) const;
    bool ExistFoodForIndex(int place) const { return GetMakingFood(place) != nullptr; }
    bool ExistProcessingFood(const BaseFoodInfo* food) const;  // alone or in a dish, and not burnt
    ProcessMakingFood* GetMakingBaseFood(const BaseFoodInfo* food) const;  // finished food that burns first
    int GetMakingBaseFoodNum(const BaseFoodInfo* food) const;
    void GetMakingMainFoods(std::vector<MainFoodInfo*>& out) const;
    // The place to which a hint points. With `dish` and `food`, places that hold something else are skipped.
    GameMakingFood* GetCanProcessFood(const MainFoodInfo* dish = nullptr,
                                      const BaseFoodInfo* food = nullptr) const;

    // --- Clocks. "Making" durations are valid only while food cooks, "keeping" durations only after that.
    MachineClock* GetClockTimer(int place) const;
    float GetKeepTime() const;
    bool Burns(bool first_stage = true) const;
    float GetClockTimerCurMakingDuration(int place) const { return GetCurMakingTime() * Share(place); }
    float GetClockTimerLeftMakingDuration(int place) const { return GetCurMakingTime() * (1 - Share(place)); }
    float GetClockTimerCurKeepingDuration(int place) const { return GetKeepTime() * Share(place); }
    float GetClockTimerLeftKeepingDuration(int place) const { return GetKeepTime() * (1 - Share(place)); }
    void ReprocessFood();  // after a revive: cooking goes on; the time until finished food burns starts anew

    // --- Boosters
    void TriggerGuoDi();  // drops in the pot bottoms that keep food from burning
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
        bool all_places = false;  // they share the clock of `place`
        bool first_stage = true;  // the food's first stage on this machine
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

    std::vector<Place> places_;  // fewer than slots if these share a clock
    Ref<MachineEffect> machine_effect_;
};
