// A monster that is done after one hit, however many its row asks for.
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
