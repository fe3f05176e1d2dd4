#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"

#include "Core/Built.h"

REGISTER_BUILT(FacebookFriendList)
