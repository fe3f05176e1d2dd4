// The menus of others that the shops and the sign-in lead to. One that answers false has shown nothing and
// runs no callback.
#pragma once

#include "Core/Callback.h"
#include "engine/scene/Node.h"

class RewardInfo;

namespace ShopDoors {

bool PiggyBank(const Callback& closed);
bool Messages(const Callback& closed);
void Fireworks(const Callback& done);  // runs in any case
void PreviewReward(RewardInfo* reward, Vec2 world);

// Menus below a shop that show what was bought in it.
void RefreshWardrobeMoney();
void RefreshMagicEventGems();

}  // namespace ShopDoors
