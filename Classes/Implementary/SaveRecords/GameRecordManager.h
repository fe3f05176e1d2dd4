// The store of everything that outlives the game, one numbered record for each value. Names, kinds and flags
// are rows of the record table; a record without a row isn't stored and reads as the fallback. When a write
// returns, the value is on disk, and, if it belongs in the cloud, in the copy that the next upload sends.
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
    ECheckRecordResultType_Not = 0,     // the cloud has no records
    ECheckRecordResultType_Local = 1,   // this device's records are newer
    ECheckRecordResultType_Online = 2,  // the cloud's records are newer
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
    void Initialize();                                       // needs the record table
    bool IsInitSuccess() const { return is_init_success_; }  // Initialize() found an account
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
    void ResetAllRecord();  // deletes the player's records here; the device's own stay
    void SaveAllRecordItemValue();

    // --- Whether this player's records were ever compared with the cloud's
    void CompleteOstrelRecords();
    bool ReadOstrelRecordsInfo();

    RecordGuard& record_guard() { return record_guard_; }
    void ResetRecordGuard(bool set_user_id);

    // Every write is on disk at once. These functions repeat writes that a full disk refused.
    void TickRecordCache(float dt);
    void WriteAllRecordCache();
    bool CheckRecordCacheWrite();

    // --- Summaries of saves
    RecordSnapshot CreateSnapshotWithValueMap(const Value::Map& map, bool by_cloud_keys) const;
    void GetOstrelDiscoverRecordSnapshot(RecordSnapshot& local, RecordSnapshot& cloud) const;
    // 2: `a` is ahead, or equal and played later; 1: equal; 0: behind.
    static int Compare(const RecordSnapshot& a, const RecordSnapshot& b);
    bool CheckIfLocaltorageIsNew() const;  // this device's save is clearly further than the cloud's

    // --- The cloud check of a login
    // `listener` hears "Checking" if the cloud doesn't answer.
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
    static bool CheckRecordNeedBeExist(ERecordId) { return false; }  // on purpose: no record has to exist
    static bool CheckStringRecordValue(ERecordId id, const std::string& cloud);  // false: don't take it over
    // Takes over the cloud's save, in one step. False: nobody is logged in, or there is no save; nothing has
    // changed.
    bool DownloadDataFromOstrelRecords();

    // --- Uploads. A refusal or failure gives `failed` its message.
    using Failed = std::function<void(const std::string& message)>;
    void SetOstrelCloudEnabled(bool enabled);
    // Puts every record into the copy that an upload sends. `force`: also before the cloud was checked.
    void UploadAllRecord(bool force = false) const;
    void UploadLocalRecordsToOstrelRecords() const { UploadAllRecord(true); }
    // Replaces the cloud's save with this device's records. After a success, this device's records count as
    // the player's save.
    void ForceUploadLocalRecordsToOstrelCloud(Callback done, Failed failed);
    void SaveOstrelStorageToCloud(Callback done, Failed failed, bool force, bool report);
    // True if another device has saved since this one last compared. Until it compares again, uploads fail.
    static bool IsComparisonDue(const std::string& refusal) {
        return refusal.ends_with("please complete syncCompareStorage() first.");
    }
    // Uploads the records, after a comparison if one is due. Called whenever the player has played. If the
    // cloud's save is newer, the map asks the player.
    void KeepInCloud();
    void CompareAgain();
    // Marks the player's save in the cloud as an encoded one, and after that the save on this device.
    void SetOstrelLabelToCloudMark(bool force);

    // --- Other saves that wait for the player's choice. Account bindings add them; they outlive a restart.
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
    // Replaces this device's records with a save, in one step: an archive, or what GetRecordsValueMap has
    // collected. False: it isn't a player's save, and nothing has changed.
    bool ReplaceRecords(const Value::Map& save, bool by_cloud_keys);
    // Like ReplaceRecords, and saves the archive to the cloud.
    bool CopyArchiveToLocal(const Value::Map& archive, Callback done);
    // Uploads the records of a version without cloud saves, once, unless the cloud has a save already.
    void CheckOldLocalRecords();
    bool OnlyOldLocalRecords() const;
    void ShareRecordsFile() const;

private:
    void Set(ERecordId id, const Value& value, bool at_once) { record_guard_.SetRecord(id, value, at_once); }
    Value Get(ERecordId id, const Value& fallback) const { return record_guard_.GetRecord(id, fallback); }

    // Adds every record's plain value and its encoded copy. `name` gives a record's key; empty: leave it out.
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
