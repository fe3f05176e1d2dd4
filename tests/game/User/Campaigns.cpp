/*
 * Drives campaign data from the analytics host's answers to record 69, the player's labels and the
 * reports of feature 185. The fixture puts two campaigns into a shared table, and its helper runs
 * the main-thread queue after each answer, so that the effects are there for the next expectation.
 * Some tests go through the host's callbacks, others call CheckUserNetworkCampaign directly.
 */
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Implementary/Data/Static/Growth/GrowthCampaignTbl.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

class CampaignsTest : public PlayerFixture {
protected:
    CampaignsTest() {
        Load(*GrowthCampaignTbl::SharedGrowthCampaignTbl(), R"([
            {"ID": 3, "Network": "net", "Campaign": "spring", "LabelID_Activation": 2, "LabelID_Revenue": 7},
            {"ID": 4, "Network": "net", "Campaign": "autumn", "IsOpen": 1, "LabelID_Revenue": 9}])");
    }
    // The base fixture doesn't empty this shared table, so without this the two rows would stay
    // for later tests.
    ~CampaignsTest() override { GrowthCampaignTbl::SharedGrowthCampaignTbl()->Clear(); }

    static void Answer(const char* entry, HostAnswers::Arguments texts) {
        HostAnswers::Get().Answer("AnalyticsManager", entry, std::move(texts));
        RunMainThreadQueue();
    }
};

TEST_F(CampaignsTest, ATrackerWithACommaReadsBackWhole) {
    User().RegistCampaign();
    // Commas separate the fields of a record. The name is therefore stored with a space, since a
    // raw "Net,A" would be read back as two fields.
    Answer("HandleAdjustCampaignCallback", {"Net,A"});
    EXPECT_EQ(Records().GetStringRecord(69), "{Net A,1,2}");

    Restart();
    User().ReadAdjustTrackerInfo();
    EXPECT_EQ(User().adjust_tracker_name_, "Net A");
    EXPECT_FALSE(User().is_adjust_organic_);

    User().RegistCampaign();
    Answer("HandleAdjustCampaignCallback", {"Organic"});
    EXPECT_EQ(Records().GetStringRecord(69), "{Net A,0,1}") << "an organic answer keeps the name";
}

TEST_F(CampaignsTest, ACampaignRaisesTheLabelsAndAClosedOneClearsThem) {
    // The spring row has revenue label 7, which is below this 8, so 8 stays, while the activation
    // label rises to the row's 2.
    User().revenue_label_id_ = 8;
    EXPECT_FALSE(User().CheckUserCampaign());
    Answer("HandleAdjustNetworkCampaignCallback", {"net", "spring", "x"});
    EXPECT_TRUE(User().CheckUserCampaign());
    EXPECT_EQ(User().activation_label_id_, 2);
    EXPECT_EQ(User().revenue_label_id_, 8) << "labels never go down";
    EXPECT_EQ(reports_[185][0][360], "3");

    // With the id back at 0, the 4 expected below can only come from this match.
    User().user_campaign_id_ = 0;
    User().CheckUserNetworkCampaign("net", "autumn", "");
    EXPECT_EQ(User().user_campaign_id_, 4);
    EXPECT_EQ(User().revenue_label_id_, 0);
}

TEST_F(CampaignsTest, AnUnknownCampaignIsAskedForAgain) {
    User().CheckUserNetworkCampaign("net", "", "");
    EXPECT_EQ(reports_[185].back()[360], "0");
    User().CheckUserNetworkCampaign("net", "winter", "");
    EXPECT_EQ(reports_[185].back()[360], "99999");
    EXPECT_FALSE(User().CheckUserCampaign());
    User().CheckUserNetworkCampaign("net", "spring", "");
    EXPECT_EQ(User().user_campaign_id_, 3);
}

TEST_F(CampaignsTest, LabelsAskForTheGroupOfTheirSample) {
    EXPECT_EQ(User().GetAreaGroupFromLabel(4), 0) << "no such area yet";
    Load(*GrowthAreaTbl::SharedGrowthAreaTbl(),
         R"([{"ID": 1, "AreaCode": "", "ActivationGroupType": 1, "RevenueGroupType": 2,
        "ReferralGroupType": 3, "CampaignGroupType": 5, "LevelConfigGroupType": 1}])");
    // In the row above, 2 is only in RevenueGroupType, 3 only in ReferralGroupType and 5 only in
    // CampaignGroupType. That ties labels 5 and 13, 14 and 16, and 17 to those columns.
    const std::pair<int, int> cases[] = {{4, 1}, {5, 2}, {13, 2}, {14, 3}, {16, 3}, {17, 5}};
    for (const auto& [label, group] : cases) EXPECT_EQ(User().GetAreaGroupFromLabel(label), group) << label;
    GrowthAreaTbl::SharedGrowthAreaTbl()->Clear();
}

}  // namespace
