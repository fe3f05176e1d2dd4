// A machine that makes food without being fed: by itself whenever a place is free, or at a touch. Most fill
// their own slots; some hand a batch to racks or shelves.
#pragma once

#include "Implementary/GameObject/Machine/GameMachine.h"

class MachineClock;
class MachineEffect;
class ProductMakingFood;

class ProductMachine : public GameMachine {
public:
    explicit ProductMachine(MachineInfo& info);
    ~ProductMachine() override;

    // If each place has its own clock, these only tell whether a start or an end came last.
    bool is_state_idle() const { return !is_making_; }
    bool is_state_product() const { return is_making_; }
    bool CheckProduct(bool automatic);  // starts what is due; a manual start returns false if nothing is

    GameMakingFood* GetProductFood() const;               // the first place with finished food
    GameMakingFood* GetMakingFood() const;                // GetProductFood(), else place 0
    bool ExistFinishFood() const { return ExistFood(); }  // on purpose: tutorials count unfinished food too
    // The slot on which a dish can be made. `exact`: preferably one that holds the whole dish already.
    GameMakingFood* GetCanMatchFood(const MainFoodInfo* dish, bool exact) const;
    VectorMachine* GetLessFreeMachine() const;  // the shelf with most room for the machine's foods

    MachineClock* GetClockTimer(int index) const;
    float GetClockTimerCurDuration(int index) const;
    float GetClockAniLeftDuration(int index) const {
        return GetCurMakingTime() - GetClockTimerCurDuration(index);
    }

    // The food's own animation over the machine. All places share it.
    void RunMakingAddAni();
    void RunCompleteAddAni() { SetAniAddVisible(false); }
    void RunFailedAddAni() { SetAniAddVisible(false); }
    void SetAniAddVisible(bool visible);

    void Reset() override;
    void Tick(float dt) override;
    void Pause() override;
    void Resume() override;
    void TouchMachine() override;
    bool CheckActive() override;
    bool AutoProduce() override;
    bool CheckHelperMatch() override;
    void RunChuShiPropBuffTimer(float secs) override;
    void RunSubmitPropBuffTimer(float secs) override;

private:
    void BindPlace(Widget& view, int place) override;
    void BindClock(Widget& view, const std::string& number);
    void OnMatched(GameMakingFood& slot, const BaseFoodInfo& food) override;
    void Listen(GameObject& place);
    bool TakeOut();

    // Runs clock number `clock`, then `deliver`, which puts the food where it belongs.
    void Produce(int clock, Callback deliver);
    void ProductStartForAll();
    void DeliverToRacks();
    void DeliverToShelf();
    void PlayEffect(int index, EAni kind);

    bool is_making_ = false;
    std::vector<Ref<MachineClock>> clocks_;    // one for all places, or one for each
    std::vector<Ref<MachineEffect>> effects_;  // one for each clock
    Ref<MachineEffect> food_effect_;           // the food's own animation, one for all places
};
