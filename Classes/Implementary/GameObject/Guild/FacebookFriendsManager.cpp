#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(FacebookFriendsManager)

void FacebookFriendsManager::GetFacebookFriends(std::function<void()> done) { NOT_BUILT("friends"); }
