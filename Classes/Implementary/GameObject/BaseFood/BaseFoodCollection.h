// The base foods of the running level.
#pragma once

#include "engine/base/Object.h"

class BaseFoodCollection : public Object {};
