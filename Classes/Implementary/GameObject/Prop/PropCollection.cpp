#include "Implementary/GameObject/Prop/PropCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(PropCollection)
