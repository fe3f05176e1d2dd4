// Mini-games.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MinigameList : public RuntimeList {};
