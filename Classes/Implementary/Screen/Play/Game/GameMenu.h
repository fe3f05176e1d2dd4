// The signs over a level: its goal, its clock, the boosters, the pause menu.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/ViewLogic.h"

class GameMenu final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void GamePause(Callback entered);  // unless something else holds the level already
    bool IsShowResult() const;
};
