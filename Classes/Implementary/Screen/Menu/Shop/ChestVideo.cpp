/*
 * Shows the video for the gold chest and reports how it went. WatchVideo gets the reward's steps,
 * the caller's callback for no reward, and a translator from ad results to reported actions. All
 * reports, including the separate one for a video passed over, go through Report and so share one
 * place number.
 */
#include "Implementary/Screen/Menu/Shop/ChestVideo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/AdShows.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"

namespace {

void Report(VideoAction action) {
    constexpr int kReportedPlace = 13;  // on purpose not kChestVideo, the place that shows the video
    ReportVideo(kReportedPlace, action);
}

}  // namespace

void WatchChestVideo(Callback hurried, Callback not_hurried) {
    constexpr int kChestVideo = 3, kAfterVideo = 1;
    // The chest's time is cut first, so `hurried` finds the new time when it runs. It is handed on
    // to CheckShowAttMenuView and not called here.
    const auto rewarded = [hurried = std::move(hurried)] {
        Chests().gold_chest()->AdDecreaseTime();
        User().CheckShowAttMenuView(kAfterVideo, hurried);
    };
    WatchVideo(kChestVideo, rewarded, std::move(not_hurried), true, [](EAdResultCode result) {
        // Any result other than a reward, a closing or an error is reported as a running video.
        Report(result == EAdResultCode_Reward  ? VideoAction::Paid
               : result == EAdResultCode_Close ? VideoAction::Left
               : result == EAdResultCode_Error ? VideoAction::PassedOver
                                               : VideoAction::Runs);
    });
}

void ReportChestVideoPassedOver() { Report(VideoAction::PassedOver); }
