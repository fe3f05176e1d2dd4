// A city with its restaurants.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class GameMapView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void ResetHandTipsIntervalTime();  // of the hand that points to the next level
};
