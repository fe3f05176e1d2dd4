#include "Implementary/Data/Dynamic/System/Social/InviteUserList.h"

#include "Core/Built.h"

REGISTER_BUILT(InviteUserList)
