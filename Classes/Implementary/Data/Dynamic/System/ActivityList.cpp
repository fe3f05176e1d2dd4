/*
 * Registers the activity list with the builder, and nothing more.
 */
#include "Implementary/Data/Dynamic/System/ActivityList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ActivityList)
