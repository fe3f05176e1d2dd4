// The player's friends of the social network.
#pragma once

#include <functional>

#include "engine/base/Object.h"

class FacebookFriendsManager : public Object {
public:
    void GetFacebookFriends(std::function<void()> done);
};
