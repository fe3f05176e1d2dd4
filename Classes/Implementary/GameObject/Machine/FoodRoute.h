// The way of a base food through its kitchen, from where it begins to the dish that it becomes part of. Taps,
// helpers and the automatic player all follow it.
#pragma once

#include <vector>

class BaseFoodInfo;
class GameMachine;

struct FoodStop {
    enum Kind { None, Tile, Producer, Stove, SecondStove, Rack, Plate };
    Kind kind = None;
    GameMachine* machine = nullptr;  // none for a tile, and where the level lacks it
};

// A dish with a raw container goes on from its plate to that food's process machine.
std::vector<FoodStop> RouteOf(const BaseFoodInfo& food);
FoodStop NextStop(const BaseFoodInfo& food, FoodStop::Kind after);
GameMachine* PlateMachineOf(const BaseFoodInfo& food);  // none: it is served from where it is made
