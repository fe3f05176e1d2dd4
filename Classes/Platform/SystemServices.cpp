#include "Platform/SystemServices.h"

#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"

using namespace host_facts;

namespace {

const char kText[] = "(Ljava/lang/String;)V";
const char kTexts[] = "(Ljava/lang/String;Ljava/lang/String;)V";

}  // namespace

void SystemServices::CheckNotifyListener(std::function<void(int id)> opened) {
    HostAnswers::Get().Listen("NotificationManager", "notificationEnterGame",
                              [opened](const auto& arguments) {
                                  if (opened && !arguments.empty()) opened(arguments[0].AsInt());
                              });
    Tell("NotificationManager", "checkNotificationEnterGame");
}

void SystemServices::AddDeviceNotify(int id, const std::string& title, const std::string& text, int kind,
                                     int time_type, int seconds, bool repeats, bool sound) {
    ++badge_;
    Tell("NotificationManager", "addNoticfy", "(ILjava/lang/String;Ljava/lang/String;IIIZZ)V",
         {id, title, text, kind, time_type, seconds, repeats, sound});
}

void SystemServices::RemoveDeviceNotify(int id) {
    Tell("NotificationManager", "cancelNoticfy", "(I)V", {id});
}

bool SystemServices::IsSupportVibrateAction() const {
    return !ChannelInterface::SharedChannelInterface()->IsGooglePCChannel() &&
           Flag(kCommon, "IsSupportVibrateAction");
}
void SystemServices::VibrateActionLight() { Tell(kCommon, "VibrateActionLight"); }
void SystemServices::VibrateActionMedium() { Tell(kCommon, "VibrateActionMedium"); }
void SystemServices::VibrateActionHeavy() { Tell(kCommon, "VibrateActionHeavy"); }

void SystemServices::GetStringFromClipboard(std::function<void(const std::string&)> done) {
    ListenOnce(kCommon, "HandleGetStringFromClipboard", 1, [done](const auto& answer) {
        if (done) done(answer[0].AsText());
    });
    Tell(kCommon, "GetStringFromClipboard");
}
void SystemServices::CopyToClipboard(const std::string& text) {
    Tell(kCommon, "CopyToClipboard", kText, {text});
}

void SystemServices::SaveImageToGallery(const std::string& path, std::function<void(bool)> done) {
    ListenOnce(kCommon, "saveImageToGalleryComplete", 1, [done](const auto& answer) {
        if (done) done(answer[0].AsBool());
    });
    Tell(kCommon, "saveImageToGallery", kText, {path});
}

void SystemServices::SetScreenshotListener(std::function<void(const std::string&)> taken) {
    HostAnswers::Get().Listen(kCommon, "HandleScreenshot", [taken](const auto& arguments) {
        if (taken && !arguments.empty()) taken(arguments[0].AsText());
    });
    Tell(kCommon, "SetScreenshotListener");
}

void SystemServices::ShowToast(const std::string& text, const std::string& position, float seconds) {
    Tell(kCommon, "ShowToast", "(Ljava/lang/String;Ljava/lang/String;F)V", {text, position, seconds});
}
void SystemServices::ShowAlert(const std::string& title, const std::string& text) {
    Tell(kCommon, "ShowAlert", kTexts, {title, text});
}
void SystemServices::OpenUrl(const std::string& url, const std::string& title) {
    Tell(kCommon, "openUrl", kTexts, {url, title});
}
void SystemServices::GoToAppSystemSetting() { Tell(kCommon, "GoToAppSystemSetting"); }
void SystemServices::GetPrivacyPolicy() { Tell(kCommon, "getPrivacyPolicy"); }
void SystemServices::Comment(bool in_game) { Tell(kCommon, "comment", "(Z)V", {in_game}); }
void SystemServices::UpdateAppVersion() { Tell(kCommon, "UpdateAppVersion"); }
bool SystemServices::CheckNewAppVersion() const { return Flag(kCommon, "checkNewAppVersion"); }
bool SystemServices::CheckDownloadSuccess() const { return Flag(kCommon, "checkDownloadSuccess"); }
