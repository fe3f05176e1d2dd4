// Analytics-engine events.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GrowthGravityEventList : public RuntimeList {};
