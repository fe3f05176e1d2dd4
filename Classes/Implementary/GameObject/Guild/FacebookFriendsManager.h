// The player's friends of the social network.
#pragma once

#include "engine/base/Object.h"

class FacebookFriendsManager : public Object {};
