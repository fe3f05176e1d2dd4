#include "Implementary/Data/Dynamic/UserInfo.h"

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Log.h"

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

bool UserInfo::InitializeGrowth() {
    NOT_BUILT("the start of the growth engine");
    return true;
}

bool UserInfo::InitializeGame() {
    NOT_BUILT("the start of the game's data");
    return true;
}

bool UserInfo::InitHotUpdate() {
    NOT_BUILT("hot update");
    return false;
}

void UserInfo::Tick(float dt) { NOT_BUILT("the lists' timers"); }
void UserInfo::Clear() { NOT_BUILT("another player"); }
void UserInfo::ResetAllValue() { NOT_BUILT("another player"); }
void UserInfo::UpdateUserProperty() { NOT_BUILT("properties"); }
