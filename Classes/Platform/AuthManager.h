// The player's account at the publisher: its ids, the social accounts bound to it, and the login's state.
//
// A guest is registered at the first start and logs in at every start; the cloud opens with that login.
// Answers about an account that has been left meanwhile change nothing.
#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "Core/Callback.h"

struct SocialBindInfo {
    std::string social_type, social_id;
    int archive_id = 0;  // the save that belongs to the binding
};

enum ELoginFirebaseResultType {
    FirebaseSuccess,
    FirebaseSuccessWithNotLoadingData,
    FirebaseFailed,
    VisitorSuccess = 4,
    VisitorFailed
};

class AuthManager {
    using text = const std::string&;

public:
    using Answer = std::function<void(bool success, int code)>;
    using LoginListener = std::function<void(bool success, int code, text message)>;
    using FirebaseListener = std::function<void(int result)>;  // an ELoginFirebaseResultType
    using Registered = std::function<void(bool success, text id_or_message)>;
    using ChannelSuccess = std::function<void(text user)>;
    using ChannelFailure = std::function<void(text message, int code)>;

    static constexpr const char *QZSocialType_FACEBOOK = "facebook", *QZSocialType_GOOGLE = "google",
                                *QZSocialType_GOOGLE_SERVICE = "google_service",
                                *QZSocialType_WECHAT = "wechat", *QZSocialType_WEIXIN = "weixin",
                                *QZSocialType_QQ = "qq", *QZSocialType_APPLE = "apple";
    static constexpr const char* QZSocialType_OTHERS = "others";  // the store's own account
    static constexpr const char* QZSocialType_IDFA = "idfa";      // a device, not a player

    // Events of ZREventDispatcher, without data.
    static constexpr const char *RegisterEvent_Success = "AuthManager_RegisterEvent_Success",
                                *RegisterEvent_Failed = "AuthManager_RegisterEvent_Failed",
                                *BindEvent_Success = "AuthManager_BindEvent_Success",
                                *BindEvent_Failed = "AuthManager_BindEvent_Failed",
                                *LogoutEvent = "AuthManager_LogoutEvent";

    static constexpr int kBadNetwork = 4000;
    static bool IsBadNetworkErrorCode(int code) { return code == kBadNetwork; }
    static bool IsDeletedErrorCode(int code) { return code == 720 || code == 2014; }

    static AuthManager* SharedAuthManager();
    static void PurgeAuthManager() { *SharedAuthManager() = AuthManager(); }

    // --- Stored in two records
    void Read();
    void ReadBoundSocialInfos();
    void ReadOldBoundSocialInfos();
    void Save() const;

    // --- Ids. A test account that a developer forces takes the place of the player's own.
    std::string GetOstrelUserID() const;  // empty before the first login
    int GetArchiveID() const;
    std::string GetArchiveIDForString() const { return std::to_string(GetArchiveID()); }
    std::string GetUIDArchiveID() const;  // "user-archive"; empty without a user
    std::string GetGuildUserID() const;   // user and archive without the "-", for the guild service
    std::string GetLastOstrelUserID() const { return last_ostrel_user_id_; }
    std::string GetOstrel_temp_UserID() const;  // of the account that a binding leads to
    int GetOstrel_temp_ArchiveID() const;
    bool IsForceTestUser() const;

    // --- The login of this run
    void Init(bool test);
    void Login(Answer done);  // registers first if need be; a registration that fails gives the code 0
    void CheckOstrelLogin(LoginListener listener);
    void LoginOstrelForId(std::string user_id);  // its answer goes to the listener
    void SetLoginOstrelListener(LoginListener listener) { login_ostrel_listener_ = std::move(listener); }
    void RegisterOstrel(Registered done);  // joins a registration that is under way
    void CancelAutoBindOldSocial() { auto_bind_old_social_ = false; }
    void CheckFirebaseLogin(FirebaseListener listener);
    void SetLoginFirebaseListener(FirebaseListener listener) {
        login_firebase_listener_ = std::move(listener);
    }
    void ClearLoginListeners() { login_ostrel_listener_ = {}, login_firebase_listener_ = {}; }

    bool is_state_ostrel_unlogin() const { return ostrel_login_state_ == -2; }
    bool is_state_ostrel_logining() const { return ostrel_login_state_ == -1; }
    bool is_state_ostrel_logged_in() const { return ostrel_login_state_ == 0; }
    bool is_state_ostrel_login_error() const { return ostrel_login_state_ == 1; }
    bool is_state_ostrel_login_user_account_deleted() const { return ostrel_login_state_ == 2014; }
    void turn_state_ostrel_unlogin() { ostrel_login_state_ = -2; }
    void turn_state_ostrel_logining() { Turn(-1, "Ostrel: 开始登录"); }
    void turn_state_ostrel_logged_in() { Turn(0, "Ostrel: 登录成功 ✅"); }
    void turn_state_ostrel_login_error() { Turn(1, "Ostrel: 登录出错 ❌"); }
    void turn_state_ostrel_login_user_account_deleted() { Turn(2014, "Ostrel: 账号被删除 ❓"); }

