#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"

#include "Core/Built.h"

REGISTER_BUILT(BaseFoodCollection)
