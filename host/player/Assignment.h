// Assigns the dishes that guests are waiting for to plates, cups and shelves.
#pragma once

#include <vector>

#include "Implementary/GameObject/MakingFood/Plate.h"

class GameMachine;
class GameMakingFood;

// A slot that holds a dish or may come to hold one.
struct Carrier {
    GameMakingFood* slot = nullptr;
    Plate plate;
    bool takes_more = false;              // false: in an oven, on a shelf, or made whole by its machine
    const MainFoodInfo* meant = nullptr;  // null: no guest wants what it can become

    bool IsComplete() const { return meant && plate.size() == Plate(*meant).size(); }
};

class Assignment {
public:
    using Dishes = std::vector<MainFoodInfo*>;
    explicit Assignment(Dishes wanted);  // `wanted`: the least patient guest's dishes first

    const std::vector<Carrier>& carriers() const { return carriers_; }
    const Dishes& unplaced() const { return unplaced_; }  // no carrier is left for them
    const Carrier* Of(const GameMakingFood* slot) const;

    // How much closer the kitchen would be to serving its guests if `slot` got these foods; below 0: they
    // would spoil a dish.
    int Gain(const GameMakingFood* slot, const std::vector<int>& foods) const;
    int Lacking(int food) const;  // carriers that still need `food`
    int Needed(int food) const;   // guests' dishes that still need `food`

private:
    void Assign();
    int Worth() const { return worth_; }

    Dishes wanted_, unplaced_;
    std::vector<Carrier> carriers_;
    int worth_ = 0;
};

GameMachine* PlateMachineOf(const MainFoodInfo& dish);
// True: `food` is in every dish of this level that the plate can still become, so it can be added before any
// order.
bool AlwaysFollows(const GameMachine& machine, const Plate& plate, int food);
