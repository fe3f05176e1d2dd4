// The player's four labels: by activity, revenue, referrals and campaign.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class SampleInfo;
class SolutionInfo;

class SampleList : public StoredList {
public:
    SampleList();
    ~SampleList() override;
    void ClearOnlineInfo();  // the stored override; the samples keep it until the next start

    // None for a kind without a row.
    SampleInfo* sample(int kind) const;
    SampleInfo* GetActivationSample() const;
    SampleInfo* GetRevenueSample() const;
    SampleInfo* GetReferralSample() const;
    SampleInfo* GetCampaignSample() const;
    int RevenueLabel() const;                       // for reports; -1: none
    std::vector<int> GetCampaignMinigames() const;  // those that the player may be offered

    bool CheckSamples();  // whether any changed
    // What the label of the highest sample that lists the strategy's row picks.
    SolutionInfo* FindSampleSolution(int strategy_cls_id) const;
    void SaveSamples();

private:
    void Load() override;
    void Forget() override;

    IdMap<SampleInfo> samples_;
};
