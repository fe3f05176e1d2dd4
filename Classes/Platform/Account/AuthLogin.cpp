// The logins when the game starts: at the store, at the publisher, and for the ranks.
#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORAnalytics.h"

void AuthManager::Init(bool) {
    Read();
    if (const std::string user = GetOstrelUserID(); !user.empty()) {
        AnnounceIds();
        Records().record_guard().SetCurrentXorKey(user);
    } else {
        auto_bind_old_social_ = true;
        // Google Play's new players agree to the terms first.
        if (!Channel().IsGooglePlayChannel() || Records().OnlyOldLocalRecords()) RegisterOstrel({});
    }
    // Nothing to do: the next login finds the new account by itself.
    AccountBridge().SetSwitchUserAccountCallback(
        [](text user) { Logger::Dev(kTag, "SetSwitchUserAccountCallback user_id = %s", user.c_str()); });
}

// --- At the publisher

void AuthManager::Login(Answer done) {
    Logger::Event(kTag, "Login");
    const auto check = [this, done] {
        CheckOstrelLogin([this, done](bool success, int code, text) {
            Logger::Event(kTag, "Login CheckOstrelLogin %s",
                          success                    ? "success"
                          : IsDeletedErrorCode(code) ? "failed user be deleted"
                                                     : "failed. Not bound social user");
            login_ostrel_listener_ = {};  // cleared first, because `done` may log in again
            if (done) done(success, success ? 0 : code);
        });
    };
    if (!registering_ && !GetOstrelUserID().empty() && !(User().is_dev_ && IsForceTestUser())) return check();
    RegisterOstrel([check, done](bool success, text) {
        if (success)
            check();
        else if (done)
            done(false, 0);
    });
}

void AuthManager::CheckOstrelLogin(LoginListener listener) {
    Logger::Event(kTag, "CheckOstrelLogin");
    login_ostrel_listener_ = std::move(listener);
    if (!User().test_storage_user_id_.empty() || !IsSelfAccountChannel()) return LogInAtPublisher();
    if (AccountBridge().IsLoggedInChannel()) return CheckChannelAccount();
    // If the store's login fails, the player goes on with their last account.
    BeginSignIn([this] { LogInAtPublisher(); });
    AskChannel([this](text) { CheckChannelAccount(); }, [this](text, int) { LogInAtPublisher(); });
}

void AuthManager::CheckChannelAccount() {
    const std::string now = GetSelfAccountSocialId(), before = last_bind_social_info_.social_id;
    if (!now.empty() && !before.empty() && now != before) ResetLocalSocialInfo();
    if (!bound_social_type_.empty()) return LogInAtPublisher();
    Logger::Event(kTag, "CheckOstrelLogin BindSocial");
    BindSocial(QZSocialType_OTHERS, [this](bool, int) { LogInAtPublisher(); });
}

void AuthManager::LogInAtPublisher() {
    Records().SetOstrelCloudEnabled(false);
    LoginOstrelForId(User().test_storage_user_id_);
}

void AuthManager::LoginOstrelForId(std::string user_id) {
    if (user_id.empty()) user_id = GetOstrelUserID();
    Logger::Event(kTag, "LoginOstrelForId user_id = %s", user_id.c_str());
    turn_state_ostrel_logining();
    const auto answered = [this, user_id, number = ++login_number_, account = Ticket(account_)](
                              bool success, int code, text message) {
        if (number != login_number_) return;  // a later login has replaced the listener
        success = success && !account.expired() && !user_id.empty();
        if (success) {
            Logger::Event(kTag, "LoginOstrelForId success");
            Records().SetOstrelCloudEnabled(true);
            Records().record_guard().SetCurrentXorKey(user_id);
            turn_state_ostrel_logged_in();
            if (Channel().IsChinaChannel() && channel_user_id_.empty())
                channel_user_id_ = AccountBridge().GetMerrowUserID();
            QORAnalytics::LoginDataAccount(GetUIDArchiveID(), Channel().GetCurChannel());
        } else {
            Logger::Event(kTag, "LoginOstrelForId failed error_code = %d", code);
            turn_state_ostrel_unlogin();
        }
        if (const LoginListener hear = login_ostrel_listener_)
            hear(success, account.expired() ? 0 : code, message);
    };
    AccountBridge().LoginOstrelForId(user_id, last_bind_social_info_.social_type,
                                     last_bind_social_info_.social_id, answered);
}

// --- At the store

void AuthManager::BeginSignIn(Callback replaced) {
    Run(std::exchange(sign_in_replaced_, std::move(replaced)));
}

void AuthManager::LoginChannel(ChannelSuccess success, ChannelFailure failure) {
    EndSignIn();
    AskChannel(std::move(success), std::move(failure));
}

void AuthManager::AskChannel(ChannelSuccess success, ChannelFailure failure) {
    Logger::Event(kTag, "LoginChannel");
    AccountBridge().LoginChannel(
        [this, success](text user) {
            Logger::Event(kTag, "LoginChannel success");
            sign_in_replaced_ = {};
            if (Channel().IsChinaChannel()) channel_user_id_ = AccountBridge().GetMerrowUserID();
            if (success) success(user);
        },
        [this, failure](text message, int code) {
            Logger::Event(kTag, "LoginChannel failed");
            sign_in_replaced_ = {};
            ReportSignInFailure(QZSocialType_OTHERS, code);
            if (failure) failure(message, code);
        });
}

bool AuthManager::CheckChannelLogin() {
    if (!Channel().IsSelfAccountChinaChannel() || AccountBridge().IsLoggedInChannel()) return false;
    LoginChannel({}, {});
    return true;
}

// --- For the ranks

void AuthManager::CheckFirebaseLogin(FirebaseListener listener) {
    login_firebase_listener_ = std::move(listener);
    const auto tell = [this](ELoginFirebaseResultType result) {
        Logger::Event(kTag, "CheckFirebaseLogin result = %d", result);
        if (const FirebaseListener hear = login_firebase_listener_) hear(result);
    };
    const Ticket account = account_;
    const auto signed_in = [tell, account](text user, text first, text second, bool) {
        if (user.empty() || account.expired()) return tell(FirebaseFailed);
        User().SetFirebaseUserInfo(user, first, second);
        tell(FirebaseSuccess);
    };
    // Read here: the host asks for the path on a thread of its own.
    const std::string photo = PlayerInfo::GetFacebookPhotoPath();
    if (Platform().CheckFirebaseLogin(signed_in, [photo] { return photo; })) return;
    Platform().VisitorLogin([tell, account](text user, bool) {
        if (account.expired()) return tell(VisitorFailed);
        if (user.empty()) {
            User().VisitorLoginFailed();
            return tell(VisitorFailed);
        }
        User().VisitorLoginSuccess();
        User().SetFirebaseUserInfo(user, {}, {});
        tell(VisitorSuccess);
    });
}
