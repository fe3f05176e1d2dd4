// Shop items, unlocks and item stacks.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ShopItemList : public RuntimeList {};
