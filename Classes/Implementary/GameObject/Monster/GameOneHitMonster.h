// A monster that one hit ends, however many its row counts.
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameOneHitMonster : public GameMonster {
public:
    bool OnCollision(GamePositiveObject* positive) override { return OnHit(positive); }

protected:
    bool OnActionMoment() override { return GameMonster::OnActionMoment(), false; }  // plays nothing
    void OnHitAtSignFrame() override;
    void OnHitAtEndFrame() override;
};
