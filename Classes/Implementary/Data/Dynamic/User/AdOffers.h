// The places that offer a video for a reward. A growth strategy decides on each.
#pragma once

#include "Platform/AdTypes.h"

class AdOffers {
public:
    // `Handle` runs the strategy when the video starts. `Check` tells whether to offer the video; for
    // `may_prompt` see AdShows::IsVideoAdEnable.
#define VIDEO_OFFER(Handle, Check, position) \
    void Handle() { RunOffer(position); }    \
    bool Check(bool may_prompt) { return CheckOffer(position, may_prompt); }
    VIDEO_OFFER(HandleFreeCoinVideo, CheckFreeCoinVideo, 0)
    VIDEO_OFFER(HandleFreeGemVideo, CheckFreeGemVideo, 1)
    VIDEO_OFFER(HandleSignInRewardVideo, CheckSignInRewardVideo, 2)
    VIDEO_OFFER(HandleLevelRewardVideo, CheckLevelRewardVideo, 3)
    VIDEO_OFFER(HandleRecoverEnergyVideo, CheckRecoverEnergyVideo, 4)
    VIDEO_OFFER(HandleDayWorkUpdateVideo, CheckDayWorkUpdateVideo, 5)
    VIDEO_OFFER(HandleFreeGemDoubleVideo, CheckFreeGemDoubleVideo, 6)
    VIDEO_OFFER(HandleFreeGiftVideo, CheckFreeGiftVideo, 7)
    VIDEO_OFFER(HandleLevelReplayVideo, CheckLevelReplayVideo, 8)
    VIDEO_OFFER(HandleLevelPropVideo, CheckLevelPropVideo, 9)
    VIDEO_OFFER(HandleFreePropVideo, CheckFreePropVideo, 10)
    VIDEO_OFFER(HandleLevelChanceVideo, CheckLevelChanceVideo, 11)
    VIDEO_OFFER(HandleKitchenLevelUpFreeVideo, CheckKitchenLevelUpFreeVideo, 12)
    VIDEO_OFFER(HandleRecoverActivityEnergyVideo, CheckRecoverActivityEnergyVideo, 17)
    VIDEO_OFFER(HandleLevelReviveVideo, CheckLevelReviveVideo, 18)
#undef VIDEO_OFFER

    void HandlePosVideo(EIncentiveAdPosType position) { RunOffer(position); }
    void HandlePosSplash(ESplashAdPosType) {}

    // --- Videos for gems on China channels: switched off
    void HandleCNGemsVideo();
    bool HasCNGemsVideoCount() const { return false; }
    bool IsNoPurchaseVersionInCN() const { return false; }
    bool CheckCNGemsVideo(bool) const { return false; }

private:
    static void RunOffer(EIncentiveAdPosType position);
    static bool CheckOffer(EIncentiveAdPosType position, bool may_prompt);
};
