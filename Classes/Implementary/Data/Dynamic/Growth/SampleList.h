// Growth samples.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SampleInfo;

class SampleList : public RuntimeList {
public:
    void ClearOnlineInfo();
    SampleInfo* GetActivationSample() const;
    SampleInfo* GetRevenueSample() const;
    int RevenueLabel() const;  // its label for reports; -1: none
    SampleInfo* GetReferralSample() const;
    void CheckSamples();
};
