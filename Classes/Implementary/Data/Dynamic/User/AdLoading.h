// Starts the ad services of Google Play, Amazon and Huawei, and loads ads before they are shown.
#pragma once

#include "Core/Callback.h"

class AdLoading {
public:
    void InitADSDKForGooglePlay(Callback done);
    void InitADSDKForAmazon(Callback done);
    void InitADSDKForGlobalHuawei(Callback done);
    void LoadAds();  // does nothing while ads aren't possible yet; call it again later

    void InitialVideoAdOnlineParam();
    int GetVideoCloseBtnDelayLimitGameDay() const;  // -1: never
    bool CanVideoCloseBtnDelay() const;

    bool is_ads_loaded_ = false;
};
