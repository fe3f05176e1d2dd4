// What the device and the system say of themselves. What the host doesn't know reads as the default that the
// operation names.
#pragma once

#include <functional>
#include <string>

class DeviceFacts {
public:
    // --- The platform
    bool IsIOS() const { return false; }
    bool IsAndroid() const { return true; }
    bool IsWin32() const { return false; }
    bool IsWin10() const { return false; }
    bool IsHarmony() const;
    bool IsLowDeviceType() const { return false; }

    // --- Form
    bool IsDevicePhone() const;
    bool IsDevicePad() const;
    bool IsNotchFullScreen() const;
    int InitOrientation();  // an EOrientationType; 2 has the cut-out at the right
    int GetCurIosScreenOrientation();
    bool IsScreenLandscapeLeft() const { return orientation_ == 2; }
    void SetOrientationOnChangeListener(std::function<void(int)> listener);
    void HandleAndroidScreenOrientation(int orientation);

    // --- Place and language
    std::string GetAreaCode() const;
    std::string GetLocale() const;
    std::string GetTimeZone() const;
    std::string GetSystemLanguage() const;
    bool IsChinaTimeZone() const;
    bool IsChinaLocale() const;

    // --- Versions and ids
    std::string GetSystemDevice() const;
    std::string GetSystemVersion() const;
    std::string GetPackageName() const;
    std::string GetGameVersion() const;
    int GetAndroidVersionCode() const;
    std::string GetOaid() const;
    std::string GetAndroidId() const;
    std::string GetAdjustID() const;  // of the attribution service

    // --- Services
    bool IsInternetConnected() const;  // a silent host counts as connected
    bool CheckPlayServices() const;
    bool IsAgreePrivacyPolicy() const;
    std::string GetSDCardPath(const std::string& folder) const;
    int GetATTStatus() const { return 0; }
    void InitATT() {}
    std::string GetCurTime() const;  // 20261226100000
    bool SaveFile(const std::string& path, const std::string& text) const;

private:
    int orientation_ = 0;
    std::function<void(int)> on_orientation_;
};
