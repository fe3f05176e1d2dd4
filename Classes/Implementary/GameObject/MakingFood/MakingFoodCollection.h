// The food slots of the running level's machines.
#pragma once

#include "engine/base/Object.h"

class MakingFoodCollection : public Object {};
