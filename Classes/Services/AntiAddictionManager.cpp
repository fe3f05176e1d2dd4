#include "Services/AntiAddictionManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(AntiAddictionManager)
