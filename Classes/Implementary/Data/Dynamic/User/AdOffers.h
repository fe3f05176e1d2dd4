// The places that offer a video for a reward. A growth strategy decides on each.
#pragma once

#include "Platform/AdTypes.h"

class AdOffers {
public:
    // HandleFreeCoinVideo() runs the strategy when the video starts. CheckFreeCoinVideo(may_prompt) tells
    // whether to offer it, see AdShows::IsVideoAdEnable; and so on.
#define VIDEO_OFFER(Name, position)                    \
    void Handle##Name##Video() { RunOffer(position); } \
    bool Check##Name##Video(bool may_prompt) { return CheckOffer(position, may_prompt); }
    VIDEO_OFFER(FreeCoin, 0)
    VIDEO_OFFER(FreeGem, 1)
    VIDEO_OFFER(SignInReward, 2)
    VIDEO_OFFER(LevelReward, 3)
    VIDEO_OFFER(RecoverEnergy, 4)
    VIDEO_OFFER(DayWorkUpdate, 5)
    VIDEO_OFFER(FreeGemDouble, 6)
    VIDEO_OFFER(FreeGift, 7)
    VIDEO_OFFER(LevelReplay, 8)
    VIDEO_OFFER(LevelProp, 9)
    VIDEO_OFFER(FreeProp, 10)
    VIDEO_OFFER(LevelChance, 11)
    VIDEO_OFFER(KitchenLevelUpFree, 12)
    VIDEO_OFFER(RecoverActivityEnergy, 17)
    VIDEO_OFFER(LevelRevive, 18)
#undef VIDEO_OFFER

    void HandlePosVideo(EIncentiveAdPosType position) { RunOffer(position); }
    void HandlePosSplash(ESplashAdPosType) {}

    // --- Videos for gems on China channels, which are switched off
    void HandleCNGemsVideo();
    bool HasCNGemsVideoCount() const { return false; }
    bool IsNoPurchaseVersionInCN() const { return false; }
    bool CheckCNGemsVideo(bool) const { return false; }

private:
    static void RunOffer(EIncentiveAdPosType position);
    static bool CheckOffer(EIncentiveAdPosType position, bool may_prompt);
};