    // --- The store's account
    bool IsSelfAccountChannel() const;  // players use the store's own accounts
    std::string GetSelfAccountSocialId() const;
    void LoginChannel(ChannelSuccess success, ChannelFailure failure);  // only the latest is answered
    bool CheckChannelLogin();  // true: a login has begun, and a purchase must wait

    // --- Bindings
    // `done` gets the archive that the social account leads to, or the error. It doesn't run for a type that
    // is bound already. In stores without accounts of their own, the binding only holds once
    // SetSaveSocailInfo is called.
    void BindSocial(text social_type, Answer done);
    void SetSaveSocailInfo();
    void ResetLocalSocialInfo();
    std::string GetBoundSocials() const;  // "facebook|google"
    bool IsBoundSocial(text social_type) const;
    // A store's login alone doesn't count: a player who then signed out could never come back.
    bool IsAnySocialBound() const { return !bound_social_type_.empty(); }
    bool IsBoundFacebookToOstrel() const { return IsBoundSocial(QZSocialType_FACEBOOK); }
    bool IsBoundAppleToOstrel() const { return IsBoundSocial(QZSocialType_APPLE); }
    bool IsBoundQQToOstrel() const { return IsBoundSocial(QZSocialType_QQ); }
    bool IsBoundGoogleToOstrel() const { return IsBoundSocial(QZSocialType_GOOGLE); }
    bool IsBoundGoogleServicesToOstrel() const { return IsBoundSocial(QZSocialType_GOOGLE_SERVICE); }
    bool IsBoundWechatToOstrel() const {
        return IsBoundSocial(QZSocialType_WECHAT) || IsBoundSocial(QZSocialType_WEIXIN);
    }
    int GetShouldDisplaySocialButtonsCount() const;
    static int GetSocialPlatformIndex(text social_type);  // for reports; -1: none

    // --- Leaving. When a forced upload fails, the player is told so and stays, and `done` doesn't run.
    void LogoutAll(bool is_auto_regist, bool is_force_upload_records, Callback done);
    // Like LogoutAll, but changes to the account that an unconfirmed binding has found.
    void LogoutAllAndLogin(bool is_auto_regist, bool is_force_upload_records, Callback done);
    void BackToHomepage();

    // --- The account of an earlier installation
    void CheckOldBoundSocialInfos();
    void SetOldBoundSocialInfos(text user_id, text social_type, text social_id, bool save);
    std::string GetOldUserId() const { return old_user_id_.empty() ? GetUIDArchiveID() : old_user_id_; }
    std::string GetOldSocialType() const { return old_social_type_; }
    std::string GetOldSocialId() const { return old_social_id_; }
    std::string GetOldBoundSocial() const;  // "type|id", or empty

    SocialBindInfo last_bind_social_info_;  // the current account's
    SocialBindInfo temp_bind_social_info_;  // found by a binding that isn't confirmed yet
    std::string temp_user_id_;
    std::string ostrel_user_id_, last_ostrel_user_id_;
    std::set<std::string> bound_social_type_;
    std::string channel_user_id_;  // on China channels, once it is known

private:
    friend class SocialBinding;
    friend class LastUpload;
    static constexpr char kTag[] = "AuthManager";
    // Expires when the player leaves the account, or the game ends.
    using Ticket = std::weak_ptr<const int>;
    // The steps that Report sends to the growth engine.
    enum Step {
        Registering,
        RegisterDone,
        RegisterFailed,
        SigningIn,
        BindDone,
        BindFailed,
        LoggedOut,
        LoggingOut = 31
    };

    static void Report(Step step);
    static void ReportSignInFailure(text social_type, int code);
    static std::string Lower(std::string type);
    void Turn(int state, const char* toast);
    void LeaveAccount();  // so that answers still to come change nothing
    void TakeAccount(text user_id, const SocialBindInfo& binding);
    void AnnounceIds() const;

    void FinishRegistration(int archive_id, text user_id, std::string old_type, text old_id, Registered done);
    void KeepGuest(const Registered& done);
    void CheckChannelAccount();
    void LogInAtPublisher();
    // Only one sign-in can wait: a new one ends the old one and runs the old one's `replaced`.
    void BeginSignIn(Callback replaced);
    void EndSignIn() { BeginSignIn({}); }  // if one waits
    void AskChannel(ChannelSuccess success, ChannelFailure failure);
    void Logout(bool takes_binding, bool is_auto_regist, bool is_force_upload_records, Callback done);
    void ForgetPlayer();

    int ostrel_login_state_ = -2;
    int login_number_ = 0;  // of the latest request
    LoginListener login_ostrel_listener_;
    FirebaseListener login_firebase_listener_;
    std::shared_ptr<const int> account_ = std::make_shared<int>();
    std::shared_ptr<std::vector<Registered>> registering_;  // who waits for the registration under way
    Callback sign_in_replaced_;
    bool auto_bind_old_social_ = false;  // this run's new guest may be bound to an old social account
    std::string old_user_id_, old_social_type_, old_social_id_;
    bool old_user_info_checked_ = false;
};
