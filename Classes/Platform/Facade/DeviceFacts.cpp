/*
 * Answers questions about the device by asking the host, mostly afresh at each call, with a
 * default where it is silent. What is kept is whether the device is a phone, and the orientation.
 * InitOrientation, GetCurIosScreenOrientation and HandleAndroidScreenOrientation write the
 * orientation, and IsScreenLandscapeLeft reads it without asking, so one of the three has to run
 * first; until then it is 0.
 */
#include "Platform/Facade/DeviceFacts.h"

#include "Platform/Bridge/HostFacts.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Files.h"

using namespace host_facts;

bool DeviceFacts::IsHarmony() const { return AskFlag(kCommon, "isHarmonyOS"); }

bool DeviceFacts::IsBelowAndroidN() const { return AskFlag(kCommon, "isBelowAndroidN"); }

bool DeviceFacts::IsDevicePhone() const {
    // Asked once per run and shared by all instances, so the first answer stands, even if it was
    // only the default. IsDevicePad asks each time.
    static const bool phone = AskFlag(kCommon, "isPhone");
    return phone;
}
bool DeviceFacts::IsDevicePad() const { return AskFlag(kCommon, "isPad"); }
bool DeviceFacts::IsNotchFullScreen() const { return AskFlag(kCommon, "IsNotchFullScreen"); }

int DeviceFacts::InitOrientation() { return orientation_ = AskNumber(kCommon, "GetCurOrientation"); }
int DeviceFacts::GetCurIosScreenOrientation() {
    // The last known orientation is the fallback, so a silent host changes nothing.
    // InitOrientation has no such fallback and overwrites the value with AskNumber's default.
    return orientation_ = AskOr(orientation_, kCommon, "GetCurOrientation");
}
void DeviceFacts::SetOrientationOnChangeListener(std::function<void(int)> listener) {
    on_orientation_ = std::move(listener);
}
void DeviceFacts::HandleAndroidScreenOrientation(int orientation) {
    orientation_ = orientation;
    // The orientation is stored first, so the listener already sees the new one through
    // IsScreenLandscapeLeft. It is called through a copy, because it may set another listener
    // while it runs, which would otherwise destroy the function being executed. It also runs when
    // the orientation is the same as before.
    if (const auto hear = on_orientation_) hear(orientation);
}

std::string DeviceFacts::GetAreaCode() const { return AskText(kCommon, "getAreaCode"); }
std::string DeviceFacts::GetLocale() const { return AskText(kCommon, "GetLocale"); }
std::string DeviceFacts::GetTimeZone() const { return AskText(kCommon, "GetTimeZone"); }
std::string DeviceFacts::GetSystemLanguage() const { return AskText(kCommon, "GetSystemLanguage"); }
bool DeviceFacts::IsChinaTimeZone() const { return AskFlag(kCommon, "IsChinaTimeZone"); }
bool DeviceFacts::IsChinaLocale() const { return AskFlag(kCommon, "IsChinaLocale"); }

std::string DeviceFacts::GetSystemDevice() const { return AskText(kCommon, "GetSystemDevice"); }
std::string DeviceFacts::GetSystemVersion() const { return AskText(kCommon, "GetSystemVersion"); }
std::string DeviceFacts::GetPackageName() const { return AskText(kCommon, "GetPackageName"); }
std::string DeviceFacts::GetGameVersion() const { return AskText(kCommon, "GetGameVersion"); }
int DeviceFacts::GetAndroidVersionCode() const { return AskNumber(kCommon, "GetGameVersionCode"); }
std::string DeviceFacts::GetOaid() const { return AskText(kCommon, "getOaid"); }
std::string DeviceFacts::GetAndroidId() const { return AskText(kCommon, "getAndroidId"); }

bool DeviceFacts::IsInternetConnected() const { return AskOr(true, kCommon, "isInternetConnect"); }
bool DeviceFacts::IsNetworkReachability() const { return AskOr(true, kCommon, "IsNetworkReachability"); }
bool DeviceFacts::CheckPlayServices() const { return AskFlag(kPlayStore, "checkPlayServices"); }
bool DeviceFacts::IsAgreePrivacyPolicy() const { return AskFlag(kCommon, "isAgreePrivacyPolicy"); }
std::string DeviceFacts::GetSDCardPath(const std::string& folder) const {
    return AskText(kCommon, "getSDCardPath", folder);
}

// Local time, so it follows the device's time zone. The fields have fixed widths: five past nine
// on 7 March 2026 gives 20260307090500.
std::string DeviceFacts::GetCurTime() const { return Utils::LocalTimeText("%Y%m%d%H%M%S"); }

bool DeviceFacts::SaveFile(const std::string& path, const std::string& text) const {
    return Files::Get().Write(path, text);
}
