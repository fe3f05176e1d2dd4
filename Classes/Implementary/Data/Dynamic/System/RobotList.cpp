/*
 * Passes RobotList to REGISTER_BUILT and adds no behaviour of its own.
 */
#include "Implementary/Data/Dynamic/System/RobotList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(RobotList)
