// The publisher's accounts, which the application around the game reaches. It keeps nothing; AuthManager
// does.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Object.h"
#include "engine/base/Value.h"

class AuthInterface : public Object {
public:
    static AuthInterface* SharedInstance();

    void InitForGooglePlay();  // the first call of a run counts, and only for installs of that store

    // --- The publisher's account
    void CleanDID();  // forgets the device
    void SetOldBoundSocialInfo(const std::string& user_id, const std::string& social_type,
                               const std::string& social_id);
    void SetCurrentBoundSocials(const std::string& socials);
    // The account that once belonged to a social one: "error_code", and "user_id" on success.
    void GetOldUserInfo(const std::string& social_type, const std::string& social_id,
                        std::function<void(bool success, const Value::Map& answer)> done);

    // --- The accounts of stores; empty where there is none
    std::string GetMerrowUserID() const;

    bool IsLoggedInChannel() const;
    std::string GetHuaweiUserId() const;
    std::string GetBrlDID() const;

private:
    bool init_for_google_play_done_ = false;
};
