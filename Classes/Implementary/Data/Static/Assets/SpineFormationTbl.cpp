/*
 * Provides the one shared table of skeleton slots and their attachments.
 */
#include "Implementary/Data/Static/Assets/SpineFormationTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(SpineFormationTbl)
