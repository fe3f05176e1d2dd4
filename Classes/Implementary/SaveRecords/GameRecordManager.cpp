/*
 * Sets up the record store for the current account and handles its records as a whole: resetting,
 * saving and repeating writes. Values pass through record_guard_, while the record table says
 * which records exist and which ones stay with the device. Initialize() prepares the guard before
 * it registers the keys, and it does the latter only if there is a user id. Whoever resets the
 * guard or the records here also clears cached_guard_mask_, so that no old mark lives on in
 * memory.
 */
#include "Implementary/SaveRecords/GameRecordManager.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/RecordInterface.h"
#include "Core/Singleton.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Settings.h"

GameRecordManager* GameRecordManager::SharedGameRecordManager() {
    return Singleton<GameRecordManager>::Get();
}

void GameRecordManager::PurgeGameRecordManager() {
    RecordInterface::PurgeRecordInterface();
    Singleton<GameRecordManager>::Purge();
}

void GameRecordManager::Initialize() {
    Logger::Dev(LogTag::kGameRecordManager, "Initialize");
    record_guard_.Initialize();
    cached_guard_mask_.clear();
    AuthManager* accounts = AuthManager::SharedAuthManager();
    accounts->ReadBoundSocialInfos();
    // Without a user id the keys aren't registered and is_init_success_ isn't set, but the pending
    // choice is still read below.
    if (const std::string user = accounts->GetOstrelUserID(); !user.empty()) {
        // If the guard's own record was lost, sets its key again: without it, guarded texts would be missing.
        if (!record_guard_.IsEnabled()) record_guard_.SetCurrentXorKey(user);
        RegistOstrelRecordKeys();
        is_init_success_ = true;
    }
    ReadChoice();
}

void GameRecordManager::RegistOstrelRecordKeys() {
    Logger::Dev(LogTag::kGameRecordManager, "RegistOstrelRecordKeys");
    RecordTbl::SharedRecordTbl()->RegistOstrelKeys();
}

void GameRecordManager::DeleteRecordForKey(ERecordId id) {
    if (const Record* record = RecordTbl::SharedRecordTbl()->record(id)) record_guard_.DeleteRecord(*record);
}

void GameRecordManager::ResetAllRecord() {
    Logger::Event(LogTag::kGameRecordManager, "ResetAllRecord");
    const Settings::Batch all;
    const std::string last_user = AuthManager::SharedAuthManager()->GetLastOstrelUserID();
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        if (!record->is_fixed_local()) record_guard_.DeleteRecord(*record, last_user);
    // The mark's record may be among the deleted ones, so its cached copy has to go as well.
    cached_guard_mask_.clear();
}

// Assigning a new guard drops all that the old one held in memory. The key is set last, because
// Initialize() belongs to the new guard's start.
void GameRecordManager::ResetRecordGuard(bool set_user_id) {
    Logger::Dev(LogTag::kGameRecordManager, "ResetRecordGuard is_set_uid = %d", set_user_id);
    record_guard_ = RecordGuard(*this);
    record_guard_.Initialize();
    cached_guard_mask_.clear();
    if (set_user_id) record_guard_.SetCurrentXorKey(AuthManager::SharedAuthManager()->GetOstrelUserID());
}

void GameRecordManager::SaveAllRecordItemValue() {
    PlatformInterface::SharedPlatformInterface()->ShowToast("存档: 保存所有内容");
    const Settings::Batch all;
    if (ChannelInterface::SharedChannelInterface()->IsChinaChannel())
        UserInfo::SharedUserInfo()->SaveMerrowID();
    else
        UserInfo::SharedUserInfo()->SaveAdjustID();
    RecordLists::Get().SaveAll();
}

void GameRecordManager::CompleteOstrelRecords() {
    is_ostrel_records_complete_ = true;
    SetBoolRecord(RecordId::kRecordsComplete, true);
}

// The flag in memory is the fallback, so a missing record leaves it as it is.
bool GameRecordManager::ReadOstrelRecordsInfo() {
    return is_ostrel_records_complete_ =
               GetBoolRecord(RecordId::kRecordsComplete, is_ostrel_records_complete_);
}

// Adds up frame times and writes once 5 seconds are reached: with a dt of 0.5, on the tenth call.
// The count then restarts at 0, and any excess is dropped.
void GameRecordManager::TickRecordCache(float dt) {
    constexpr float kRetrySecs = 5;
    retry_secs_ += dt;
    if (retry_secs_ < kRetrySecs) return;
    retry_secs_ = 0;
    WriteAllRecordCache();
}

// The batch holds no writes of its own; its Commit() serves to repeat those still outstanding.
void GameRecordManager::WriteAllRecordCache() { Settings::Batch().Commit(); }

bool GameRecordManager::CheckRecordCacheWrite() {
    WriteAllRecordCache();
    return true;
}
