#include "Implementary/Data/Static/System/LostOrderTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(LostOrderTbl)
