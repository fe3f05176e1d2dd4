#include "Implementary/Data/Dynamic/System/Social/EmailList.h"

#include "Core/Built.h"

REGISTER_BUILT(EmailList)
