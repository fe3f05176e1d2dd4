#include "Implementary/Data/Dynamic/User/SupportInfo.h"

#include "engine/base/Log.h"

std::string SupportInfo::GetAiHelpUserId() const {
    NOT_BUILT("SupportInfo");
    return {};
}

std::string SupportInfo::GetAiHelpUserName() const {
    NOT_BUILT("SupportInfo");
    return {};
}

void SupportInfo::SetAniActivityId(int id) { NOT_BUILT("SupportInfo"); }

void SupportInfo::SaveHomepageRecord() { NOT_BUILT("SupportInfo"); }

void SupportInfo::ReadHomepageRecord() { NOT_BUILT("SupportInfo"); }

void SupportInfo::ReadLastPlayerInfo() { NOT_BUILT("SupportInfo"); }

void SupportInfo::SaveLastPlayerInfo() { NOT_BUILT("SupportInfo"); }
