#include "Implementary/GameObject/BaseFood/BaseFoodCollection.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(BaseFoodCollection)
