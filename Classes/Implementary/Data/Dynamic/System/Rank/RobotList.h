// Boat-race robots.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RobotList : public RuntimeList {};
