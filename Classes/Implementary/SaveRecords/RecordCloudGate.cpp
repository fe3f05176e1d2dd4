/*
 * Decides whether a record may be written to the cloud, and tells which guard mark the save bears.
 * The check state is tied to the account it was set for, so after a switch of accounts it reads as
 * null and unforced writes stop.
 */
#include "Implementary/SaveRecords/RecordCloudGate.h"

#include "Core/Logger.h"
#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Platform/AuthManager.h"
#include "Platform/StorageInterface.h"

EOstrelsDatabaseCheckState RecordCloudGate::database_state() const {
    return checked_account_ == AuthManager::SharedAuthManager()->GetUIDArchiveID()
               ? database_state_
               : EOstrelsDatabaseCheckState_Null;
}

void RecordCloudGate::set_database_state(EOstrelsDatabaseCheckState state) {
    database_state_ = state;
    checked_account_ = AuthManager::SharedAuthManager()->GetUIDArchiveID();
}

// `force` replaces only the completed check. The stop flag and the cloud switch hold even then.
bool RecordCloudGate::IsOpen(bool force) const {
    return (is_database_state_complete() || force) && !UserInfo::SharedUserInfo()->is_stop_upload_ &&
           StorageInterface::IsOstrelCloudEnabled();
}

void RecordCloudGate::SetOstrelValue(const std::string& cloud_key, const Value& value, bool force) {
    if (IsOpen(force)) StorageInterface::SharedStorageInterface()->SetOstrelRecord(cloud_key, value);
}

bool RecordCloudGate::CheckRecordGuardMark(ECheckOstrelRecordGuardMarkType type) const {
    std::string mark = cached_guard_mask_;
    if (mark.empty()) {
        const Record* record = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord);
        if (!record) return false;
        mark = RecordInterface::SharedRecordInterface()->GetString(record->name(), DEFAULT_STRING);
    }
    // A missing mark isn't cached, so one that is stored later is still found. An unknown mark
    // matches no type, not even GuardMark_None.
    if (mark == DEFAULT_STRING) return type == GuardMark_None;
    if (mark != "mark" && mark != "plain") return false;
    cached_guard_mask_ = mark;
    return type == (mark == "mark" ? GuardMark_Mark : GuardMark_Plain);
}
