/*
 * Registers SocialSharedItemList through the REGISTER_BUILT macro and defines nothing else.
 */
#include "Implementary/Data/Dynamic/System/SocialSharedItemList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SocialSharedItemList)
