// Install campaigns, and the labels that their players start with.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class GrowthCampaign final : public Row<GrowthCampaign> {
    COLUMN(int, id, "ID");
    // campaign_id() passes over rows where this is off, unless its caller asks for closed ones
    // too.
    COLUMN(OnUnlessSet, get_is_open, "IsOpen");
    // The network and the campaign name are matched together, so the same name can be used under
    // two networks.
    COLUMN(std::string, network, "Network");
    COLUMN(std::string, campaign, "Campaign");
    // The four labels follow the order of GrowthSample::Kind, one for each way of sorting players.
    COLUMN(int, label_id_activation, "LabelID_Activation");
    COLUMN(int, label_id_revenue, "LabelID_Revenue");
    COLUMN(int, label_id_referral, "LabelID_Referral");
    COLUMN(int, label_id_campaign, "LabelID_Campaign");
};

class GrowthCampaignTbl final : public RowTable<GrowthCampaign> {
public:
    // What campaign_id() returns when no row fits: compare its result with this, not with 0.
    static constexpr int kNone = 99999;

    GrowthCampaignTbl()
        : RowTable({.tag = "GrowthCampaignTbl",
                    .online_name = "growth_campaign_tbl_online",
                    .overrides_add_rows = true}) {}
    static GrowthCampaignTbl* SharedGrowthCampaignTbl();

    const Rows& growth_campaigns() const { return rows(); }
    const GrowthCampaign* growth_campaign(int id) const { return Find(id); }
    int campaign_id(const std::string& network, const std::string& campaign, bool with_closed) const;
};
