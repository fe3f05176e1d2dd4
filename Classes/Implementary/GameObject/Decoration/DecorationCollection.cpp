#include "Implementary/GameObject/Decoration/DecorationCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(DecorationCollection)
