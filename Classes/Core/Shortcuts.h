// The short way to the objects that nearly all code uses. Include a class's own header to use its object.
#pragma once

class UserInfo& User();
class GameRecordManager& Records();
class ScreenManager& Screens();
class SceneBuilder& Views();
class RuntimeInfo& Runtime();
class PlatformInterface& Platform();
class ChannelInterface& Channel();
class AuthManager& Accounts();
class StorageInterface& Storage();
class ActionCollection& Animations();
class ShaderCollection& Shaders();
class GameAudioManager& Sounds();
class GameStringTbl& Texts();
class ConstantTbl& Constants();
class OnlineParamTbl& OnlineParams();
class EconomyManager& Economy();
class GameGuildManager& Guilds();
class FeatureList& Growth();
class StrategyList& Strategies();
class GameScreen* CurrentScreen();  // null before the logo screen
