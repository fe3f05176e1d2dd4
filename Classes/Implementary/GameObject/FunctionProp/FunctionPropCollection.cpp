#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(FunctionPropCollection)
