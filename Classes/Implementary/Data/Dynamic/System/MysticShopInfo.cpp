/*
 * Registers MysticShopInfo and answers false when asked whether the shop is active.
 */
#include "Implementary/Data/Dynamic/System/MysticShopInfo.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MysticShopInfo)

bool MysticShopInfo::IsCurMysticActive() const {
    NOT_BUILT("the mystic shop");
    return false;
}
