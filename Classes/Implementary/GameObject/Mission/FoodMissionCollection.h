// The orders of the running level.
#pragma once

#include "engine/base/Object.h"

class FoodMissionCollection : public Object {};
