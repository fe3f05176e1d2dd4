// Takes over a save from another account, uploads the save that an earlier version left, and exports a save.

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORNativeShareController.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"

// The pending choice is stored as one JSON text, under the same three keys that SaveChoice writes.
// Only a real true sets the flag; a missing or different value counts as false.
void GameRecordManager::ReadChoice() {
    const Value choice = ZRJSONUtils::JSONStringToValueMap(GetStringRecord(RecordId::kSaveChoice));
    sync_old_archive_social_type_ = choice["old_archive_social_type"].AsText();
    sync_old_archive_social_id_ = choice["old_archive_social_id"].AsText();
    is_sync_social_archive_ = choice["sync_social_archive_flag"] == Value(true);
}

void GameRecordManager::SaveChoice() {
    SetStringRecord(RecordId::kSaveChoice, ZRJSONUtils::ValueMapToJSONString(
                                               {{"old_archive_social_type", sync_old_archive_social_type_},
                                                {"old_archive_social_id", sync_old_archive_social_id_},
                                                {"sync_social_archive_flag", is_sync_social_archive_}}));
}

void GameRecordManager::SetSyncOldArchiveSocialInfo(const std::string& social_type,
                                                    const std::string& social_id) {
    Logger::Dev(LogTag::kGameRecordManager, "SetSyncOldArchiveSocialInfo social_type = %s, social_id = %s",
                social_type.c_str(), social_id.c_str());
    // An unchanged account returns before SaveChoice, so the record isn't written again.
    if (social_type == sync_old_archive_social_type_ && social_id == sync_old_archive_social_id_) return;
    sync_old_archive_social_type_ = social_type;
    sync_old_archive_social_id_ = social_id;
    SaveChoice();
}

void GameRecordManager::SetSyncSocialArchiveFlag(bool wanted) {
    Logger::Dev(LogTag::kGameRecordManager, "SetSyncSocialArchiveFlag flag = %s", wanted ? "true" : "false");
    is_sync_social_archive_ = wanted;
    SaveChoice();
}

// Fills the map with the records under the keys that `name` returns; an empty key leaves the
// record out.
void GameRecordManager::Collect(Value::Map& map,
                                const std::function<std::string(const Record&)>& name) const {
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        const std::string key = name(*record);
        if (key.empty()) continue;
        Value plain = record_value::Local(*record);
        // A bool that was never set is written with its default, while other records without a
        // value are left out.
        if (plain.IsNone() && record->type() == Record::Bool) plain = DEFAULT_BOOL;
        if (!record_value::IsAbsent(plain)) map[key] = plain;
        // With the guard on, a record marked is_confuse can take two entries: the plain value
        // under its own key and the encoded text under the encoded key.
        if (!record_guard_.IsEnabled() || !record->is_confuse()) continue;
        if (const auto encoded = record_guard_.EncodedText(*record))
            map[record_guard_.GetEncodedKey(*record)] = *encoded;
    }
}

void GameRecordManager::GetRecordsValueMap(Value::Map& map) const {
    // The keys are record ids as text, so record 12 is stored under "12". ReplaceRecords expects
    // this form when by_cloud_keys is false.
    Collect(map, [](const Record& record) { return std::to_string(record.id()); });
}

// Returns false before anything is changed if the map holds no gems. Otherwise the local records
// are reset, and those that the save lacks stay reset.
bool GameRecordManager::ReplaceRecords(const Value::Map& save, bool by_cloud_keys) {
    const std::string key = record_guard_.GetXORKeyFromValueMap(save, by_cloud_keys);
    const auto read = [&](const Record& record) {
        return record_guard_.GetRecordFromValueMap(save, record.id(), key, by_cloud_keys,
                                                   record_value::Absent(record));
    };
    const Record* gems = RecordTbl::SharedRecordTbl()->record(RecordId::kUserGem);
    if (!gems || record_value::IsAbsent(read(*gems))) {  // every save has them
        Logger::Event(LogTag::kGameRecordManager, "ReplaceRecords this is no save");
        return false;
    }
    // All values are read first, as the guard's key changes below.
    std::vector<std::pair<const Record*, Value>> values;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        // Records that may not be uploaded aren't taken from a save, and the guard's own record is
        // left to ResetRecordGuard.
        if (!record->is_allow_upload() || id == RecordGuard::kGuardInfoRecord) continue;
        Value value = read(*record);
        // For a bool the key itself is looked up instead of judging by the value: a false that is
        // in the save is written back, while a bool without a key isn't.
        const bool has = record->type() == Record::Bool
                             ? save.contains(by_cloud_keys ? record->ostrel_key() : std::to_string(id))
                             : !record_value::IsAbsent(value);
        if (has) values.emplace_back(record, std::move(value));
    }
    const Record* mark_record = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord);
    // Read here for the same reason as the values above: it has to be decoded before the guard is
    // reset.
    const Value mark = mark_record ? read(*mark_record) : Value();

    // On disk the save takes the place of the records in one step, or not at all.
    const Settings::Batch swap;
    // The order matters: the reset would wipe values written before it, and SetLocalRecord must
    // already work with the renewed guard. The database is posted last, when all values are in
    // place.
    ResetAllRecord();
    Accounts().Save();
    ResetRecordGuard(true);
    for (const auto& [record, value] : values) record_guard_.SetLocalRecord(*record, value);
    if (mark_record && !record_value::IsAbsent(mark)) SetGuardMark(mark.AsText());
    UserInfo::SharedUserInfo()->PostDatabase();
    return true;
}

