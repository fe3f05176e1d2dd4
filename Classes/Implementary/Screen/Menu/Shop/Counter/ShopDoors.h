// The menus of others that the shops lead to. One that answers false has shown nothing and
// runs no callback.
#pragma once

#include "Core/Callback.h"

namespace ShopDoors {

bool PiggyBank(const Callback& closed);
bool Messages(const Callback& closed);

// Menus below a shop that show what was bought in it.
void RefreshWardrobeMoney();
void RefreshMagicEventGems();

}  // namespace ShopDoors
