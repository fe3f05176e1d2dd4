#include "Implementary/Data/Dynamic/System/Social/MsgList.h"

#include "Core/Built.h"

REGISTER_BUILT(MsgList)
