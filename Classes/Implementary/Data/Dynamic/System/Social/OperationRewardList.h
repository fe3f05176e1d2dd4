// Operation (compensation) rewards.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class OperationRewardList : public RuntimeList {
public:
    void PreGetNewRewards();
};
