#pragma once

#include "Classes/Precompiled.h"
#include "tests/Precompiled.h"
