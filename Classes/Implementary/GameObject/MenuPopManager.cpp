/*
 * Registers MenuPopManager and declines the day sign, whatever is_test says.
 */
#include "Implementary/GameObject/MenuPopManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MenuPopManager)

bool MenuPopManager::CanShowDaySign(bool is_test) const {
    NOT_BUILT("sign-in rewards");
    return false;
}
