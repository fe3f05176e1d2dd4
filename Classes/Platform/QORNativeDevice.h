// The device's country, settings pages, system bars and permissions.
#pragma once

#include <string>

class QORNativeDevice {
public:
    // Country codes; empty when the device doesn't tell.
    static std::string GetAreaCode();       // by place
    static std::string GetLocalAreaCode();  // by the device's settings

    static void OpenSettings();
    static void OpenNotificationSettings();
    static void HideDeviceSystemUI();
};

class QORNativePermission {
public:
    static void InitPermissions();
};
