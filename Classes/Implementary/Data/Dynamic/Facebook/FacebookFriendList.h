// Social-network friends.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class FacebookFriendList : public RuntimeList {};
