#include "Implementary/GameObject/Activity/ActivityManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ActivityManager)
