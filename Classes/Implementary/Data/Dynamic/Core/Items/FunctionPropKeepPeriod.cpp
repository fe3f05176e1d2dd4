// The time for which some boosters work.
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

void Save() { PlayerLists::GetFunctionPropList()->SavePropsInfo(); }

}  // namespace

bool FunctionPropInfo::IsAttachKeepTime() const {
    return IsAttachKeepProp() && !keep_start_.empty() && keep_left_ > 0;
}

void FunctionPropInfo::AddAttachKeepTime(int seconds) {
    if (!IsAttachKeepProp()) return;
    if (keep_start_.empty()) keep_start_ = Utils::getSystemTimeFormatForDay(0);
    keep_seconds_ += seconds;
    keep_left_ += seconds;
    Save();
}

void FunctionPropInfo::EndKeepPeriod() {
    keep_start_.clear();
    keep_seconds_ = 0;
    keep_left_ = 0;
}

void FunctionPropInfo::ClearAttachKeepTime() {
    if (!IsAttachKeepProp()) return;
    EndKeepPeriod();
    Save();
}

// A clock set back to before the period's start ends the period. If that's by less than a day (another time
// zone), the period starts again instead.
bool FunctionPropInfo::CheckCurLeftAttachKeepTime() {
    if (!IsAttachKeepProp() || keep_start_.empty()) return false;
    const bool begins_anew = Utils::BeginAnewAfterFlight(keep_start_);
    const int64_t elapsed = Utils::getSecondsDistanceDate(keep_start_);
    if (elapsed >= 0 && elapsed < keep_seconds_) {
        keep_left_ = static_cast<double>(keep_seconds_ - elapsed);
        return begins_anew;
    }
    EndKeepPeriod();
    return true;
}

void FunctionPropInfo::Tick(float dt) {
    if (!IsAttachKeepTime()) return;
    keep_left_ -= dt;
    if (keep_left_ <= 0) ClearAttachKeepTime();
}
