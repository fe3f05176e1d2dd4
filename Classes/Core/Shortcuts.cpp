#include "Core/Shortcuts.h"

#include "Core/Common.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"

UserInfo& User() { return *UserInfo::SharedUserInfo(); }
GameRecordManager& Records() { return *GameRecordManager::SharedGameRecordManager(); }
ScreenManager& Screens() { return *ScreenManager::SharedSceneManager(); }
SceneBuilder& Views() { return *ViewManager::SharedSceneBuilder(); }
RuntimeInfo& Runtime() { return *RuntimeInfo::SharedRuntimeInfo(); }
PlatformInterface& Platform() { return *Common::SharedPlatform(); }
ChannelInterface& Channel() { return *Common::SharedChannel(); }
AuthManager& Accounts() { return *Common::SharedAuthManager(); }
StorageInterface& Storage() { return *Common::SharedStorage(); }
ActionCollection& Animations() { return *Common::SharedActionCollection(); }
ShaderCollection& Shaders() { return *Common::SharedShaderCollection(); }
GameAudioManager& Sounds() { return *Common::SharedAudio(); }
GameStringTbl& Texts() { return *GameStringTbl::SharedGameStringTbl(); }
ConstantTbl& Constants() { return *ConstantTbl::SharedConstantTbl(); }
OnlineParamTbl& OnlineParams() { return *OnlineParamTbl::SharedOnlineParamTbl(); }
EconomyManager& Economy() { return *RuntimeManagers::SharedEconomyManager(); }
GameGuildManager& Guilds() { return *RuntimeManagers::SharedGuildManager(); }
FeatureList& Growth() { return *PlayerLists::GetGrowthFeatureList(); }
StrategyList& Strategies() { return *PlayerLists::GetGrowthStrategyList(); }
GameScreen* CurrentScreen() { return Screens().current_scene(); }
