#include "Implementary/GameObject/Mission/FoodMissionCollection.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FoodMissionCollection)

void FoodMissionCollection::GetRunningMissionsFoods(std::vector<MainFoodInfo*>& out, bool skip_animating,
                                                    int base_food) const {
    NOT_BUILT("orders");
}
