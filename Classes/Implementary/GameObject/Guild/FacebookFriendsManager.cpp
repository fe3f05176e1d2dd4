#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(FacebookFriendsManager)
