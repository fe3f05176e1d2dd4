#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"

#include "Core/Built.h"

REGISTER_BUILT(RobotList)
