// The store of everything that outlives the game, one numbered record for each value. Names, kinds and flags
// are rows of the record table; a record without a row isn't stored and reads as the fallback. What a write
// returned for is on disk, and in the cloud when it goes there.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "Implementary/SaveRecords/RecordCloudGate.h"
#include "Implementary/SaveRecords/RecordGuard.h"

class GameRecordManager : public RecordCloudGate {
public:
    static GameRecordManager* SharedGameRecordManager();
    static void PurgeGameRecordManager();

    GameRecordManager() : record_guard_(*this) {}
    void Initialize();                                       // with the record table loaded
    bool IsInitSuccess() const { return is_init_success_; }  // an account was known
    void RegistOstrelRecordKeys();
    static void EnableDev() { RecordGuard::is_dev_ = true; }
    static void DisableDev() { RecordGuard::is_dev_ = false; }

    // --- Single records. `at_once`: a number or text goes to the cloud even while the cloud is unchecked.
    void SetBoolRecord(ERecordId id, bool value, bool at_once = false) { Set(id, value, at_once); }
    void SetIntRecord(ERecordId id, int value, bool at_once = false) { Set(id, value, at_once); }
    void SetFloatRecord(ERecordId id, float value, bool at_once = false) { Set(id, value, at_once); }
    void SetStringRecord(ERecordId id, const std::string& value, bool at_once = false) {
        Set(id, value, at_once);
    }
    bool GetBoolRecord(ERecordId id, bool fallback = false) const { return Get(id, fallback).AsBool(); }
    int GetIntRecord(ERecordId id, int fallback = 0) const { return Get(id, fallback).AsInt(); }
    float GetFloatRecord(ERecordId id, float fallback = 0) const { return Get(id, fallback).AsFloat(); }
    std::string GetStringRecord(ERecordId id, const std::string& fallback = {}) const {
        return Get(id, fallback).AsText();
    }
    // On this device only; the cloud keeps its copy.
    void DeleteRecordForKey(ERecordId id);

    // --- All records
    void ResetAllRecord();  // deletes those on this device that don't belong to it
    void UploadAllRecord();
    void SaveAllRecordItemValue();

    // --- Whether this player's records were ever compared with the cloud's
    void CompleteOstrelRecords();
    bool ReadOstrelRecordsInfo();

    RecordGuard& record_guard() { return record_guard_; }
    void ResetRecordGuard(bool set_user_id);

    void TickRecordCache(float dt);
    void WriteAllRecordCache();
    void SaveOstrelStorageToCloud(Callback done, std::function<void(const std::string&)> failed, bool force,
                                  bool report);

private:
    void Set(ERecordId id, const Value& value, bool at_once) { record_guard_.SetRecord(id, value, at_once); }
    Value Get(ERecordId id, const Value& fallback) const { return record_guard_.GetRecord(id, fallback); }

    RecordGuard record_guard_;
    bool is_init_success_ = false;
    bool is_ostrel_records_complete_ = false;
};
