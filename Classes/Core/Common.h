// The way to the game's services. Each is made at its first use.
#pragma once

// Forward declarations are enough because the accessors return pointers. Code that calls a service
// must include that service's own header.
class ActionCollection;
class AdsController;
class AnalyticController;
class AnimationTools;
class AuthManager;
class BuildersDirector;
class ChannelInterface;
class FitResolution;
class GameAudioManager;
class GameGuildInterface;
class GameRecordManager;
class PlatformInterface;
class ShaderCollection;
class SpineCache;
class SpineTools;
class StorageInterface;

class Common {
public:
    // Launch calls this once the language is chosen, before the first screen opens.
    static void AppStart();
    // Meant as the last step of Close, since no service should be used afterwards.
    static void AppEnd();

    // The accessors also work before AppStart. The pointers are borrowed: AppEnd ends the
    // services, so callers must not delete them.
    static ActionCollection* SharedActionCollection();
    static AdsController* SharedAdsController();
    static AnalyticController* SharedAnalyticController();
    static AnimationTools* SharedAnimationTools();
    static GameAudioManager* SharedAudio();
    static GameGuildInterface* SharedGameGuild();
    static AuthManager* SharedAuthManager();
    static BuildersDirector* SharedBuildersDirector();
    static ChannelInterface* SharedChannel();
    static FitResolution* SharedFitResolution();
    static PlatformInterface* SharedPlatform();
    static GameRecordManager* SharedRecord();
    static ShaderCollection* SharedShaderCollection();
    static SpineCache* SharedSpineCache();
    static SpineTools* SharedSpineTools();
    static StorageInterface* SharedStorage();
};
