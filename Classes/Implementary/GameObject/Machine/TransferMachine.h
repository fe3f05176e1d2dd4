// A rack: finished base foods wait on it, safe from burning, until a tap sends them to a plate.
#pragma once

#include "Implementary/GameObject/Machine/GameMachine.h"

class TransferMachine : public GameMachine {
public:
    using GameMachine::GameMachine;

    GameMakingFood* TransferBaseFood(GameBaseFood* food);  // returns the slot that took `food`
    bool PassOnAny();  // sends off the first food that a plate takes; only if the rack is one picture
    void TouchMachine() override { PassOnAny(); }
    int GetFinishNum() const;
    GameMakingFood* GetFilMakingFood() const;

    // --- The developer's helper fetches finished food from the stove.
    bool CheckHelperTransfer(GameBaseFood* food);
    void CheckHelperTransferState();

private:
    void BindPlace(Widget& view, int place) override;
};
