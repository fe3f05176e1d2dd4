// A place on a shelf: it takes a finished dish as a whole.
#pragma once

#include "Implementary/GameObject/MakingFood/MatchMakingFood.h"
#include "engine/widgets/Widget.h"

class VectorMakingFood : public MatchMakingFood {
public:
    using MatchMakingFood::MatchMakingFood;

    bool FillFood(const MainFoodInfo& dish) {
        if (!IsEmpty()) return false;
        Product(dish);
        return true;
    }
    Ref<Widget> CloneDisplayFood(const MainFoodInfo* dish, Vec2 size) const override {
        return GameMakingFood::CloneDisplayFood(dish, size);
    }

protected:
    LayerLook look() const override { return LayerLook::Served; }
};
