#include "Implementary/GameObject/Economy/EconomyManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(EconomyManager)
