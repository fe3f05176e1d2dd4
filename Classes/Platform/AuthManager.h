// The player's account at the publisher: its ids, the social accounts bound to it, and the login's state.
#pragma once

#include <functional>
#include <set>
#include <string>

struct SocialBindInfo {
    std::string social_type, social_id;
    int archive_id = 0;  // the save that belongs to the binding
};

class AuthManager {
public:
    static AuthManager* SharedAuthManager();

    // --- Stored in two records
    void ReadBoundSocialInfos();
    void ReadOldBoundSocialInfos();
    void Save() const;

    // --- Ids. A test account that a developer forces takes the place of the player's own.
    std::string GetOstrelUserID() const;  // empty before the first login
    int GetArchiveID() const;
    std::string GetUIDArchiveID() const;  // "user-archive"; empty without a user
    std::string GetLastOstrelUserID() const { return last_ostrel_user_id_; }
    std::string GetOstrel_temp_UserID() const;  // of the account that a binding leads to
    int GetOstrel_temp_ArchiveID() const;
    std::string GetBoundSocials() const;  // "facebook|google"
    bool IsForceTestUser() const;
    bool IsSelfAccountChannel() const;  // the store's account is the player's
    static bool IsBadNetworkErrorCode(int code) { return code == 4000; }

    // --- Bindings
    bool IsBoundFacebookToOstrel() const { return bound_social_type_.contains("facebook"); }
    bool IsBoundAppleToOstrel() const { return bound_social_type_.contains("apple"); }
    bool IsBoundQQToOstrel() const { return bound_social_type_.contains("qq"); }
    bool IsBoundGoogleToOstrel() const { return bound_social_type_.contains("google"); }
    bool IsBoundGoogleServicesToOstrel() const { return bound_social_type_.contains("google_service"); }
    bool IsBoundWechatToOstrel() const {
        return bound_social_type_.contains("wechat") || bound_social_type_.contains("weixin");
    }
    void SetOldBoundSocialInfos(const std::string& user_id, const std::string& social_type,
                                const std::string& social_id, bool save);
    void SetSaveSocailInfo();  // the binding found last becomes the player's account

    // --- The login of this run
    bool is_state_ostrel_unlogin() const { return ostrel_login_state_ == -2; }
    bool is_state_ostrel_logining() const { return ostrel_login_state_ == -1; }
    bool is_state_ostrel_logged_in() const { return ostrel_login_state_ == 0; }
    void turn_state_ostrel_unlogin() { ostrel_login_state_ = -2; }
    void turn_state_ostrel_logining();
    void turn_state_ostrel_logged_in();

    SocialBindInfo last_bind_social_info_;  // the current account's
    SocialBindInfo temp_bind_social_info_;  // found by a binding that isn't confirmed yet
    std::string temp_user_id_;
    std::string ostrel_user_id_, last_ostrel_user_id_;
    std::set<std::string> bound_social_type_;

    void BackToHomepage();

    void Init(bool test);
    void CheckFirebaseLogin(std::function<void(int result)> done);

    void CheckOldBoundSocialInfos();

private:
    int ostrel_login_state_ = -2;
    std::string old_user_id_, old_social_type_, old_social_id_;  // an account of an earlier installation
    bool old_user_info_checked_ = false;
};
