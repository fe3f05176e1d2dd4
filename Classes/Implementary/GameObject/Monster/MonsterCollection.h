// In-level monsters by kind.
#pragma once

#include "engine/base/Object.h"

class MonsterCollection : public Object {};
