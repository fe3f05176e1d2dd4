/*
 * Registers the list with REGISTER_BUILT; its processing step ends in NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/ResOperateList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ResOperateList)

void ResOperateList::Process() { NOT_BUILT("operations by account"); }
