// Derives the orders of one play from the level's row.
#pragma once

#include "engine/base/Object.h"

class LevelDataGenerator : public Object {};
