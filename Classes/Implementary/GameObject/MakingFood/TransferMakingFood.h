// A place on a rack: holds a finished base food until a tap sends it to a plate.
#pragma once

#include "Implementary/GameObject/MakingFood/GameMakingFood.h"

class GameBaseFood;

class TransferMakingFood : public GameMakingFood {
public:
    using GameMakingFood::GameMakingFood;

    GameBaseFood* GetTransferFood() const { return food_; }
    bool is_state_empty() const override { return !food_; }
    bool is_state_fill() const { return food_ != nullptr; }
    bool IsProduct() const override { return is_state_fill(); }

    bool FillBaseFood(GameBaseFood* food);
    bool SubmitBaseFood();  // to a plate
    void Reset() override;
    void HandOver() override;
    bool TouchFood() override;
    bool CanDrop() const override { return is_state_fill(); }

private:
    GameObject* touch_feedback() override;

    GameBaseFood* food_ = nullptr;  // lent by BaseFoodCollection
};
