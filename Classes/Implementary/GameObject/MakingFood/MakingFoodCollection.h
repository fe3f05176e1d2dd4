// The food slots of the running level: for each machine as many as its top level has places. A level of the
// mini cooking game has a MiniMakingFood for each of its dishes instead.
#pragma once

#include <vector>

#include "engine/base/Object.h"

class GameMakingFood;
class MainFoodInfo;
class MiniMakingFood;

class MakingFoodCollection : public Object {
public:
    MakingFoodCollection();
    ~MakingFoodCollection() override;

    bool InitGameMakingFoods(int chapter);  // call it after InitGameMachines()
    bool InitMiniGameMakingFoods(int chapter);
    void ClearGameMakingFoods();
    void ResetGameMakingFoods();
    bool MakingTick(float dt);

    const std::vector<Ref<GameMakingFood>>& slots() const { return slots_; }
    GameMakingFood* game_makingfood(int machine, int index) const;
    GameMakingFood* game_makingfood_for_index(int index) const;
    void GetProductMakingFoods(std::vector<GameMakingFood*>& out) const;  // slots with something to take
    GameMakingFood* GetProductMakingFood(int index) const;  // counts only slots with something to take
    // The slot at `index` on the machine that finishes the dish.
    GameMakingFood* GetMainFoodFromInfo(const MainFoodInfo* dish, int index) const;
    void GetExistMakingBaseFoods(std::vector<int>& out) const;  // the foods in all slots but those of racks
    void GetEmptyMakingBaseFoods(std::vector<int>& out) const;  // foods of machines with room, and of racks

    // --- Stoves
    GameMakingFood* GetScorchedMakingFood() const;
    void DropAllScorchedMakingFood();
    void DropAllNegativeMakingFood();  // all food on stoves, burnt or not

    // --- Helpers; true when one acted
    bool CheckHelperProcess();
    bool CheckHelperMatch();
    bool CheckHelperSubmit();

    // --- The mini cooking game
    int GetMiniMakingFoodNum() const { return static_cast<int>(mini_slots_.size()); }
    MiniMakingFood* mini_makingfood_for_index(int index) const;
    MiniMakingFood* mini_makingfood(int dish) const;

private:
    bool AskAll(bool (GameMakingFood::*helper)());

    std::vector<Ref<GameMakingFood>> slots_;
    std::vector<Ref<MiniMakingFood>> mini_slots_;
};
