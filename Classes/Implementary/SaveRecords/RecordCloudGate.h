// Lets records pass to the cloud once this run has found that the save on this device is the valid one.
// Before that only forced values pass.
#pragma once

#include <string>

#include "engine/base/Value.h"

enum EOstrelsDatabaseCheckState {
    EOstrelsDatabaseCheckState_Null,
    EOstrelsDatabaseCheckState_Checking,
    EOstrelsDatabaseCheckState_CheckingError,
    EOstrelsDatabaseCheckState_DiscoverData,  // the cloud has other records; the player has to choose
    EOstrelsDatabaseCheckState_Complete
};

// Whether the player's records were saved encoded: the value of kGuardMarkRecord.
enum ECheckOstrelRecordGuardMarkType { GuardMark_None, GuardMark_Mark, GuardMark_Plain };

class RecordCloudGate {
public:
    static constexpr int kGuardMarkRecord = 158;

    // Values that mean "no value".
    static constexpr bool DEFAULT_BOOL = false;
    static constexpr int DEFAULT_INT = -1000000;
    static constexpr float DEFAULT_FLOAT = -1000000;
    static constexpr const char* DEFAULT_STRING = "null";

    bool is_database_state_null() const { return Is(EOstrelsDatabaseCheckState_Null); }
    bool is_database_state_checking() const { return Is(EOstrelsDatabaseCheckState_Checking); }
    bool is_database_state_checking_error() const { return Is(EOstrelsDatabaseCheckState_CheckingError); }
    bool is_database_state_discoverdata() const { return Is(EOstrelsDatabaseCheckState_DiscoverData); }
    bool is_database_state_discoverdata_error() const { return is_database_state_checking_error(); }
    bool is_database_state_complete() const { return Is(EOstrelsDatabaseCheckState_Complete); }

    bool IsOpen(bool force) const;
    void SetOstrelValue(const std::string& cloud_key, const Value& value, bool force);

    bool CheckRecordGuardMark(ECheckOstrelRecordGuardMarkType type) const;

    // What was found out about one account's save says nothing about another's: a new account starts at Null.
    EOstrelsDatabaseCheckState database_state() const;

protected:
    void set_database_state(EOstrelsDatabaseCheckState state);

    mutable std::string cached_guard_mask_;  // value of kGuardMarkRecord; empty: not read yet, or not set

private:
    bool Is(EOstrelsDatabaseCheckState state) const { return database_state() == state; }

    EOstrelsDatabaseCheckState database_state_ = EOstrelsDatabaseCheckState_Null;
    std::string checked_account_;
};
