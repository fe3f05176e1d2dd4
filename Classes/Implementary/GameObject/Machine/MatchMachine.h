// The counter on which dishes are put together, one plate to a place.
#pragma once

#include "Implementary/GameObject/Machine/GameMachine.h"

class HintBubble;
class MachineEffect;

class MatchMachine : public GameMachine {
public:
    explicit MatchMachine(MachineInfo& info);
    ~MatchMachine() override;

    int getCurrentNoMatchMachineIndex() const;  // the first empty plate; 0 if none is empty
    // The plate to make `dish` on: a fresh one or, with `exact`, one that already holds most of the dish.
    GameMakingFood* GetCanMatchFood(const MainFoodInfo* dish, bool exact) const;
    int GetIncludeBaseFoodNum(const GameBaseFood* food) const;  // counts the plates that hold `food`
    int GetExceptBaseFoodNum(const GameBaseFood* food) const {
        return capacity() - GetIncludeBaseFoodNum(food);
    }
    void ShowBubble(int place, const MainFoodInfo* dish);  // hides it if `dish` is null

    void TriggerYeZi();  // shows leaves on the plates if a booster doubles the coins
    void RunSubmitPropBuffTimer(float secs) override;

    void Reset() override;
    void Tick(float dt) override;
    bool AutoProduce() override;
    bool CheckHelperMatch() override;

private:
    struct Place {
        Ref<MachineEffect> leaf;
        Ref<HintBubble> bubble;
    };
    void BindPlace(Widget& view, int place) override;
    void RefreshMirrorRes(ImageView& view) const;
    void OnMatched(GameMakingFood& slot, const BaseFoodInfo& food) override;
    bool FillsItself() const {
        return row().is_auto_fill_match_machine() || row().is_auto_basefood_match_machine();
    }

    std::vector<Place> places_;
};
