// The player leaves his account, and this device forgets him.
#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Settings.h"

void AuthManager::LogoutAll(bool is_auto_regist, bool is_force_upload_records, Callback done) {
    Logout(false, is_auto_regist, is_force_upload_records, std::move(done));
}
void AuthManager::LogoutAllAndLogin(bool is_auto_regist, bool is_force_upload_records, Callback done) {
    Logout(true, is_auto_regist, is_force_upload_records, std::move(done));
}

void AuthManager::Logout(bool takes_binding, bool is_auto_regist, bool is_force_upload_records,
                         Callback done) {
    Logger::Event(kTag, "LogoutAll is_auto_regist = %s, is_force_upload_records = %s",
                  is_auto_regist ? "true" : "false", is_force_upload_records ? "true" : "false");
    const Callback leave = [=, this] {
        ForgetPlayer();
        if (takes_binding) SetSaveSocailInfo();
        ZREventDispatcher::DispatchEvent(LogoutEvent);
        if (is_auto_regist) RegisterOstrel({});
        Run(done);
    };
    if (!is_force_upload_records) return leave();

    if (GameScreen* screen = CurrentScreen()) screen->ShowWaiting(0, false);
    const auto uploaded = [leave, account = Ticket(account_),
                           is_over = std::make_shared<bool>()](bool success) {
        if (std::exchange(*is_over, true)) return;
        GameScreen* screen = CurrentScreen();
        if (screen) screen->HideWaiting();
        if (account.expired()) return;
        if (success) return leave();
        if (MsgBoxView* box = screen ? Views().GetMsgBoxView() : nullptr)
            box->EnterMsgWithOk(TextId::kNoConnection);
    };
    PlatformCallbackManager::Async([uploaded] { uploaded(false); }, PlatformCallbackManager::kAnswerSecs);
    Records().ForceUploadLocalRecordsToOstrelCloud([uploaded] { uploaded(true); },
                                                   [uploaded](text) { uploaded(false); });
}

void AuthManager::ForgetPlayer() {
    AuthInterface& bridge = *AuthInterface::SharedInstance();
    if (IsBoundGoogleServicesToOstrel()) bridge.SignOutWithGoogleServices({});
    if (Platform().IsFacebookLoggedIn() || IsBoundFacebookToOstrel()) Platform().FacebookLogout();
    ClearLoginListeners();
    {
        // Records without their account could not be read, and would become the next guest's.
        const Settings::Batch all;
        ResetLocalSocialInfo();
        Report(LoggingOut);
        Report(LoggedOut);
        Records().ResetAllRecord();
        Records().CleanSyncOldArchiveInfo();
        Records().ResetRecordGuard(false);
    }
    User().ResetAllValue();
    User().VisitorResetLogin();
    User().ResetPostedDatabase();
    User().ClearRealNameInfo();
    Platform().LoginOutOnAntiAddiction();
    bridge.LogoutOstrel();
    turn_state_ostrel_unlogin();
    Storage().CleanOstrelLocalStorage();
    Storage().SetOstrelCloudEnabled(false);
}

void AuthManager::BackToHomepage() {
    User().VisitorResetLogin();
    Platform().LoginOutOnAntiAddiction();
    Screens().LoadingAndGoToScreen(EGameScreenID_Homepage);
}
