#include "Services/AntiAddictionManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(AntiAddictionManager)

void AntiAddictionManager::InitAntiAddictionManager() { NOT_BUILT("the limits of minors"); }

bool AntiAddictionManager::LoggedInSuccessfulWithChild() const {
    NOT_BUILT("the limits of minors");
    return false;
}

bool AntiAddictionManager::IsEnableAntiAddiction() const {
    NOT_BUILT("the limits of minors");
    return false;
}
