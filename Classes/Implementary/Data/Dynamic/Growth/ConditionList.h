// Growth conditions.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ConditionList : public RuntimeList {};
