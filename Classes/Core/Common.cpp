/*
 * Gives the game one place to reach its shared services, and starts and ends them together. The
 * accessors forward to each service's own one and store nothing here. AppStart calls them just to
 * have the services made at a known moment; AppEnd purges them in an order of its own, which is
 * not the reverse of the start.
 */
#include "Core/Common.h"

#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/SpineTools.h"
#include "Platform/AdsController.h"
#include "Platform/AnalyticController.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/GameGuildInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "Services/ADAnalyticsHelper.h"
#include "Services/GameCodeController.h"
#include "Services/MistplayController.h"
#include "Services/ReachabilityController.h"
#include "Services/RevenueStatisticsController.h"
#include "Shared/GPPC/GooglePCInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "Shared/Tools/SpineCache.h"

// The returned pointers are dropped on purpose: the calls matter because a service is made at its
// first use. For one that is already in use the call changes nothing, so Launch may use services
// earlier.
void Common::AppStart() {
    SharedBuildersDirector()->AppStart();
    SharedChannel();
    SharedAuthManager();
    SharedRecord();
    SharedAudio();
    SharedPlatform();
    SharedGameGuild();
    SharedStorage();
    SharedActionCollection();
    SharedFitResolution();
    SharedAnimationTools();
    SharedShaderCollection();
    SharedSpineTools();
    SharedSpineCache();
    SharedAnalyticController();
    SharedAdsController();
}

// Services that others may call in their destructors are purged last.
void Common::AppEnd() {
    // The director is told of the end while the other services still exist, and is purged before
    // them.
    SharedBuildersDirector()->AppEnd();
    BuildersDirector::PurgeBuildersDirector();
    GameAudioManager::PurgeGameAudioManager();
    // These six have no accessor in this class and AppStart doesn't make them, but their lifetime
    // ends here too.
    GameCodeController::Purge();
    ADAnalyticsHelper::Purge();
    RevenueStatisticsController::Purge();
    MistplayController::Purge();
    ReachabilityController::Purge();
    GooglePCInterface::Purge();
    GameGuildInterface::PurgeGuildInterface();
    PlatformInterface::PurgePlatformInterface();
    StorageInterface::PurgeStorageInterface();
    AdsController::PurgeAdsController();
    AnalyticController::PurgeAnalyticController();
    AuthManager::PurgeAuthManager();
    ActionCollection::PurgeActionCollection();
    FitResolution::PurgeFitResolution();
    AnimationTools::PurgeAnimationTools();
    ShaderCollection::PurgeShaderCollection();
    SpineTools::PurgeSpineTools();
    SpineCache::PurgeSpineCache();
    // The records, the channel and the event dispatcher outlive the rest. A newly added service
    // whose destructor uses one of them must be purged above this line; otherwise it would reach
    // for something already purged.
    GameRecordManager::PurgeGameRecordManager();
    ChannelInterface::PurgeChannelInterface();
    ZREventDispatcher::PurgeDispatcher();
}

// Callers should ask again instead of keeping the pointer, which must not be used after AppEnd.
ActionCollection* Common::SharedActionCollection() { return ActionCollection::SharedActionCollection(); }
AdsController* Common::SharedAdsController() { return AdsController::SharedAdsController(); }
AnalyticController* Common::SharedAnalyticController() {
    return AnalyticController::SharedAnalyticController();
}
AnimationTools* Common::SharedAnimationTools() { return AnimationTools::SharedAnimationTools(); }
GameAudioManager* Common::SharedAudio() { return GameAudioManager::SharedGameAudioManager(); }
AuthManager* Common::SharedAuthManager() { return AuthManager::SharedAuthManager(); }
BuildersDirector* Common::SharedBuildersDirector() { return BuildersDirector::SharedBuildersDirector(); }
ChannelInterface* Common::SharedChannel() { return ChannelInterface::SharedChannelInterface(); }
GameGuildInterface* Common::SharedGameGuild() { return GameGuildInterface::SharedGuildInterface(); }
FitResolution* Common::SharedFitResolution() { return FitResolution::SharedFitResolution(); }
PlatformInterface* Common::SharedPlatform() { return PlatformInterface::SharedPlatformInterface(); }
GameRecordManager* Common::SharedRecord() { return GameRecordManager::SharedGameRecordManager(); }
ShaderCollection* Common::SharedShaderCollection() { return ShaderCollection::SharedShaderCollection(); }
SpineCache* Common::SharedSpineCache() { return SpineCache::SharedSpineCache(); }
SpineTools* Common::SharedSpineTools() { return SpineTools::SharedSpineTools(); }
StorageInterface* Common::SharedStorage() { return StorageInterface::SharedStorageInterface(); }
