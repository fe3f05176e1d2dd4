#include "Platform/QORNativeDevice.h"

#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/Bridge/HostClasses.h"

namespace {

using Host = AndroidCallStaticMethod;
using host_classes::kCommon;

const char kDevice[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeDevice";

}  // namespace

std::string QORNativeDevice::GetAreaCode() { return Host::callStringWithVoid(kCommon, "getAreaCode"); }
std::string QORNativeDevice::GetLocalAreaCode() {
    return Host::callStringWithVoid(kCommon, "getLocalAreaCode");
}
void QORNativeDevice::OpenSettings() { Host::callVoidWithVoid(kDevice, "openSettings"); }
void QORNativeDevice::OpenNotificationSettings() {
    Host::callVoidWithVoid(kDevice, "openNotificationSettings");
}
void QORNativeDevice::HideDeviceSystemUI() { Host::callVoidWithVoid(kDevice, "hideDeviceSystemUI"); }

void QORNativePermission::InitPermissions() {
    Host::callVoidWithVoid("com/orvane/tessmoor/bridge/androidnative/AndroidNativePermission",
                           "initPermissions");
}
