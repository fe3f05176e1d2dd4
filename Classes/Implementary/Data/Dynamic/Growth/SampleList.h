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
    void ClearOnlineInfo();  // deletes the stored override; the samples keep it until the next start

    // Null for a kind without a row.
    SampleInfo* sample(int kind) const;
    SampleInfo* GetActivationSample() const;
    SampleInfo* GetRevenueSample() const;
    SampleInfo* GetReferralSample() const;
    SampleInfo* GetCampaignSample() const;
    int RevenueLabel() const;                       // for reports; -1: none
    std::vector<int> GetCampaignMinigames() const;  // the minigames that the player may be offered

    bool CheckSamples();  // true: a label has changed
    // The solution that the player's labels pick for a strategy: the sample of the highest priority decides.
    SolutionInfo* FindSampleSolution(int strategy_cls_id) const;
    void SaveSamples();

private:
    void Load() override;
    void Forget() override;

    IdMap<SampleInfo> samples_;
};
