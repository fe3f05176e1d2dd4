#include "Implementary/Screen/Menu/Shop/ChestVideo.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/AdShows.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"

namespace {

enum EOutcome { kNoVideo, kVideoRuns, kVideoLeft, kVideoPaid };

void Report(EOutcome outcome) {
    constexpr int kReportedPlace = 13;  // not the one at which it is shown; that is meant
    Growth().Report(FeatureId::kVideoResult,
                    {{ParamId::kVideoPosition, AdShows::VideoAdPos2FeatureParamValue(kReportedPlace)},
                     {ParamId::kVideoAction, outcome},
                     {ParamId::kAdDetail, 0}});
}

}  // namespace

void WatchChestVideo(Callback hurried, Callback not_hurried) {
    constexpr int kChestVideo = 3, kAfterVideo = 1;
    const auto rewarded = [hurried = std::move(hurried)] {
        PlayerLists::GetSurpriseChestList()->gold_chest()->AdDecreaseTime();
        User().CheckShowAttMenuView(kAfterVideo, hurried);
    };
    WatchVideo(kChestVideo, rewarded, std::move(not_hurried), true, [](EAdResultCode result) {
        Report(result == EAdResultCode_Reward  ? kVideoPaid
               : result == EAdResultCode_Close ? kVideoLeft
               : result == EAdResultCode_Error ? kNoVideo
                                               : kVideoRuns);
    });
}

void ReportChestVideoPassedOver() { Report(kNoVideo); }
