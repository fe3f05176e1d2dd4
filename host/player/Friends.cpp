// The script line that switches the social friends on, since nothing in the game does.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Platform/PlatformInterface.h"
#include "engine/run/ScriptLines.h"

namespace {

std::string TurnOn(Session&, const ScriptLine::Words&) {
    User().is_enable_social_friends_ = true;
    Platform().FacebookLogin(
        [](int, int) { RuntimeManagers::SharedFacebookManager()->GetFacebookFriends(); });
    return {};
}

const bool friends_lines = ScriptLines::Get().Add({"friends on", "friends on", 0, 0, TurnOn});

}  // namespace
