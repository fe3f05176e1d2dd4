#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"

#include "Core/Built.h"

REGISTER_BUILT(GameNoticeList)
