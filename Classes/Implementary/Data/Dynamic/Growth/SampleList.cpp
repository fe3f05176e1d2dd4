#include "Implementary/Data/Dynamic/Growth/SampleList.h"

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "engine/base/Log.h"

REGISTER_BUILT(SampleList)

void SampleList::ClearOnlineInfo() { NOT_BUILT("overrides of the growth lists"); }

SampleInfo* SampleList::GetActivationSample() const {
    NOT_BUILT("growth samples");
    return nullptr;
}

SampleInfo* SampleList::GetRevenueSample() const {
    NOT_BUILT("growth samples");
    return nullptr;
}

int SampleList::RevenueLabel() const {
    const SampleInfo* revenue = GetRevenueSample();
    return revenue ? revenue->GetCurLabelFeatureParmIndex() : -1;
}

SampleInfo* SampleList::GetReferralSample() const {
    NOT_BUILT("growth samples");
    return nullptr;
}

void SampleList::CheckSamples() { NOT_BUILT("growth samples"); }

std::vector<int> SampleList::GetCampaignMinigames() const {
    NOT_BUILT("the growth engine");
    return {};
}

SampleInfo* SampleList::GetCampaignSample() const {
    NOT_BUILT("growth samples");
    return nullptr;
}
