/*
 * Both country codes are asked of the host's Common class at every call; nothing is cached here.
 */
#include "Platform/QORNativeDevice.h"

#include "Platform/AndroidCallStaticMethod.h"

std::string QORNativeDevice::GetAreaCode() {
    return AndroidCallStaticMethod::callStringWithVoid("Common", "getAreaCode");
}

std::string QORNativeDevice::GetLocalAreaCode() {
    return AndroidCallStaticMethod::callStringWithVoid("Common", "getLocalAreaCode");
}
