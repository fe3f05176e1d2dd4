/*
 * Turns the platform's attribution answers into label ids for the growth engine, along two paths.
 * RegistCampaign applies the stored tracker, and a new answer goes through TakeTracker, which
 * stores it and sets the attribution label. RegisterUserCampaign restores the labels of a known
 * campaign or asks for the campaign; that answer runs through CheckUserNetworkCampaign into
 * UpdateUserLabels, which finds the table row, sets the labels, saves and reports. The groups of
 * the player's area are looked up on first use and then kept.
 */
#include "Implementary/Data/Dynamic/User/Campaigns.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustAttributeTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Implementary/Data/Static/Growth/GrowthCampaignTbl.h"
#include "Platform/PlatformInterface.h"

namespace {

const GrowthCampaign* CampaignRow(int id) {
    return GrowthCampaignTbl::SharedGrowthCampaignTbl()->growth_campaign(id);
}

const GrowthArea* Area() {
    return GrowthAreaTbl::SharedGrowthAreaTbl()->GetAreaFromCode(
        UserInfo::SharedUserInfo()->GetUserAreaCode());
}

void ForceAttributionLabel(const std::string& tracker) {
    const auto* attribute =
        GrowthAdjustAttributeTbl::SharedGrowthAdjustAttributeTbl()->FindGrowthAdjustAttribute(tracker);
    // A tracker without a row leaves the attribution label as it was.
    if (attribute) GrowthLabels().attribution_label_id_ = attribute->label_id();
}

}  // namespace

// --- The install's tracker

void Campaigns::RegistCampaign() {
    // The stored tracker has to be read first: its label then holds from the start, without
    // waiting for the platform's answer.
    ReadAdjustTrackerInfo();
    if (!adjust_tracker_name_.empty()) ForceAttributionLabel(adjust_tracker_name_);
    // The callback captures this object, so it must still exist when the answer comes.
    PlatformInterface::SharedPlatformInterface()->SetAdjustCampaignCallback(
        [this](const std::string& tracker) { TakeTracker(tracker); });
}

void Campaigns::TakeTracker(const std::string& tracker) {
    is_adjust_organic_ = tracker == "Organic";
    adjust_tracker_state_ = is_adjust_organic_ ? 1 : 2;
    // An organic answer changes the flag and the state but leaves the stored name alone.
    if (!is_adjust_organic_) adjust_tracker_name_ = tracker;
    SaveAdjustTrackerInfo();
    if (!is_adjust_organic_) ForceAttributionLabel(tracker);
}

// Reading and saving share this list, so its order is the stored format. Moving a field would put
// values of older records into the wrong members.
void Campaigns::Fields(RecordFields& fields) {
    fields.Text(adjust_tracker_name_).Flag(is_adjust_organic_).Int(adjust_tracker_state_);
}
void Campaigns::ReadAdjustTrackerInfo() {
    ReadFields(RecordId::kAttribution, [this](RecordFields& fields) { Fields(fields); });
}
void Campaigns::SaveAdjustTrackerInfo() {
    StoreFields(RecordId::kAttribution, [this](RecordFields& fields) { Fields(fields); });
}

// --- The campaign and its labels

bool Campaigns::CheckUserCampaign() {
    if (HasCampaign()) return true;
    // The answer may come long after this returns false; the labels are then set from the
    // callback, not by the caller.
    PlatformInterface::SharedPlatformInterface()->SetAdjustUserCampaignCallback(
        [this](const std::string& network, const std::string& campaign, const std::string& detail) {
            CheckUserNetworkCampaign(network, campaign, detail);
        });
    return false;
}

void Campaigns::CheckUserNetworkCampaign(const std::string& network, const std::string& campaign,
                                         const std::string& detail) {
    campaign_network_ = network;
    campaign_name_ = campaign;
    campaign_detail_ = detail;
    // Without a network or a name no row can be looked up, so 0 is reported and the campaign stays
    // unknown.
    if (network.empty() || campaign.empty())
        ReportCampaign(0);
    else
        UpdateUserLabels();
}

