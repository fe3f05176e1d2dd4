// The counter on which dishes are put together, one plate to a place.
#pragma once

#include "Implementary/GameObject/Machine/GameMachine.h"

class HintBubble;
class MachineEffect;

class MatchMachine : public GameMachine {
public:
    explicit MatchMachine(MachineInfo& info);
    ~MatchMachine() override;

    int getCurrentNoMatchMachineIndex() const;  // the first plate that lacks its container, to point at
    // The plate for a dish: `exact` prefers the one that is nearest to it, otherwise one to begin on.
    GameMakingFood* GetCanMatchFood(const MainFoodInfo* dish, bool exact) const;
    int GetIncludeBaseFoodNum(const GameBaseFood* food) const;  // plates that hold it
    int GetExceptBaseFoodNum(const GameBaseFood* food) const {
        return capacity() - GetIncludeBaseFoodNum(food);
    }
    void ShowBubble(int place, const MainFoodInfo* dish);  // none hides it

    void TriggerYeZi();  // leaves on the plates celebrate double coins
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
