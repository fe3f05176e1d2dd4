#include "Implementary/Data/Dynamic/User/Campaigns.h"

#include "engine/base/Log.h"

void Campaigns::RegistCampaign() { NOT_BUILT("Campaigns"); }

void Campaigns::ReadAdjustTrackerInfo() { NOT_BUILT("Campaigns"); }

void Campaigns::SaveAdjustTrackerInfo() { NOT_BUILT("Campaigns"); }

bool Campaigns::CheckUserCampaign() {
    NOT_BUILT("Campaigns");
    return false;
}

void Campaigns::CheckUserNetworkCampaign(const std::string& network, const std::string& campaign,
                                         const std::string& detail) {
    NOT_BUILT("Campaigns");
}

void Campaigns::UpdateUserLabels() { NOT_BUILT("Campaigns"); }

void Campaigns::SetUserCampaign() { NOT_BUILT("Campaigns"); }

void Campaigns::ReadUserCampaign() { NOT_BUILT("Campaigns"); }

void Campaigns::RegisterUserCampaign() { NOT_BUILT("Campaigns"); }

int Campaigns::GetUserLabelFromSample(int kind) const {
    NOT_BUILT("Campaigns");
    return {};
}

int Campaigns::GetAreaCodeId() const {
    NOT_BUILT("Campaigns");
    return {};
}

int Campaigns::GetAreaGroupFromLabel(int label_id) {
    NOT_BUILT("Campaigns");
    return {};
}

int Campaigns::GetAreaGroupFromSample(int kind) {
    NOT_BUILT("Campaigns");
    return {};
}

int Campaigns::AreaGroup(int kind) {
    NOT_BUILT("Campaigns");
    return {};
}

void Campaigns::Fields(RecordFields& fields) { NOT_BUILT("Campaigns"); }

void Campaigns::TakeTracker(const std::string& tracker) { NOT_BUILT("Campaigns"); }

void Campaigns::ReportCampaign(int id) const { NOT_BUILT("Campaigns"); }

void Campaigns::RaiseLabels(const class GrowthCampaign* campaign) { NOT_BUILT("Campaigns"); }

void Campaigns::ClearLabels() { NOT_BUILT("Campaigns"); }
