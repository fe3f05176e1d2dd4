// The results of ads, and the places where the game shows them.
#pragma once

#include <functional>
#include <string>

enum EAdResultCode : int {
    EAdResultCode_Show,
    EAdResultCode_Close,
    EAdResultCode_Click,
    EAdResultCode_Reward,
    EAdResultCode_Error  // no ad, or it failed
};

// The network that served an ad, numbered by the application.
using EAdPlatformType = int;
inline constexpr EAdPlatformType EAdPlatformType_Null = -1;  // no ad could be shown
inline constexpr EAdPlatformType EAdPlatformType_Free = 38;  // a reward without an ad

using EPopAdType = int;           // kinds of interstitials: 3 after levels, 5 on the return to the game
using EPopAdPosType = int;        // 1 a level won, 2 lost, 3 pause, 4 a reward, 5 the return to the game
using ESplashAdPosType = int;     // 1 launch, 2 the return to the game
using EIncentiveAdPosType = int;  // videos for rewards, see AdOffers

using AdResult = std::function<void(EAdPlatformType, EAdResultCode)>;
// The two texts come from the application around the game; only reports use them.
using AdResultWithDetails =
    std::function<void(EAdPlatformType, EAdResultCode, const std::string&, const std::string&)>;