void Campaigns::UpdateUserLabels() {
    // Taken before the lookup changes the id: saving, reporting and the check of the samples below
    // are for a campaign found in this call, not for one that was known already.
    const bool is_new = !HasCampaign();
    if (is_new) {
        if (campaign_network_.empty() || campaign_name_.empty()) return;
        const int id = GrowthCampaignTbl::SharedGrowthCampaignTbl()->campaign_id(campaign_network_,
                                                                                 campaign_name_, true);
        // An id of 0 would read as "not known yet", so a missing row becomes kNoCampaign.
        // HasCampaign is false for both, which means that a later call looks the campaign up
        // again, and finds it if the table has gained the row.
        user_campaign_id_ = id == 0 ? kNoCampaign : id;
        if (!HasCampaign()) {
            ReportCampaign(kNoCampaign);
            return;
        }
    }
    const GrowthCampaign* campaign = CampaignRow(user_campaign_id_);
    const bool is_open = campaign && campaign->get_is_open();
    if (!is_open) Logger::Dev(LogTag::kUserInfo, "--->campaign id = %d is not open", user_campaign_id_);
    // A campaign that is closed or has lost its row takes its labels away, also from players who
    // had them. An open one only raises them: with activation label 3, a row with 2 leaves 3, and
    // a row with 5 makes it 5.
    is_open ? RaiseLabels(*campaign) : ClearLabels();
    Logger::Dev(LogTag::kUserInfo, "---UserInfo::UpdateUserLabels = %d, %d, %d, %d = ", user_campaign_id_,
                activation_label_id_, revenue_label_id_, referral_label_id_);
    if (!is_new) return;
    SetUserCampaign();
    // Comes last because the labels must be in place when the samples are checked.
    if (is_open) GrowthSamples().CheckSamples();
}

void Campaigns::RaiseLabels(const GrowthCampaign& campaign) {
    activation_label_id_ = std::max(activation_label_id_, campaign.label_id_activation());
    revenue_label_id_ = std::max(revenue_label_id_, campaign.label_id_revenue());
    referral_label_id_ = std::max(referral_label_id_, campaign.label_id_referral());
    campaign_label_id_ = std::max(campaign_label_id_, campaign.label_id_campaign());
}
void Campaigns::ClearLabels() {
    activation_label_id_ = revenue_label_id_ = referral_label_id_ = campaign_label_id_ = 0;
}

void Campaigns::SetUserCampaign() {
    UserInfo::SharedUserInfo()->SaveUsrGameInfo();
    // The texts may be empty when the id is known from earlier, and then only the save happens.
    if (!campaign_network_.empty() && !campaign_name_.empty()) ReportCampaign(user_campaign_id_);
}

// The id is that of a row, 0 for an answer without network or name, or kNoCampaign for a campaign
// that the table lacks.
void Campaigns::ReportCampaign(int id) const {
    Growth().ReportTexts(FeatureId::kCampaign, {{ParamId::kCampaign, std::to_string(id)},
                                                {ParamId::kCampaignNetwork, campaign_network_},
                                                {ParamId::kCampaignName, campaign_name_},
                                                {ParamId::kCampaignDetail, campaign_detail_}});
}

void Campaigns::ReadUserCampaign() {
    const GrowthCampaign* campaign = HasCampaign() ? CampaignRow(user_campaign_id_) : nullptr;
    if (!campaign) return;
    // RaiseLabels keeps the larger value, so labels left from before must go first for the row's
    // own to count.
    ClearLabels();
    RaiseLabels(*campaign);
}

// The read doesn't ask whether the campaign is open. UpdateUserLabels does, and clears the labels
// again if it's closed.
void Campaigns::RegisterUserCampaign() {
    ReadUserCampaign();
    if (CheckUserCampaign()) UpdateUserLabels();
}

void Campaigns::ForgetUserCampaign() {
    // With the id at 0, the next CheckUserCampaign asks the platform again. Nothing is saved here,
    // and the tracker's fields stay.
    user_campaign_id_ = 0;
    ClearLabels();
}

// Kinds 1 to 3 are activation, revenue and referral; any other number gives the campaign label.
int Campaigns::GetUserLabelFromSample(int kind) const {
    return kind == 1   ? activation_label_id_
           : kind == 2 ? revenue_label_id_
           : kind == 3 ? referral_label_id_
                       : campaign_label_id_;
}

// --- The player's area

int Campaigns::GetAreaCodeId() const {
    const GrowthArea* area = Area();
    return area ? area->id() : -1;
}

int Campaigns::GetAreaGroupFromLabel(int label_id) {
    // The ranges of label ids stand for the kinds: 4 gives kind 1, 5 and 13 give 2, 14 and 16 give
    // 3, and 17 gives 4. Labels added to the table must fit these bounds.
    return GetAreaGroupFromSample(label_id < 5 ? 1 : label_id <= 13 ? 2 : label_id <= 16 ? 3 : 4);
}

int Campaigns::GetAreaGroupFromSample(int kind) {
    // The activation group alone tells whether the lookup was done, so all four are set together.
    // Once they are set, a change of the player's area code has no effect on them.
    if (activation_group_type_ < 0)
        if (const GrowthArea* area = Area()) {
            activation_group_type_ = area->activation_group_type();
            revenue_group_type_ = area->revenue_group_type();
            referral_group_type_ = area->referral_group_type();
            campaign_group_type_ = area->campaign_group_type();
        }
    // No area was found: the answer is 0 for every kind, and the next call tries again.
    if (activation_group_type_ < 0) return 0;
    return kind == 1   ? activation_group_type_
           : kind == 2 ? revenue_group_type_
           : kind == 3 ? referral_group_type_
                       : campaign_group_type_;
}
