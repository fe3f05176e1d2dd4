/*
 * Provides the one shared table that links characters to role skeletons.
 */
#include "Implementary/Data/Static/Assets/RoleCharacterTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(RoleCharacterTbl)
