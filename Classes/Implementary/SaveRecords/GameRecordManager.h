// The store of everything that outlives the game, one numbered record for each value. Names, kinds and flags
// are rows of the record table; a record without a row isn't stored and reads as the fallback. What a write
// returned for is on disk, and in the cloud when it goes there.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "Implementary/SaveRecords/RecordCloudGate.h"
#include "Implementary/SaveRecords/RecordGuard.h"

struct RecordSnapshot;

// How the cloud's records compare with those on this device.
enum ECheckRecordResultType {
    ECheckRecordResultType_Error = -1,
    ECheckRecordResultType_Not = 0,     // the cloud has none
    ECheckRecordResultType_Local = 1,   // this device's are newer
    ECheckRecordResultType_Online = 2,  // the cloud's are newer
    ECheckRecordResultType_Checking = 3,
    ECheckRecordResultType_UserAccountDeleted = 720,
    ECheckRecordResultType_UserAccountDeleted2 = 2014
};

enum ECheckOstrelRecordsDiscoverResult {
    ECheckOstrelRecordsDiscoverResult_Error,
    ECheckOstrelRecordsDiscoverResult_Change,
    ECheckOstrelRecordsDiscoverResult_NotChange
};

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
    void SaveAllRecordItemValue();

    // --- Whether this player's records were ever compared with the cloud's
    void CompleteOstrelRecords();
    bool ReadOstrelRecordsInfo();

    RecordGuard& record_guard() { return record_guard_; }
    void ResetRecordGuard(bool set_user_id);

    // Every write lands at once. These try again what a full disk refused.
    void TickRecordCache(float dt);
    void WriteAllRecordCache();
    bool CheckRecordCacheWrite();

    // --- Summaries of saves
    RecordSnapshot CreateSnapshotWithValueMap(const Value::Map& map, bool by_cloud_keys) const;
    void GetOstrelDiscoverRecordSnapshot(RecordSnapshot& local, RecordSnapshot& cloud) const;
    // 2: `a` is ahead, or equal and played later; 1: equal; 0: behind.
    static int Compare(const RecordSnapshot& a, const RecordSnapshot& b);
    bool CheckIfLocaltorageIsNew() const;  // clearly further than the cloud's

    // --- The cloud check of a login
    // It always ends: a cloud that keeps silent is "still checking".
    using CheckListener = std::function<void(int result, int code, const std::string& message)>;
    void CheckOstrelRecords(CheckListener listener);
    void SetLoadOstrelRecordsListener(CheckListener listener) {
        load_records_listener_ = std::move(listener);
    }
    void turn_state_null() { set_database_state(EOstrelsDatabaseCheckState_Null); }
    void turn_state_checking();
    void turn_state_check_error();
    void turn_state_discoverdata();
    void turn_state_complete();  // the records on this device count: all of them go to the cloud
    int CheckOstrelRecordsDiscover() const;
    bool CheckOstrelLocalRecordsDiscover() const { return true; }  // the local records may always win
    bool CheckOstrelRecordsSameAdjustMerrowID() const;
    bool CheckStringRecordNeedDiscover(ERecordId id, const std::string& cloud) const;
    static bool CheckRecordNeedBeExist(ERecordId) { return false; }  // meant: no record has to exist
    static bool CheckStringRecordValue(ERecordId id, const std::string& cloud);  // false: not fit to be taken
    // Takes over what the cloud's save has, in one step. False, and nothing changes: not logged in, or there
    // is no save.
    bool DownloadDataFromOstrelRecords();

    // --- Uploads. A refusal or failure gives `failed` its message.
    using Failed = std::function<void(const std::string& message)>;
    void SetOstrelCloudEnabled(bool enabled);
    // Every record to the copy that an upload sends. `force`: also before the cloud was checked.
    void UploadAllRecord(bool force = false) const;
    void UploadLocalRecordsToOstrelRecords() const { UploadAllRecord(true); }
    // In place of what the cloud has. The records on this device count if that succeeds.
    void ForceUploadLocalRecordsToOstrelCloud(Callback done, Failed failed);
    void SaveOstrelStorageToCloud(Callback done, Failed failed, bool force, bool report);
    // Another device has saved since this one last compared. Nothing goes up any more until it has done so.
    static bool IsComparisonDue(const std::string& refusal) {
        return refusal.ends_with("please complete syncCompareStorage() first.");
    }
    // What the game does by itself, whenever the player has played: an upload, after a comparison if one is
    // due. Is the cloud's save newer, then the map asks.
    void KeepInCloud();
    void CompareAgain();
    // Marks the player's save in the cloud as an encoded one, then this device's.
    void SetOstrelLabelToCloudMark(bool force);

    // --- Other saves that wait for the player's choice. They are announced by the accounts and outlive a
    // restart.
    void SetSyncOldArchiveSocialInfo(const std::string& social_type, const std::string& social_id);
    bool IsNeedSyncOldArchive() const { return !old_archive_type().empty() && !old_archive_id().empty(); }
    void CleanSyncOldArchiveInfo() { SetSyncOldArchiveSocialInfo({}, {}); }
    void SetSyncSocialArchiveFlag(bool wanted);
    bool IsNeedSyncSocialArchive() const { return is_sync_social_archive_; }
    void CleanSyncSocialArchiveInfo() { SetSyncSocialArchiveFlag(false); }
    const std::string& old_archive_type() const { return sync_old_archive_social_type_; }
    const std::string& old_archive_id() const { return sync_old_archive_social_id_; }

    // --- Whole saves
    void GetRecordsValueMap(Value::Map& map) const;
    // Puts a save in the place of this device's records, in one step: an archive, or what GetRecordsValueMap
    // has collected. False, and nothing changes: it isn't a player's save.
    bool ReplaceRecords(const Value::Map& save, bool by_cloud_keys);
    // The same, and saves it to the cloud.
    bool CopyArchiveToLocal(const Value::Map& archive, Callback done);
    // Records of a version without cloud saves go there once, unless a save is there already.
    void CheckOldLocalRecords();
    bool OnlyOldLocalRecords() const;
    void ShareRecordsFile() const;

private:
    void Set(ERecordId id, const Value& value, bool at_once) { record_guard_.SetRecord(id, value, at_once); }
    Value Get(ERecordId id, const Value& fallback) const { return record_guard_.GetRecord(id, fallback); }

    // Every record's plain value by the name that it is given (empty: not that one), and its encoded copy.
    void Collect(Value::Map& map, const std::function<std::string(const Record&)>& name) const;
    void SaveChoice();
    void ReadChoice();
    void HearCheck(int result, int code, const std::string& message);
    void HandleCheckAnswer(int result, const std::string& message);
    void SetGuardMark(const std::string& mark);
    void UpdateRecordGuardMark(const std::string& mark);

    RecordGuard record_guard_;
    bool is_init_success_ = false;
    bool is_ostrel_records_complete_ = false;
    float retry_secs_ = 0;
    CheckListener load_records_listener_;
    int last_check_ = 0;
    std::string sync_old_archive_social_type_, sync_old_archive_social_id_;
    bool is_sync_social_archive_ = false;
};
