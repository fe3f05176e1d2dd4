/*
 * Decides whether a share for a reward is on offer, sends it to Weibo, and turns the answer into
 * exactly one of two callbacks. The last result is remembered so that a menu can report a failed
 * share as it closes.
 */
#include "Implementary/Screen/Menu/Player/Energy/RewardShare.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Platform/ChannelInterface.h"

bool RewardShare::IsOpenToday(Place place) {
    if (!Channel().IsChinaChannel()) return false;
    // A true flag means that today's share is used up. kNowhere, the default place, ends in the
    // last case and is never open.
    switch (place) {
        case kCoins:
            return !SocialSharedItemList::IsCurDayOpenShareForCoin();
        case kGift:
            return !SocialSharedItemList::IsCurDayOpenShareForGift();
        case kEnergy:
            return !SocialSharedItemList::IsCurDayOpenShareForEnergy();
        case kActivityEnergy:
            return !SocialSharedItemList::IsCurDayOpenShareForActivityEnergy();
        default:
            return false;
    }
}

bool RewardShare::IsOffered() const { return User().is_enable_share_to_weibo_ && IsOpenToday(place_); }

void RewardShare::Start(Callback shared, Callback failed) {
    // Both flags are shared pointers: copies of this callback must agree on whether an answer
    // came, and the answer may outlive this object. The first call swaps false for true and goes
    // on; a second finds true and stops.
    const auto answered = [=, has_failed = has_failed_,
                           is_answered = std::make_shared<bool>(false)](bool success) {
        if (std::exchange(*is_answered, true)) return;
        *has_failed = !success;
        Run(success ? shared : failed);
    };
    // If sharing can't start, the failure is answered here.
    if (!GameShareView::ShareDirectly(
            kShareToWeibo, {.kind = kShareForReward, .scene = ShareScene(place_), .on_result = answered}))
        answered(false);
}

void RewardShare::ReportIfFailed() const {
    if (*has_failed_) GameShareView::CollectFeatureStreakShare(kShareDeclined, ShareScene(place_));
}
