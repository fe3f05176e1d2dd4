// The guests of the running level.
#pragma once

#include "engine/base/Object.h"

class RoleCollection : public Object {};
