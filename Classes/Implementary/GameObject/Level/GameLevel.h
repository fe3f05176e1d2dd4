// Runs one level from its start to its result.
#pragma once

#include "engine/base/Object.h"

class GameLevel : public Object {};
