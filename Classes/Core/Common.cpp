#include "Core/Common.h"

#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/SpineTools.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "Shared/Tools/SpineCache.h"

void Common::AppStart() {
    SharedBuildersDirector()->AppStart();
    SharedChannel();
    SharedRecord();
    SharedAudio();
    SharedPlatform();
    SharedActionCollection();
    SharedFitResolution();
    SharedAnimationTools();
    SharedSpineTools();
    SharedSpineCache();
    SharedAdsController();
}

// What others may still ask goes last.
void Common::AppEnd() {
    SharedBuildersDirector()->AppEnd();
    BuildersDirector::PurgeBuildersDirector();
    GameAudioManager::PurgeGameAudioManager();
    GameRecordManager::PurgeGameRecordManager();
    PlatformInterface::PurgePlatformInterface();
    ActionCollection::PurgeActionCollection();
    FitResolution::PurgeFitResolution();
    AnimationTools::PurgeAnimationTools();
    SpineTools::PurgeSpineTools();
    SpineCache::PurgeSpineCache();
    ChannelInterface::PurgeChannelInterface();
    ZREventDispatcher::PurgeDispatcher();
}

ActionCollection* Common::SharedActionCollection() { return ActionCollection::SharedActionCollection(); }
AdsController* Common::SharedAdsController() { return AdsController::SharedAdsController(); }
AnimationTools* Common::SharedAnimationTools() { return AnimationTools::SharedAnimationTools(); }
GameAudioManager* Common::SharedAudio() { return GameAudioManager::SharedGameAudioManager(); }
BuildersDirector* Common::SharedBuildersDirector() { return BuildersDirector::SharedBuildersDirector(); }
ChannelInterface* Common::SharedChannel() { return ChannelInterface::SharedChannelInterface(); }
FitResolution* Common::SharedFitResolution() { return FitResolution::SharedFitResolution(); }
PlatformInterface* Common::SharedPlatform() { return PlatformInterface::SharedPlatformInterface(); }
GameRecordManager* Common::SharedRecord() { return GameRecordManager::SharedGameRecordManager(); }
ShaderCollection* Common::SharedShaderCollection() { return ShaderCollection::SharedShaderCollection(); }
SpineCache* Common::SharedSpineCache() { return SpineCache::SharedSpineCache(); }
SpineTools* Common::SharedSpineTools() { return SpineTools::SharedSpineTools(); }
