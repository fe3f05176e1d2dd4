#include "Implementary/Data/Dynamic/UserInfo.h"

#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

UserInfo* UserInfo::SharedUserInfo() {
    static UserInfo user;
    return &user;
}

std::string UserInfo::GetUserAreaCode() {
    if (is_dev_ && !dev_area_code_.empty()) return dev_area_code_;
    return PlatformInterface::SharedPlatformInterface()->GetAreaCode();
}

bool UserInfo::IsCnAreaUser() { return GetUserAreaCode() == "cn"; }

bool UserInfo::IsNewUserForVersion(int version) const {
    NOT_BUILT("the version a player started with");
    return true;
}

bool UserInfo::IsGame1stLogin() const {
    NOT_BUILT("the player's logins");
    return false;
}

std::string UserInfo::GetCurMainVersion() const {
    NOT_BUILT("the game's version code");
    return {};
}
std::string UserInfo::GetCurMainVersion2() const { return GetCurMainVersion(); }

bool UserInfo::IsEnableGuild() const {
    NOT_BUILT("guilds");
    return false;
}

void UserInfo::Tick(float dt) { NOT_BUILT("the lists' timers"); }

void UserInfo::UpdateGameEnterBackgroundTime() { NOT_BUILT("play periods"); }

void UserInfo::UpdateGameStartTime() { NOT_BUILT("play periods"); }

void UserInfo::CheckNotificationForOutGame() { NOT_BUILT("notifications"); }

void UserInfo::UpdateCanPlayTime() { NOT_BUILT("the limits of minors"); }

bool UserInfo::IsGameBegin() const {
    NOT_BUILT("play periods");
    return false;
}

void UserInfo::GameEnd() { NOT_BUILT("play periods"); }

bool UserInfo::CheckReturnPopAd() {
    NOT_BUILT("ads");
    return false;
}

void UserInfo::ShowPopAd(int position, int type, bool force, std::function<void()> done) { NOT_BUILT("ads"); }
