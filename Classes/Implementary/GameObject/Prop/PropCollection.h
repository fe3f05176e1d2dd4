// In-level props by kind.
#pragma once

#include "engine/base/Object.h"

class PropCollection : public Object {};
