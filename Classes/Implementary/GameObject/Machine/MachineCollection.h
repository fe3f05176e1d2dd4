// The machines of the running level, in the chapter's order. A level of the mini cooking game has only a
// MiniFoodVector.
#pragma once

#include <vector>

#include "engine/base/Object.h"

class GameBaseFood;
class GameMachine;
class MainFoodInfo;
class MiniFoodVector;
class VectorMachine;

class MachineCollection : public Object {
public:
    MachineCollection();
    ~MachineCollection() override;

    bool InitGameMachines(int chapter);
    bool InitMiniMachines(int chapter);
    void ClearGameMachines();
    void ResetGameMachines();
    void CheckGameMachinesActive();
    bool MachineTick(float dt);
    void PauseMachines();
    void ResumeMachines();
    void AutoProduce();

    const std::vector<Ref<GameMachine>>& machines() const { return machines_; }
    GameMachine* game_machine(int id) const;
    GameMachine* game_machine_for_index(int index) const;
    MiniFoodVector* mini_food_vector() const;
    VectorMachine* GetCurVectorMachine(const MainFoodInfo* dish) const;  // the first with room for `dish`
    // These add to `out`.
    using List = std::vector<GameMachine*>;
    void CheckNewMachines(List& out) const;  // still to be revealed
    void GetChapterMainFoodMachines(List& out) const;
    void GetChapterMatchMachines(List& out, bool with_vectors) const;
    void GetChapterProcessMachines(List& out) const;
    void GetChapterVectorMachines(List& out) const;

    // --- Helpers; true when one acted
    bool CheckHelperMatch();
    bool CheckHelperTransfer(GameBaseFood* food);

    void ReprocessFood();  // call it after a revive, so that cooking goes on

    // --- Boosters
    void TriggerGuoDi();
    void TriggerYeZi();
    // Show how long a timed booster still works, on the machines that it serves.
    void RunChuShiPropBuffTimer();
    void RunSubmitPropBuffTimer();

private:
    template <class Test>
    void Collect(List& out, Test passes) const;

    std::vector<Ref<GameMachine>> machines_;
    Ref<MiniFoodVector> holder_;
};
