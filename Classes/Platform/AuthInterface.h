// The publisher's accounts and those of the stores, which the application around the game reaches. This class
// stores nothing; AuthManager does.
//
// A request is answered once. One whose method is missing fails, and so does one that stays unanswered for
// too long, unless it waits for the player.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "engine/base/Object.h"
#include "engine/base/Value.h"

class AuthInterface : public Object {
    using text = const std::string&;

public:
    using Answered = std::function<void(bool success, const Value::Map& answer)>;
    using ChannelSuccess = std::function<void(text user)>;
    using ChannelFailure = std::function<void(text message, int code)>;

    static AuthInterface* SharedInstance();

    void InitForGooglePlay();  // only a run's first call counts, and only in Google Play's builds

    // --- The device
    std::string GetDID() const;
    std::string GetBrlDID() const;  // of the publisher's analytics
    void CleanDID();

    // --- The publisher's account. A registration that fails answers its error code as `archive_id`, and the
    // message as `user_id`.
    void RegisterOstrel(
        std::function<void(bool success, int archive_id, text user_id, text old_type, text old_id)> done);
    void LoginOstrelForId(text user_id, text social_type, text social_id,
                          std::function<void(bool success, int code, text message)> done);
    void LogoutOstrel();
    void DeleteUserAccount(text user_id, int archive_id, Callback done,
                           std::function<void(text message)> failed);
    void SetCurrentUserId(text user_id);
    void SetCurrentArchiveId(int archive_id);

    // --- Social accounts
    // `timestamp`: of the save that the social account leads to; 0 when there is none.
    using Bound =
        std::function<void(bool success, int archive_id, text social_id, double timestamp, text user_id)>;
    void RegisterSocialIdToOstrel(int archive_id, text user_id, text social_type, text social_id,
                                  text related_type, text related_id, Bound done);
    void GetSocialInfo(text social_type, Answered done);  // signs in; answers "social_id", or "error_code"
    // Asks which account once belonged to a social one. Answers "error_code", and "user_id" on success.
    void GetOldUserInfo(text social_type, text social_id, Answered done);
    void SetOldBoundSocialInfo(text user_id, text social_type, text social_id);
    void SetCurrentBoundSocials(text socials);

    // --- The accounts of stores and networks; empty where there is none
    std::string GetMerrowUserID() const;
    std::string GetMerrowUserName() const;
    std::string GetHXUserId() const;
    std::string GetHuaweiUserId() const;
    std::string GetGoogleUserId() const;
    std::string GetGoogleServicesUserId() const;
    std::string GetWechatUserId() const;
    std::string GetQQUserId() const;
    std::string GetAppleUserId() const { return {}; }
    bool CanShowSignInWithApple() const { return false; }

    // A new request replaces a waiting one of the same kind, whose callbacks then never run.
    bool IsLoggedInChannel() const;
    void LoginChannel(ChannelSuccess success, ChannelFailure failure);
    void SetSwitchUserAccountCallback(std::function<void(text user)> switched);
    void SignInWithGoogleServices(std::function<void(bool success, text user_id, int code)> done);
    void SignOutWithGoogleServices(std::function<void(bool success, text)> done);

private:
    bool init_for_google_play_done_ = false;
};

inline AuthInterface& AccountBridge() { return *AuthInterface::SharedInstance(); }
