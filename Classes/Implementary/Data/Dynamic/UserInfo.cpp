#include "Implementary/Data/Dynamic/UserInfo.h"

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

UserInfo* UserInfo::SharedUserInfo() {
    static UserInfo user;
    return &user;
}

bool UserInfo::IntialConfigInfo() {
    NOT_BUILT("channel switches and remote configuration");
    ChannelInterface::SharedChannelInterface()->InitCheckChannel();
    ConfigManager::SharedConfigManager()->LoadConfig();
    GameRecordManager::SharedGameRecordManager()->Initialize();
    ConfigManager::SharedConfigManager()->LoadGrowth();
    BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->InitializeGrowthList();
    return true;
}

void UserInfo::InitSDK(std::function<void()> done) {
    NOT_BUILT("the start of the SDKs");
    RunOnMainThread(std::move(done));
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

void UserInfo::UpdateVersionCode(const std::string& version) { NOT_BUILT("version codes"); }

void UserInfo::CheckVersionUpdate() { NOT_BUILT("version codes"); }

void UserInfo::LoadAds() { NOT_BUILT("ads"); }

void UserInfo::CheckNotificationListener() { NOT_BUILT("notifications"); }

void UserInfo::ReadAttMenuInfo() { NOT_BUILT("the permission to track"); }

void UserInfo::GameBegin() { NOT_BUILT("play periods"); }

void UserInfo::UpdateGameNormalEnd(bool normal) { NOT_BUILT("play periods"); }

bool UserInfo::StepCurGameProgress(int step) {
    NOT_BUILT("reports to the growth engine");
    return false;
}

void UserInfo::ShowSplashAd(int position) { NOT_BUILT("ads"); }

bool UserInfo::InitializeGame() {
    NOT_BUILT("the start of the game's data");
    return true;
}

void UserInfo::SaveAntiAddictionTimeInfos() { NOT_BUILT("the player's records"); }

void UserInfo::SaveAntiAddictionUsrInfo() { NOT_BUILT("the player's records"); }

void UserInfo::SaveChurnGiftInfo() { NOT_BUILT("the player's records"); }

void UserInfo::SaveFirebaseUsrInfo() { NOT_BUILT("the player's records"); }

void UserInfo::SavePassTutorIds() { NOT_BUILT("the player's records"); }

void UserInfo::SaveUsrGameInfo() { NOT_BUILT("the player's records"); }

void UserInfo::SaveVersionCode() { NOT_BUILT("the player's records"); }

void UserInfo::SaveRateInfo() { NOT_BUILT("the player's records"); }

void UserInfo::SaveRemoveAdsInfo() { NOT_BUILT("the player's records"); }
