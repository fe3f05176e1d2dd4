// The player's Facebook friends, and the requests, energy and invitations sent to them. While the player
// isn't logged in, only the login and shares are sent and answered.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace quillon {
class FBInvitableFriendsInfo;  // Platform/Facebook/FacebookRecords.h
class FacebookRet;
}  // namespace quillon

class FacebookServices {
    using text = const std::string&;

public:
    using FacebookIds = std::vector<std::string>;
    using FacebookDone = std::function<void(bool ok, text answer)>;

    bool IsFacebookLoggedIn() const;
    void FacebookLogin(std::function<void(int result, int code)> done);  // result 0: logged in
    void FacebookLogout();
    std::string GetFacebookMeID() const;
    std::string GetFacebookMeName() const;

    void GetFacebookFriends(std::function<void(const quillon::FBInvitableFriendsInfo&)> done);
    void GetFacebookRequests(std::function<void(text json)> done);
    void SendRequestToFacebookFriends(const FacebookIds& ids, text title, text message, FacebookDone done);
    void SendEnergyToFacebookFriends(const FacebookIds& ids, text title, text message, FacebookDone done);
    void InviteFriends(FacebookDone done);
    void DeleteFacebookAppRequest(const FacebookIds& ids, FacebookDone done);  // `done` gets the first answer
    // Type 1: `content` is a quote beside the link; 2 and 3: a picture's path or a video.
    void ShareToFacebookWithData(int type, text content, text link, FacebookDone done);

private:
    // The plug-in's listener hands each answer to the callback that waits here.
    friend class quillon::FacebookRet;
    std::function<void(int, int)> on_login_;
    std::function<void(const quillon::FBInvitableFriendsInfo&)> on_friends_;
    std::function<void(text)> on_requests_;
    FacebookDone on_requested_, on_energy_sent_, on_invited_, on_deleted_, on_shared_;
};
