#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MysticShopInfo)

bool MysticShopInfo::IsCurMysticActive() const {
    NOT_BUILT("the mystic shop");
    return false;
}
