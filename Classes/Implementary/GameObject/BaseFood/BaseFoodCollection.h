// The base foods of the running level, in the chapter's order.
#pragma once

#include <vector>

#include "engine/base/Object.h"

class GameBaseFood;

class BaseFoodCollection : public Object {
public:
    BaseFoodCollection();
    ~BaseFoodCollection() override;

    bool InitGameBaseFoods(int chapter);
    void ClearGameBaseFoods();
    void CheckGameBaseFoodsActive();
    bool BaseFoodTick(float dt);  // only runs the developer's helpers
    bool CheckHelperMatch();
    bool CheckHelperProcess();

    const std::vector<Ref<GameBaseFood>>& foods() const { return foods_; }
    GameBaseFood* game_basefood(int id) const;
    GameBaseFood* game_basefood_for_index(int index) const;
    // These add to `out`.
    void CheckNewBaseFoods(std::vector<GameBaseFood*>& out) const;          // still to be revealed
    void GetConditionGameBaseFoods(std::vector<GameBaseFood*>& out) const;  // unlocked

private:
    bool AskAll(bool (GameBaseFood::*helper)());

    std::vector<Ref<GameBaseFood>> foods_;
};
