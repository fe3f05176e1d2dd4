// The machines of the running level.
#pragma once

#include "engine/base/Object.h"

class MachineCollection : public Object {};
