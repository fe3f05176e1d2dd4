// The start of the ad services of the stores that start them apart, and loading ads before they are shown.
#pragma once

#include "Core/Callback.h"

class AdLoading {
public:
    void InitADSDKForGooglePlay(Callback done);
    void InitADSDKForAmazon(Callback done);
    void InitADSDKForGlobalHuawei(Callback done);
    void LoadAds();  // when everything is there for it; else the next caller tries again

    void InitialVideoAdOnlineParam();
    int GetVideoCloseBtnDelayLimitGameDay() const;  // -1: never
    bool CanVideoCloseBtnDelay() const;

    bool is_ads_loaded_ = false;
};
