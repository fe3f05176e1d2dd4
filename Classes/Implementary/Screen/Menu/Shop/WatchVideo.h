// Shows a video for a reward, with one outcome: exactly one of `rewarded` and `not_rewarded` runs, once, even
// if the ad service never answers. It may run inside the call. `tells_failure`: a player who gets no video is
// told so. `heard` gets each result up to the outcome, for reports.
//
// The exception: a service that has kept silent for too long may show the video after all, and a video may
// play for longer than the game waits. If it is watched to its end, and no other video was asked for,
// `rewarded` runs after `not_rewarded`, wherever the player is by then.
#pragma once

#include "Core/Callback.h"
#include "Platform/AdTypes.h"

void WatchVideo(EIncentiveAdPosType position, Callback rewarded, Callback not_rewarded = {},
                bool tells_failure = true, std::function<void(EAdResultCode)> heard = {});

// Tells the growth engine what became of a video. AdShows reports the videos that were shown.
enum class VideoAction { PassedOver, Runs, Left, Paid };
void ReportVideo(EIncentiveAdPosType position, VideoAction action);
inline void ReportVideoPassedOver(EIncentiveAdPosType position) {
    ReportVideo(position, VideoAction::PassedOver);
}
