// Growth samples.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SampleInfo;

class SampleList : public RuntimeList {
public:
    void ClearOnlineInfo();
    SampleInfo* GetActivationSample() const;
    SampleInfo* GetRevenueSample() const;
    int RevenueLabel() const;  // its label for reports; -1: none
    SampleInfo* GetReferralSample() const;
    SampleInfo* GetCampaignSample() const;
    void CheckSamples();
    std::vector<int> GetCampaignMinigames() const;  // those that the player may be offered
};
