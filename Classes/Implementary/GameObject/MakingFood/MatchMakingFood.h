// A plate: it takes base foods one tap at a time, and a tap sends its dish to a guest, an oven or a shelf.
#pragma once

#include "Implementary/GameObject/MakingFood/GameMakingFood.h"

class MatchMakingFood : public GameMakingFood {
public:
    using GameMakingFood::GameMakingFood;

    bool is_state_empty() const override { return IsBaseFoodsNull(); }
    bool is_state_making() const { return !is_state_empty(); }
    bool IsProduct() const override { return is_state_making() && IsFoodOpen(); }

    void RefreshRes(Widget* widget) override;
    void Reset() override;
    bool Match(const BaseFoodInfo& food) override;
    bool TouchFood() override;
    bool CanDrop() const override;
    bool CheckHelperProcess() override;
    Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const override;

protected:
    bool TakesFood(const BaseFoodInfo& food) const override;
    GameObject* touch_feedback() override { return place_object(); }
    bool ServeToOrder() override;

private:
    bool ProcessFood();  // moves the dish into an oven
};
