// Growth samples.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class SampleInfo;

class SampleList : public RuntimeList {
public:
    void ClearOnlineInfo();
    SampleInfo* GetActivationSample() const;
    SampleInfo* GetRevenueSample() const;
    SampleInfo* GetReferralSample() const;
    void CheckSamples();
};
