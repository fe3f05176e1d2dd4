/*
 * Works out a food's stops from its machine ids and row flags. RouteOf lists them in the order of
 * cooking and asks PlateMachineOf for the end; NextStop rebuilds that list on each call and looks
 * up one step in it.
 */
#include "Implementary/GameObject/Machine/FoodRoute.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"

GameMachine* PlateMachineOf(const BaseFoodInfo& food) {
    // Charred food gets its toppings on the stove.
    GameMachine* stove = Kitchen::Machine(food.GetFoodProcessMachineID());
    if (stove && stove->row().is_process_charred_machine()) return stove;
    GameMachine* maker = Kitchen::Machine(food.GetFoodProductMachineID());
    if (maker && maker->row().is_product_match_machine()) return maker;
    return Kitchen::Machine(food.GetFoodMatchMachineID());
}

std::vector<FoodStop> RouteOf(const BaseFoodInfo& food) {
    const StaticBaseFood& row = food.row();
    std::vector<FoodStop> route;
    const auto add = [&](FoodStop::Kind kind, int machine) {
        // An id of 0 means no such stop. Any other id keeps its stop even if the machine isn't
        // found.
        if (machine != 0) route.push_back({kind, Kitchen::Machine(machine)});
    };
    add(FoodStop::Producer, food.GetFoodProductMachineID());
    // Food without a producer starts at its tile, so a route is never empty.
    if (route.empty()) route.push_back({FoodStop::Tile});
    if ((row.is_process() && !row.is_vector_process()) || row.is_product_processfinshedvector() ||
        row.is_product_vector_2nd())
        add(FoodStop::Stove, food.GetFoodProcessMachineID());
    add(FoodStop::SecondStove, food.GetFoodProcess2ndMachineID());
    add(FoodStop::Rack, food.GetFoodTransferMachineID());
    // Unlike the stops before it, the plate is left out if its machine isn't found.
    if (GameMachine* plates = PlateMachineOf(food)) route.push_back({FoodStop::Plate, plates});
    return route;
}

FoodStop NextStop(const BaseFoodInfo& food, FoodStop::Kind after) {
    const std::vector<FoodStop> route = RouteOf(food);
    for (size_t i = 0; i + 1 < route.size(); ++i)
        if (route[i].kind == after) return route[i + 1];
    // Reached if `after` is the last stop or not on the route; the kind is then None.
    return {};
}
