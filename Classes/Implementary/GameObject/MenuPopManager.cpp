#include "Implementary/GameObject/MenuPopManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MenuPopManager)
