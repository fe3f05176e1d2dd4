/*
 * Carries system requests from the game to the host application and brings the answers back
 * through callbacks. Where an answer comes through a Slot entry, the entry is filled before the
 * request goes out. Screenshots take another way: their callback stays in a member until
 * HandleScreenshot runs it. Toasts and alerts are sent only if the user's is_dev_ is set, and
 * CheckUtfString works without the host.
 */
#include "Platform/Facade/SystemServices.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Native/QORNativeImageToGallery.h"

using namespace host_facts;

void SystemServices::CheckNotifyListener(std::function<void(int id)> opened) {
    // The callback must be in place before the check, or an answer given during that call would
    // find nobody.
    Slot::Kept(Entry::Notification, std::move(opened));
    Tell(kNotifications, "checkNotificationEnterGame");
}
void SystemServices::AddDeviceNotify(int id, const std::string& title, const std::string& text, int kind,
                                     int time_type, int seconds, bool repeats, bool sound) {
    Tell(kNotifications, "addNoticfy", id, title, text, kind, time_type, seconds, repeats, sound);
}
void SystemServices::RemoveDeviceNotify(int id) { Tell(kNotifications, "cancelNoticfy", id); }

bool SystemServices::CheckUtfString(const char* text) {
    if (!text) return false;
    for (auto* at = reinterpret_cast<const unsigned char*>(text); *at;) {
        // The upper four bits tell the length: 0 to 7 is a single byte, C and D start two bytes, E
        // starts three. A byte of 8 to B only continues a character, so it can't start one, and F
        // starts four bytes, which are refused.
        const int lead = *at++ >> 4;
        if (lead == 0xF || (lead >= 0x8 && lead <= 0xB)) return false;
        // Counts the bytes that must follow. The euro sign is E2 82 AC: the lead is E, so two are
        // checked, and both give 0x80 under the mask. A text cut short fails at its closing zero,
        // which keeps the loop from reading past the end.
        for (int more = lead == 0xE ? 2 : lead >= 0xC; more > 0; --more)
            if ((*at++ & 0xC0) != 0x80) return false;
    }
    return true;
}

bool SystemServices::IsSupportVibrateAction() const {
    // On the Google PC channel the answer is false without asking the host.
    return !Channel().IsGooglePCChannel() && AskFlag(kCommon, "IsSupportVibrateAction");
}
void SystemServices::VibrateActionLight() { Tell(kCommon, "VibrateActionLight"); }
void SystemServices::VibrateActionMedium() { Tell(kCommon, "VibrateActionMedium"); }
void SystemServices::VibrateActionHeavy() { Tell(kCommon, "VibrateActionHeavy"); }
void SystemServices::RunVibrator(int64_t a, int64_t b, int64_t c, int64_t d, int repeat) {
    Tell(kCommon, "RunVibrator", a, b, c, d, repeat);
}

void SystemServices::GetStringFromClipboard(std::function<void(const std::string&)> done) {
    Slot::Once(Entry::Clipboard, std::move(done));
    Tell(kCommon, "GetStringFromClipboard");
}
void SystemServices::CopyToClipboard(const std::string& text) { Tell(kCommon, "CopyToClipboard", text); }

void SystemServices::SaveImageToGallery(const std::string& path, std::function<void(bool)> done) {
    QORNativeImageToGallery::SaveThrough(kCommon, Entry::Gallery, path, std::move(done));
}

void SystemServices::SetScreenshotListener(std::function<void(const std::string&)> taken) {
    on_screenshot_ = std::move(taken);
    Tell(kCommon, "SetScreenshotListener");
}
void SystemServices::HandleScreenshot(const std::string& path) const {
    // Calls a copy, so the callback may set another listener without destroying the function that
    // is running.
    if (const auto hear = on_screenshot_) hear(path);
}
std::string SystemServices::GetCaptureImgPath() const { return AskText(kCommon, "getCaptureImgPath"); }
void SystemServices::FlushCapturePicture(const std::string& path) {
    Tell(kCommon, "flushCameraEnviroment", path);
}

void SystemServices::ShowToast(const std::string& text, const std::string& position, float seconds) {
    if (User().is_dev_) Tell(kCommon, "ShowToast", text, position, seconds);
}
void SystemServices::ShowAlert(const std::string& title, const std::string& text) {
    if (User().is_dev_) Tell(kCommon, "ShowAlert", title, text);
}
void SystemServices::OpenUrl(const std::string& url, const std::string& title) {
    Tell(kCommon, "openUrl", url, title);
}
void SystemServices::GoToAppSystemSetting() { Tell(kCommon, "GoToAppSystemSetting"); }
void SystemServices::HideDeviceSystemUI() { Tell(kActivity, "hideDeviceSystemUI"); }
void SystemServices::GetPrivacyPolicy() { Tell(kCommon, "getPrivacyPolicy"); }
void SystemServices::GetInstruction() { Tell(kCommon, "getInstruction"); }
