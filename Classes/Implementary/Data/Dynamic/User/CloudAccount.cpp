#include "Implementary/Data/Dynamic/User/CloudAccount.h"

#include "Core/Shortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr ERecordId kPosted = 56, kDevice = 73;

std::string AdjustId() { return PlatformInterface::SharedPlatformInterface()->GetAdjustID(); }
std::string MerrowId() { return AuthInterface::SharedInstance()->GetMerrowUserID(); }

void SaveDevice(const std::string& id) {
    if (Records().is_database_state_complete() && !id.empty()) Records().SetStringRecord(kDevice, id, true);
}

bool IsDevice(const std::string& id, const std::string& own) {
    return !id.empty() && (id == own || id == Records().GetStringRecord(kDevice));
}

}  // namespace

void CloudAccount::ReadPostedDatabase() { is_posted_database_ = Records().GetBoolRecord(kPosted); }

void CloudAccount::PostDatabase() {
    if (!std::exchange(is_posted_database_, true)) Records().SetBoolRecord(kPosted, true);
}
void CloudAccount::ResetPostedDatabase() {
    if (std::exchange(is_posted_database_, false)) Records().SetBoolRecord(kPosted, false);
}
void CloudAccount::SaveCheckingDatabase() { Records().SetBoolRecord(kPosted, is_posted_database_); }

void CloudAccount::ReadAdjustID() {
    if (Records().GetStringRecord(kDevice).empty()) SaveAdjustID();
}
void CloudAccount::SaveAdjustID() { SaveDevice(AdjustId()); }
bool CloudAccount::IsSameAdjustUserID(const std::string& id) const { return IsDevice(id, AdjustId()); }

void CloudAccount::ReadMerrowID() {
    if (Records().GetStringRecord(kDevice).empty()) SaveMerrowID();
}
void CloudAccount::SaveMerrowID() { SaveDevice(MerrowId()); }
bool CloudAccount::IsSameMerrowUserID(const std::string& id) const { return IsDevice(id, MerrowId()); }
