#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ResOperateList)

void ResOperateList::Process() { NOT_BUILT("operations by account"); }
