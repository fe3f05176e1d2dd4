// The way of one dish through the kitchen as it stands now: its tiles, machines and slots, and which of them
// the player must tap next. It changes nothing, and is made anew for each question.
//
// If the constructor's `gated` is true, toppings of later levels are left out, as in a walkthrough.
#pragma once

#include <vector>

class GameBaseFood;
class GameMachine;
class GameMakingFood;
class GameObject;
class MainFoodInfo;
class ProcessMachine;
class ProcessMakingFood;
class ProductMachine;
class StaticBaseFood;

// Crash reports carry these numbers.
enum class DishStep {
    None,
    ShowOrder,
    Cook,
    CookSide,
    Bake,
    SecondStage,
    WaitForStove,
    Plate,
    TakeCooked,
    TakeSecondStage,
    TakeSideProduct,
    AddSideProduct,
    AddTopping,
    TakeFromRack,
    TakeFromOtherRack,
    Produce,
    ProduceSide,
    WaitForProduct,
    WaitForSideProduct,
    Serve,
    TakeProduct,
    ShowNewFood,
    TakeCookedSide,
    WaitForSideStove
};

class DishWay {
public:
    DishWay(const MainFoodInfo& dish, bool gated);

    // --- DishWayChoice.cpp
    DishStep GetNewFoodCurTutorID() const;
    // A tile, a slot or a machine; null for waits and for ShowOrder.
    GameObject* GetFoodTutorTarget(DishStep step) const;

    // --- Where the dish is put together. `wide` includes places that take only toppings.
    GameMachine* MatchMachine(bool wide) const;
    GameMakingFood* MatchSlot(bool wide) const;
    ProductMachine* Producer() const;

private:
    using Kind = bool (*)(const StaticBaseFood&);
    using Stop = GameMachine* (GameBaseFood::*)() const;

    // The first food, from index `from` on, that is of `kind` and for which `stop` returns a machine.
    GameBaseFood* First(Kind kind, Stop stop, size_t from = 0) const;
    GameMachine* MachineOf(Kind kind, Stop stop, size_t from = 0) const;
    ProcessMakingFood* SlotOf(const GameBaseFood* food, Stop stove) const;

    GameBaseFood* PlateFood() const;
    GameBaseFood* CookedFood() const;
    GameBaseFood* StoveFood() const;  // CookedFood(), or a product that is cooked next
    GameBaseFood* CookedSideFood() const;
    GameBaseFood* ProducedFood() const;
    GameBaseFood* ProducedSideFood() const;
    // A food that a begun plate still lacks. CookedFood(), StoveFood() and Producer() prefer such foods.
    GameBaseFood* LackingCookedFood() const;
    GameBaseFood* LackingProduct() const;
    GameBaseFood* NextTopping(bool gated) const;
    GameBaseFood* ToppingOnStove() const;

    ProcessMachine* Stove() const;
    ProcessMakingFood* StoveSlot() const;
    ProcessMakingFood* SecondStoveSlot() const;
    ProcessMakingFood* SideStoveSlot() const;
    ProcessMakingFood* LaterSideStoveSlot() const;  // ignores the dish's first food
    GameMakingFood* ProductSlot() const;
    GameMakingFood* ProductPlate() const;  // the plate that takes the product
    ProductMachine* SideProducer() const;
    GameMakingFood* RackSlot() const;
    GameMakingFood* OtherRackSlot() const;
    GameMakingFood* ReadyDish() const;  // wherever it lies
    bool LacksOtherProduct(const GameMakingFood& plate) const;

    DishStep ForCookedPlate(const GameBaseFood& plate, const GameMakingFood& slot) const;
    DishStep ForBakedPlate(const GameBaseFood& plate, bool is_laid) const;
    DishStep ForPlate(const GameMakingFood& slot) const;
    DishStep ForProductOnPlate(const GameMakingFood& plate) const;
    DishStep ForProduct() const;
    DishStep ForTopping() const;
    DishStep ForLackingProduct() const;
    DishStep StartOrWait() const;

    const MainFoodInfo& dish_;
    const bool gated_;
    std::vector<GameBaseFood*> foods_;  // the dish's foods that the level has
};
