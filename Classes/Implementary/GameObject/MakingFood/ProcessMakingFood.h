// A place of a stove or an oven. It holds a base food or a whole dish, shows how far that has got, and knows
// where a tap sends it. The machine's clock moves it from state to state.
#pragma once

#include "Implementary/GameObject/MakingFood/GameMakingFood.h"

class GameBaseFood;

class ProcessMakingFood : public GameMakingFood {
public:
    using GameMakingFood::GameMakingFood;

    BaseFoodInfo* base_food() const { return food_; }
    MainFoodInfo* dish() const { return dish_; }
    bool is_state_empty() const override { return state_ == Empty; }
    bool is_state_making() const { return state_ == Making; }
    bool is_state_finished() const { return state_ == Finished; }
    bool is_state_faild() const { return state_ == Faild; }
    bool is_state_making_2nd() const { return state_ == Making2nd; }
    bool is_state_finished_2nd() const { return state_ == Finished2nd; }
    bool is_state_faild_2nd() const { return state_ == Faild2nd; }
    bool IsFoodWaiting() const { return state_ == Waiting; }
    bool IsFoodMaking() const { return state_ == Making || state_ == Making2nd; }
    bool IsFoodFailed() const { return state_ == Faild || state_ == Faild2nd; }
    bool IsFoodFinished(bool all_stages) const;
    bool CanProgressBaseFood2nd() const;  // done, and a second stage follows
    bool IsProduct() const override { return IsFoodFinished(true) && IsFoodOpen(); }
    MainFoodInfo* GetMainFood() const override { return dish_ ? dish_ : GetPlateDish(); }
    void GetCurBaseFoodIds(std::vector<int>& out) const override;

    // --- For the machine
    void StartMakingBaseFood(BaseFoodInfo* food);
    void WaitMakingBaseFood(BaseFoodInfo* food);  // until a second food is added
    void StartMakingBaseFood2nd(BaseFoodInfo* food);
    void StartMakingMainFood(MainFoodInfo* dish);
    void FinishMakingFood();  // whichever stage it is in
    void MakingFaildFood();

    void RefreshRes(Widget* widget) override;
    void Reset() override;
    void HandOver() override;
    bool TouchFood() override;
    bool CanDrop() const override { return IsFoodFailed() || (is_state_finished() && dish_); }
    bool CheckHelperMatch() override;
    Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const override;

private:
    enum EState { Empty, Making, Finished, Faild, Making2nd, Finished2nd, Faild2nd, Waiting };

    bool TakesFood(const BaseFoodInfo&) const override;
    LayerLook look() const override { return LayerLook::Charring; }
    bool ServeToOrder() override { return dish_ && Serve(dish_, true); }
    void Enter(EState state);
    void ShowFood();
    void FreeTile();

    bool PassOn();
    bool ToSecondStage(GameMachine& machine);
    bool ToRack(GameMachine& rack);
    bool ToPlates(GameMachine& plates);
    bool ToShelf();
    void AutoTranferFinshFood();

    EState state_ = Empty;
    BaseFoodInfo* food_ = nullptr;  // the slot holds food_ or dish_; the player's lists own both
    MainFoodInfo* dish_ = nullptr;
    std::vector<Vec2> rest_places_;  // the layers' places in the layout, before they are stacked or flutter
};