bool GameRecordManager::CopyArchiveToLocal(const Value::Map& archive, Callback done) {
    Logger::Dev(LogTag::kGameRecordManager, "CopyArchiveToLocal");
    // On failure `done` is never called, so the caller has to act on the result.
    if (!ReplaceRecords(archive, true)) return false;
    // The lists still hold what was read from the replaced records.
    RecordLists::Get().Clear();

    // The save must reach the cloud even if uploads are switched off at the moment. They are
    // switched on for this one call and then put back as they were.
    const bool was_enabled = StorageInterface::IsOstrelCloudEnabled();
    if (!was_enabled) StorageInterface::SharedStorageInterface()->SetOstrelCloudEnabled(true);
    StorageInterface::SharedStorageInterface()->CleanOstrelLocalStorage();
    SaveOstrelStorageToCloud(std::move(done), {}, true, false);
    if (!was_enabled) StorageInterface::SharedStorageInterface()->SetOstrelCloudEnabled(false);
    return true;
}

// True for a device that has a save but hasn't been marked for the new storage. Gems that differ
// from the default are the sign of a save, so a new player gives false.
bool GameRecordManager::OnlyOldLocalRecords() const {
    return !GetBoolRecord(RecordId::kUseStorageV2) &&
           GetIntRecord(RecordId::kUserGem, DEFAULT_INT) != DEFAULT_INT;
}

void GameRecordManager::CheckOldLocalRecords() {
    Logger::Event(LogTag::kGameRecordManager, "CheckOldLocalRecords");
    if (!OnlyOldLocalRecords()) {
        // With nothing to move, the mark is set at once and the cloud isn't asked.
        SetBoolRecord(RecordId::kUseStorageV2, true);
        return;
    }
    StorageInterface::SharedStorageInterface()->GetArchiveVersion(
        std::to_string(Accounts().GetArchiveID()), Accounts().GetOstrelUserID(),
        [account = Accounts().GetUIDArchiveID()](bool success, double version) {
            // Leaves the mark unset, so the next check asks the cloud again.
            if (!success || account != Accounts().GetUIDArchiveID()) return;  // the cloud may hold a save
            const auto finish = [] {
                SharedGameRecordManager()->SetBoolRecord(RecordId::kUseStorageV2, true);
            };
            // Any version but 0 means that the cloud already has a save. It isn't overwritten
            // here; only the mark is set.
            if (version != 0) return finish();  // the player chooses between this save and the cloud's
            Logger::Event(LogTag::kGameRecordManager, "CheckOldLocalRecords copy local records to archive");
            // The mark is handed over as the upload's callback instead of being set here, so if
            // the upload never calls it, the next check tries again.
            SharedGameRecordManager()->ForceUploadLocalRecordsToOstrelCloud(finish, {});
        });
}

void GameRecordManager::ShareRecordsFile() const {
    Value::Map records;
    // Keys are record names here, which makes the file readable but unfit for ReplaceRecords,
    // which looks for ids or cloud keys. Records that may not be uploaded get an empty name, and
    // Collect skips them.
    Collect(records,
            [](const Record& record) { return record.is_allow_upload() ? record.name() : std::string(); });
    const std::string name =
        Accounts().GetUIDArchiveID() + "_records_" + Common::SharedPlatform()->GetCurTime() + ".json";
    // The file has to be written before it is shared, as the share call receives only its path.
    Files::Get().Write(name, ZRJSONUtils::ValueMapToJSONString({{"userDefaultRoot", std::move(records)}}));
    QORNativeShareController::ShareFile({{"filepath", Files::Get().WritablePath() + name}}, {});
}
