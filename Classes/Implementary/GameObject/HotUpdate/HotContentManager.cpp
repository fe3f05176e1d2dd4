#include "Implementary/GameObject/HotUpdate/HotContentManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(HotContentManager)
