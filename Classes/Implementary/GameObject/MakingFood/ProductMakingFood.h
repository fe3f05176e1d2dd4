// A place of a product machine. The machine starts and ends the making; a tap sends the food where it
// belongs. On some machines the place is a cup that takes toppings first.
#pragma once

#include "Implementary/GameObject/MakingFood/GameMakingFood.h"

class ProductMakingFood : public GameMakingFood {
public:
    using GameMakingFood::GameMakingFood;

    bool is_state_empty() const override { return state_ == Empty; }
    bool is_state_making() const { return state_ == Making; }
    bool is_state_finished() const { return state_ == Finished; }
    bool is_state_submit() const { return state_ == Submit; }
    bool IsProduct() const override { return is_state_finished() && IsFoodOpen(); }
    MainFoodInfo* GetMainFood() const override;
    void GetCurBaseFoodIds(std::vector<int>& out) const override;

    void RefreshRes(Widget* widget) override;
    void Reset() override;
    bool StartMaking();   // only when empty
    bool FinishMaking();  // also without a start

    bool TouchFood() override;
    bool TouchFoodFromMachine();
    bool CanDrop() const override;
    Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const override;

private:
    enum EState { Empty, Making, Finished, Submit };  // Submit: on its way to the guest

    bool TakesFood(const BaseFoodInfo&) const override;
    GameObject* touch_feedback() override { return is_state_finished() ? this : nullptr; }
    bool ServeToOrder() override;
    bool PassOn(BaseFoodInfo& food);
    ImageView* GetFoodImg(Node* widget) const;
    void PlaceFood(Node* widget, const char* mark) const;

    EState state_ = Empty;
};
