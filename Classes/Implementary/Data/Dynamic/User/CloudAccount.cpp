/*
 * Keeps two facts in the game records: whether the database was posted, and one device id, which
 * comes from either the Adjust or the Merrow calls. ReadPostedDatabase must run before the flag is
 * changed, because PostDatabase and ResetPostedDatabase write only when the value in memory
 * changes.
 */
#include "Implementary/Data/Dynamic/User/CloudAccount.h"

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

std::string AdjustId() { return PlatformInterface::SharedPlatformInterface()->GetAdjustID(); }
std::string MerrowId() { return AuthInterface::SharedInstance()->GetMerrowUserID(); }

void SaveDevice(const std::string& id) {
    // An id that is refused here leaves the record empty, so a later ReadAdjustID or ReadMerrowID
    // tries again.
    if (Records().is_database_state_complete() && !id.empty())
        Records().SetStringRecord(RecordId::kDeviceId, id, true);
}

bool IsDevice(const std::string& id, const std::string& own) {
    // An empty id must not match, or two missing ids would count as the same device.
    return !id.empty() && (id == own || id == Records().GetStringRecord(RecordId::kDeviceId));
}

}  // namespace

void CloudAccount::ReadPostedDatabase() {
    is_posted_database_ = Records().GetBoolRecord(RecordId::kPostedDatabase);
}

void CloudAccount::PostDatabase() {
    if (!std::exchange(is_posted_database_, true)) Records().SetBoolRecord(RecordId::kPostedDatabase, true);
}
void CloudAccount::ResetPostedDatabase() {
    if (std::exchange(is_posted_database_, false)) Records().SetBoolRecord(RecordId::kPostedDatabase, false);
}
void CloudAccount::SaveCheckingDatabase() {
    // Writes even if nothing changed, unlike the two methods above.
    Records().SetBoolRecord(RecordId::kPostedDatabase, is_posted_database_);
}

void CloudAccount::ReadAdjustID() {
    // Only fills an empty record; SaveAdjustID itself replaces a stored id.
    if (Records().GetStringRecord(RecordId::kDeviceId).empty()) SaveAdjustID();
}
void CloudAccount::SaveAdjustID() { SaveDevice(AdjustId()); }
bool CloudAccount::IsSameAdjustUserID(const std::string& id) const { return IsDevice(id, AdjustId()); }

void CloudAccount::ReadMerrowID() {
    if (Records().GetStringRecord(RecordId::kDeviceId).empty()) SaveMerrowID();
}
void CloudAccount::SaveMerrowID() { SaveDevice(MerrowId()); }
bool CloudAccount::IsSameMerrowUserID(const std::string& id) const { return IsDevice(id, MerrowId()); }
