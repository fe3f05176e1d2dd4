#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(FacebookFriendList)
