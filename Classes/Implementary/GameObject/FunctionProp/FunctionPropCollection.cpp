#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FunctionPropCollection)

void FunctionPropCollection::InitGameProps() { NOT_BUILT("boosters in levels"); }

void FunctionPropCollection::ClearGameProps() { NOT_BUILT("boosters in levels"); }
