#include "Implementary/GameObject/Prop/PropCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(PropCollection)
