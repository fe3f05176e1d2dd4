// The player leaves their account, and this device forgets them.
#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Settings.h"

// Saves the player's records before this device forgets them. If the cloud's save was never compared with
// these records, the player chooses between the two. If anything fails, the player stays signed in.
class LastUpload : public std::enable_shared_from_this<LastUpload> {
public:
    explicit LastUpload(Callback leave) : leave_(std::move(leave)) {}

    void Start() {
        if (Records().is_database_state_complete() || !User().is_enable_cloud_records_) return Upload();
        is_checked_ = true;
        ShowWaiting(true);
        Records().CheckOstrelRecords(
            [self = shared_from_this()](int, int, const std::string&) { self->Compare(); });
    }

private:
    void Compare() {
        ShowWaiting(false);
        const auto leave = [self = shared_from_this()] { self->End(true); };
        // If the choice fails, the player has been told already.
        const auto upload = [self = shared_from_this()] {
            if (Records().is_database_state_complete()) self->Upload();
        };
        if (GameRecordSelector::SharedInstance()->SelectForSignOut(leave, upload)) return;
        Records().is_database_state_complete() ? Upload() : End(false);
    }

    void Upload() {
        ShowWaiting(true);
        Records().ForceUploadLocalRecordsToOstrelCloud(
            [self = shared_from_this()] { self->End(true); },
            [self = shared_from_this()](const std::string& refusal) {
                const bool compares = GameRecordManager::IsComparisonDue(refusal) && !self->is_checked_;
                compares ? self->Start() : self->End(false);
            });
    }

    void End(bool success) const {
        ShowWaiting(false);
        if (account_.expired()) return;
        if (success) return leave_();
        Say(Platform().IsInternetConnected() ? TextId::kCannotSaveNow : TextId::kNoConnection);
    }

    static void ShowWaiting(bool waiting) {
        if (GameScreen* screen = CurrentScreen())
            waiting ? screen->ShowWaiting(0, false) : screen->HideWaiting();
    }

    const Callback leave_;
    const AuthManager::Ticket account_ = Accounts().account_;
    bool is_checked_ = false;
};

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
    std::make_shared<LastUpload>(leave)->Start();
}

void AuthManager::ForgetPlayer() {
    AuthInterface& bridge = *AuthInterface::SharedInstance();
    if (IsBoundGoogleServicesToOstrel()) bridge.SignOutWithGoogleServices({});
    if (Platform().IsFacebookLoggedIn() || IsBoundFacebookToOstrel()) Platform().FacebookLogout();
    ClearLoginListeners();
    {
        // All in one write: a crash half-way would leave this player's records to the next player.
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
