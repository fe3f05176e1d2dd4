// A shelf: it keeps finished dishes from other machines until a guest wants them.
#pragma once

#include "Implementary/GameObject/Machine/MatchMachine.h"

class VectorMachine : public MatchMachine {
public:
    using MatchMachine::MatchMachine;
    bool CanVectorMainFood(const MainFoodInfo* dish) const;
    bool VectorMainFood(const MainFoodInfo* dish);
};
