/*
 * Answers questions about the device by asking static methods of the host, nearly all in kCommon.
 * The orientation is the only state that the methods share: InitOrientation,
 * GetCurIosScreenOrientation and HandleAndroidScreenOrientation write it, and
 * IsScreenLandscapeLeft reads it without asking the host.
 */
#include "Platform/DeviceFacts.h"

#include "Platform/HostFacts.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Files.h"

using namespace host_facts;

bool DeviceFacts::IsHarmony() const { return Flag(kCommon, "isHarmonyOS"); }

bool DeviceFacts::IsDevicePhone() const {
    // Asked once for the whole process and shared by all objects; the first answer holds, whatever
    // it was. IsDevicePad asks each time.
    static const bool phone = Flag(kCommon, "isPhone");
    return phone;
}
bool DeviceFacts::IsDevicePad() const { return Flag(kCommon, "isPad"); }
bool DeviceFacts::IsNotchFullScreen() const { return Flag(kCommon, "IsNotchFullScreen"); }

int DeviceFacts::InitOrientation() { return orientation_ = Number(kCommon, "GetCurOrientation"); }
int DeviceFacts::GetCurIosScreenOrientation() {
    // The last known orientation is the default, so a silent host leaves it as it was.
    return orientation_ = Number(kCommon, "GetCurOrientation", orientation_);
}
// There is room for one listener: a new one replaces the old, and an empty function ends the
// listening.
void DeviceFacts::SetOrientationOnChangeListener(std::function<void(int)> listener) {
    on_orientation_ = std::move(listener);
}
void DeviceFacts::HandleAndroidScreenOrientation(int orientation) {
    // Stored before the listener runs, so that IsScreenLandscapeLeft already gives the new side
    // inside it. Nothing is compared, so a repeated orientation is reported again.
    orientation_ = orientation;
    if (on_orientation_) on_orientation_(orientation);
}

std::string DeviceFacts::GetAreaCode() const { return HostText(kCommon, "getAreaCode"); }
std::string DeviceFacts::GetLocale() const { return HostText(kCommon, "GetLocale"); }
std::string DeviceFacts::GetTimeZone() const { return HostText(kCommon, "GetTimeZone"); }
std::string DeviceFacts::GetSystemLanguage() const { return HostText(kCommon, "GetSystemLanguage"); }
bool DeviceFacts::IsChinaTimeZone() const { return Flag(kCommon, "IsChinaTimeZone"); }
bool DeviceFacts::IsChinaLocale() const { return Flag(kCommon, "IsChinaLocale"); }

std::string DeviceFacts::GetSystemDevice() const { return HostText(kCommon, "GetSystemDevice"); }
std::string DeviceFacts::GetSystemVersion() const { return HostText(kCommon, "GetSystemVersion"); }
std::string DeviceFacts::GetPackageName() const { return HostText(kCommon, "GetPackageName"); }
std::string DeviceFacts::GetGameVersion() const { return HostText(kCommon, "GetGameVersion"); }
// Despite the name, this asks for the version code of the game, not for the version of Android.
int DeviceFacts::GetAndroidVersionCode() const { return Number(kCommon, "GetGameVersionCode"); }
std::string DeviceFacts::GetOaid() const { return HostText(kCommon, "getOaid"); }
std::string DeviceFacts::GetAndroidId() const { return HostText(kCommon, "getAndroidId"); }
std::string DeviceFacts::GetAdjustID() const { return HostText("AnalyticsManager", "GetAdjustID"); }

bool DeviceFacts::IsInternetConnected() const { return Flag(kCommon, "isInternetConnect", true); }
bool DeviceFacts::CheckPlayServices() const { return Flag("PurchaseManager", "checkPlayServices"); }
bool DeviceFacts::IsAgreePrivacyPolicy() const { return Flag(kCommon, "isAgreePrivacyPolicy"); }
std::string DeviceFacts::GetSDCardPath(const std::string& folder) const {
    return HostText(kCommon, "getSDCardPath", folder);
}

// Local time at a fixed width of 14 digits: 20261226100000 is 26 December 2026, 10:00:00. Texts of
// this form sort by time as long as the clock and zone don't change.
std::string DeviceFacts::GetCurTime() const { return Utils::LocalTimeText("%Y%m%d%H%M%S"); }

bool DeviceFacts::SaveFile(const std::string& path, const std::string& text) const {
    return Files::Get().Write(path, text);
}
