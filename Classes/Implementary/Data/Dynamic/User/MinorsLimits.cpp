#include "Implementary/Data/Dynamic/User/MinorsLimits.h"

#include "engine/base/Log.h"

void MinorsLimits::ReadAntiAddictionUsrInfo() { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::SaveAntiAddictionUsrInfo() { NOT_BUILT("MinorsLimits"); }

bool MinorsLimits::IsNeedGoToRealName() const {
    NOT_BUILT("MinorsLimits");
    return false;
}

void MinorsLimits::ClearRealNameInfo() { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::UpdateCanPlayTime() { NOT_BUILT("MinorsLimits"); }

int MinorsLimits::GetCanPlayTime() {
    NOT_BUILT("MinorsLimits");
    return {};
}

void MinorsLimits::ReadAntiAddictionTimeInfos() { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::SaveAntiAddictionTimeInfos() { NOT_BUILT("MinorsLimits"); }

bool MinorsLimits::CanPopAntiAddictionMenu() {
    NOT_BUILT("MinorsLimits");
    return false;
}

void MinorsLimits::DecreaseAntiAddictionMenuPopLevels() { NOT_BUILT("MinorsLimits"); }

int64_t MinorsLimits::GetPlayExperienceTime() {
    NOT_BUILT("MinorsLimits");
    return {};
}

void MinorsLimits::ReadThisMonthPayToalInfos() { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::SaveThisMonthPayToalInfos() { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::UpdateMonthPayTotal(float amount) { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::TimeFields(RecordFields& fields) { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::CountPlayExperience(bool may_begin) { NOT_BUILT("MinorsLimits"); }

void MinorsLimits::RollPayMonth() { NOT_BUILT("MinorsLimits"); }
