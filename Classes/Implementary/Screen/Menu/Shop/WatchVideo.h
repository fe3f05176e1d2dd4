// A video for a reward, with one outcome: exactly one of the callbacks runs, once, whatever the ad service
// says or leaves unsaid. Either may run inside the call. A player who gets no video is told so, unless the
// caller has words of its own. `heard` is told each result up to the outcome, for reports.
//
// The exception: a service that has kept silent for too long may show the video after all. If it is watched
// to its end, and no other was asked for, `rewarded` runs after `not_rewarded`, wherever the player is by
// then.
#pragma once

#include "Core/Callback.h"
#include "Platform/AdTypes.h"

void WatchVideo(EIncentiveAdPosType position, Callback rewarded, Callback not_rewarded = {},
                bool tells_failure = true, std::function<void(EAdResultCode)> heard = {});

// Tells the growth engine what became of a video. It hears by itself of those that were shown.
enum class VideoAction { PassedOver, Runs, Left, Paid };
void ReportVideo(EIncentiveAdPosType position, VideoAction action);
inline void ReportVideoPassedOver(EIncentiveAdPosType position) {
    ReportVideo(position, VideoAction::PassedOver);
}
