// Role clothes.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// Inherits the empty Initialize, Clear and Tick, and holds no state.
class RoleClothList : public RuntimeList {};
