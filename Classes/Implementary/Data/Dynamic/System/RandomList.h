// Weighted random groups.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RandomList : public RuntimeList {};
