// Facts about the device and its system. Where the host has no answer, a default is returned.
#pragma once

#include <functional>
#include <string>

class DeviceFacts {
public:
    // --- The platform. The game has rules for other platforms too; tests reach them by changing `system`.
    struct System {
        enum { Android, IOS, Win32, Win10 } kind;
        int att_status;  // of the permission to track
    };
    inline static System system{};
    bool IsIOS() const { return system.kind == System::IOS; }
    bool IsAndroid() const { return system.kind == System::Android; }
    bool IsWin32() const { return system.kind == System::Win32; }
    bool IsWin10() const { return system.kind == System::Win10; }
    bool IsHarmony() const;
    bool IsBelowAndroidN() const;
    bool IsLowDeviceType() const { return false; }
    bool IsIphoneX() const { return false; }
    bool IsIosVersionHigh14() const { return IsIOS(); }
    bool IsIosVersionHigh14_5() const { return IsIOS(); }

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

    // --- Services
    bool IsInternetConnected() const;  // a silent host counts as connected
    bool IsNetworkReachability() const;
    bool CheckNetworkIsRestricted() const { return false; }
    bool CheckPlayServices() const;
    bool IsAgreePrivacyPolicy() const;
    std::string GetSDCardPath(const std::string& folder) const;
    int GetATTStatus() const { return system.att_status; }
    void InitATT() {}
    std::string GetCurTime() const;  // like 20261226100000
    bool SaveFile(const std::string& path, const std::string& text) const;

private:
    int orientation_ = 0;
    std::function<void(int)> on_orientation_;
};
