/*
 * Asks the platform for a video and turns its stream of results into one outcome for the caller.
 * Each request has a Watching, shared by the service's callback and, weakly, by a timer and by
 * `latest`. Final results go through End, silence through StopWaiting, and is_over makes sure that
 * only the first of them counts as the outcome.
 */
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"

#include <memory>
#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

constexpr EStringId kNoVideo = 22;

// Tells the player that there is no video. The returned callback closes the message if it still shows.
Callback SayThatThereIsNone() {
    // Shared by the message and the returned callback. Once the player has closed the message it
    // is false, so a box that was opened later isn't closed by mistake.
    const auto shows = std::make_shared<bool>(true);
    const Callback gone = [shows] { *shows = false; };
    Say(kNoVideo, {.ok = gone, .close = gone});
    // On another screen the box is taken as null and nothing is closed, but the flag is still
    // cleared.
    return [shows, screen = Weak<GameScreen>(CurrentScreen())] {
        MsgBoxView* box = screen.get() == CurrentScreen() ? Views().GetExistMsgBoxView() : nullptr;
        if (std::exchange(*shows, false) && box) box->ExitMsg();
    };
}

struct Watching {
    Callback rewarded, not_rewarded, take_back;
    std::function<void(EAdResultCode)> heard;
    bool tells_failure = true, has_begun = false, is_over = false;

    // Other results keep `rewarded`: a very long video counts as closed while it plays, and may still pay.
    void End(EAdResultCode result) {
        // Ends the wait first, so `heard` learns of the reward before `rewarded` runs. The
        // exchange empties `rewarded`, so a repeated result can't pay twice.
        StopWaiting(result);
        if (result == EAdResultCode_Reward) Run(std::exchange(rewarded, {}));
    }
    void StopWaiting(EAdResultCode result) {
        if (std::exchange(is_over, true)) return;
        if (heard) heard(result);
        // Taken out even for a reward, and then dropped without running. For other results it runs
        // last, after the message is up.
        const Callback no = std::exchange(not_rewarded, {});
        if (result == EAdResultCode_Error && tells_failure && CurrentScreen())
            take_back = SayThatThereIsNone();
        if (result != EAdResultCode_Reward) Run(no);
    }
};

}  // namespace

void WatchVideo(EIncentiveAdPosType position, Callback rewarded, Callback not_rewarded, bool tells_failure,
                std::function<void(EAdResultCode)> heard) {
    // The service answers only the latest request.
    static std::weak_ptr<Watching> latest;
    if (const auto earlier = latest.lock()) {
        // Emptied before End, so a late reward for the earlier video can't pay any more. Its
        // `not_rewarded` still runs if it was waiting, and Close brings up no message.
        earlier->rewarded = {};
        earlier->End(EAdResultCode_Close);
    }
    const auto video = std::make_shared<Watching>(
        Watching{std::move(rewarded), std::move(not_rewarded), {}, std::move(heard), tells_failure});
    latest = video;

    User().ShowVideoAd(position, [video](EAdPlatformType, EAdResultCode result) {
        // The video comes after all: closes the message, since a level may go on behind it.
        if (result == EAdResultCode_Show) Run(std::exchange(video->take_back, {}));
        if (result != EAdResultCode_Show && result != EAdResultCode_Click) return video->End(result);
        video->has_begun = true;
        if (video->heard && !video->is_over) video->heard(result);
    });
    // Gives up only on a service that hasn't answered at all. `rewarded` survives this: if the
    // video shows later, the message closes, and a reward still pays.
    PlatformCallbackManager::Async(
        [watched = std::weak_ptr(video)] {
            if (const auto silent = watched.lock(); silent && !silent->has_begun)
                silent->StopWaiting(EAdResultCode_Error);
        },
        PlatformCallbackManager::kAnswerSecs);
}

void ReportVideo(EIncentiveAdPosType position, VideoAction action) {
    // The action is sent as its number, from 0 for PassedOver to 3 for Paid, so reordering
    // VideoAction would change the reports.
    Growth().Report(FeatureId::kVideoResult,
                    {{ParamId::kVideoPosition, AdShows::VideoAdPos2FeatureParamValue(position)},
                     {ParamId::kVideoAction, static_cast<int>(action)},
                     {ParamId::kAdDetail, 0}});
}
