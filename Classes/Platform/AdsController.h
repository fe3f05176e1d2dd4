// When ads are loaded and shown.
#pragma once

class AdsController {
public:
    static AdsController* SharedAdsController();

    void Tick(float dt);  // the loading policy
    bool IsAdsNow() const;
};
