// The orders of the running level.
#pragma once

#include <vector>

#include "engine/base/Object.h"

class MainFoodInfo;

class FoodMissionCollection : public Object {
public:
    void GetRunningMissionsFoods(std::vector<MainFoodInfo*>& out, bool skip_animating, int base_food) const;
};
