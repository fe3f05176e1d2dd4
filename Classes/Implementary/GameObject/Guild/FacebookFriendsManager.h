// The player's friends of the social network: fetches them and what they sent into FacebookFriendList, and
// carries requests and energy to them.
//
// It works only with User().is_enable_social_friends_ and a login to the network; otherwise a request fails
// at once.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Object.h"

class FacebookFriendsManager : public Object {
public:
    using Ids = std::vector<std::string>;
    using Answer = std::function<void(bool success, const std::string& text)>;

    void GetFacebookFriends();  // also fetches their requests
    void GetFacebookRequests();

    // The friend's game tells a request for energy from a gift by `message`: see FacebookRequest.
    void SendRequestToFacebookFriends(const Ids& friends, const std::string& title,
                                      const std::string& message, Answer done);
    void SendEnergyToFacebookFriends(const std::string& friend_id, const std::string& title,
                                     const std::string& message, Answer done);
    void InviteFriends(Answer done);
    void DeleteFacebookAppRequest(const Ids& requests, Answer done);
};
