// The way of a base food through its kitchen, from where it begins to the dish that it becomes part of. Taps,
// helpers and the automatic player all follow it.
#pragma once

#include <vector>

class BaseFoodInfo;
class GameMachine;

struct FoodStop {
    enum Kind { None, Tile, Producer, Stove, SecondStove, Rack, Plate };
    Kind kind = None;
    GameMachine* machine = nullptr;  // null for a tile, or if the level lacks the machine
};

// Ends at the plate. From there a dish whose container is raw goes on to the container's process machine.
std::vector<FoodStop> RouteOf(const BaseFoodInfo& food);
FoodStop NextStop(const BaseFoodInfo& food, FoodStop::Kind after);
GameMachine* PlateMachineOf(const BaseFoodInfo& food);  // null: the food is served where it is made
