// Where the player came from. The install's tracker and campaign decide on the labels by which the growth
// engine treats players differently.
#pragma once

#include <string>

class GrowthCampaign;
class RecordFields;

class Campaigns {
public:
    static constexpr int kNoCampaign = 99999;  // the campaign is known, but the table has no row for it

    void RegistCampaign();
    void ReadAdjustTrackerInfo();
    void SaveAdjustTrackerInfo();

    bool CheckUserCampaign();  // true if the campaign is known; else asks for it
    void CheckUserNetworkCampaign(const std::string& network, const std::string& campaign,
                                  const std::string& detail);
    void UpdateUserLabels();
    void SetUserCampaign();
    void ReadUserCampaign();
    void RegisterUserCampaign();
    void ForgetUserCampaign();  // call it when the player logs out

    int GetUserLabelFromSample(int kind) const;
    int GetAreaCodeId() const;  // -1: none
    int GetAreaGroupFromLabel(int label_id);
    int GetAreaGroupFromSample(int kind);

    std::string adjust_tracker_name_;
    bool is_adjust_organic_ = false;
    int adjust_tracker_state_ = 0;  // 0 no answer yet, 1 organic, 2 attributed
    std::string campaign_network_, campaign_name_, campaign_detail_;
    int user_campaign_id_ = 0;  // 0: not known yet
    int activation_label_id_ = 0, revenue_label_id_ = 0, referral_label_id_ = 0, campaign_label_id_ = 0;
    // The groups of the player's area; activation_group_type_ below 0: not looked up yet.
    int activation_group_type_ = -1, revenue_group_type_ = -1, referral_group_type_ = -1;
    int campaign_group_type_ = 0;

private:
    bool HasCampaign() const { return user_campaign_id_ > 0 && user_campaign_id_ != kNoCampaign; }
    void Fields(RecordFields& fields);
    void TakeTracker(const std::string& tracker);
    void ReportCampaign(int id) const;
    void RaiseLabels(const GrowthCampaign& campaign);  // never lowers a label
    void ClearLabels();
};
