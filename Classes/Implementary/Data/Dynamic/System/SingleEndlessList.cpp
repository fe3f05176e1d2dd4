/*
 * Has no logic beyond passing SingleEndlessList to REGISTER_BUILT.
 */
#include "Implementary/Data/Dynamic/System/SingleEndlessList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SingleEndlessList)
