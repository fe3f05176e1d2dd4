// Uploads the records on this device to the player's save in the cloud.
#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/TextIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Core/ValueMapUtils.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordSDKSecret.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

void GameRecordManager::SetOstrelCloudEnabled(bool enabled) {
    Logger::Dev(LogTag::kGameRecordManager, "SetOstrelCloudEnabled is_open = %s", enabled ? "true" : "false");
    Runtime().CollectStorageWorkflow(enabled ? 13 : 14);
    Storage().SetOstrelCloudEnabled(enabled);
}

// Hands over record by record and doesn't start SaveOstrelStorageToCloud, which is a separate
// step.
void GameRecordManager::UploadAllRecord(bool force) const {
    Logger::Event(LogTag::kGameRecordManager, "UploadAllRecord force = %s", force ? "true" : "false");
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        record_guard_.CopyLocalToSDK(*record, force);
}

// Uploads even if the cloud is switched off or the saves haven't been compared. The switch is
// turned on just for the call: SaveOstrelStorageToCloud tests it before it returns, so the old
// setting can come back while the answer is still pending.
void GameRecordManager::ForceUploadLocalRecordsToOstrelCloud(Callback done, Failed failed) {
    Logger::Dev(LogTag::kGameRecordManager, "ForceUploadLocalRecordsToOstrelCloud");
    const bool was_enabled = StorageInterface::IsOstrelCloudEnabled();
    // A forced upload sets the state to complete. If it fails, the old state returns, or the next pause of
    // the game would upload these records.
    const auto take_back = [before = database_state(), account = Accounts().GetUIDArchiveID(),
                            failed = std::move(failed)](const std::string& message) {
        GameRecordManager& records = *SharedGameRecordManager();
        // The answer may come late. If the account has changed, or the state has left complete in
        // the meantime, the old state must not overwrite the new one. That includes the null state
        // which the failure handler below sets just before it calls this.
        if (records.is_database_state_complete() && account == Accounts().GetUIDArchiveID())
            records.set_database_state(before);
        if (failed) failed(message);
    };
    SetOstrelCloudEnabled(true);
    SaveOstrelStorageToCloud(std::move(done), take_back, true, true);
    SetOstrelCloudEnabled(was_enabled);
}

// Refuses at once or sends the records and answers later through `done` or `failed`. A refusal
// also calls `failed`, but before this method returns, so callers must be ready for that. `report`
// is only passed on to the statistics.
void GameRecordManager::SaveOstrelStorageToCloud(Callback done, Failed failed, bool force, bool report) {
    const auto refuse = [&](const char* toast, int code) {
        Logger::Dev(LogTag::kGameRecordManager, "SaveOstrelStorageToCloud refused, code = %d, state = %d",
                    code, database_state());
        Common::SharedPlatform()->ShowToast(toast);
        Runtime().CollectStorageSaveToCloud(code, report);
        if (failed) failed(GameStringTbl::SharedGameStringTbl()->str(TextId::kCannotSaveNow));
    };
    if (!StorageInterface::IsOstrelCloudEnabled())
        return refuse("存档: 上传云存档的开关是关闭状态, 不上传内容 ❗", -30002);
    // Stands before the branch for `force`, so even a forced upload never sends a test user's
    // data.
    if (Accounts().IsForceTestUser()) return refuse("存档: 当前使用的是测试用户数据, 不上传内容 ❗", -30003);
    if (force) {
        Common::SharedPlatform()->ShowToast("存档: 强制上传存档 ❗");
        // Makes the check below pass. The state stays complete afterwards, unless a failure takes
        // it back.
        turn_state_complete();
    }
    if (!is_database_state_complete()) return refuse("存档: 不上传云存档, 数据检查不是完成状态", -30004);

    Common::SharedPlatform()->ShowToast("存档: 上传云存档");
    // Signs before the save is sent, so that the upload carries the signature.
    RecordSDKSecret::SignSDKKeyValueData(RecordGuard::CoreOstrelKeys());
    Storage().SaveOstrelsStorage(
        Accounts().GetArchiveID(), Accounts().GetOstrelUserID(),
        [done = std::move(done), report] {
            UserInfo::SharedUserInfo()->last_cloud_save_secs_ = Clock::Get().Seconds();
            Runtime().CollectStorageSaveToCloud(0, report);
            Common::SharedPlatform()->ShowToast("✅ 存档: 上传云存档成功 ✅");
            Run(done);
        },
        [failed = std::move(failed), report,
         account = Accounts().GetUIDArchiveID()](const std::string& answer) {
            // The answer may lack the expected fields. Then the whole answer serves as the message
            // and kNoReason as the code: "timeout" is passed on as it is, with -30006.
            const Value::Map reason = ZRJSONUtils::JSONStringToValueMap(answer);
            const std::string message = ValueMapUtils::GetStringValue(reason, "error_msg", answer);
            // With the state at null, further unforced uploads are refused until the saves have
            // been compared. An answer for an earlier account must not reset the state of the
            // present one.
            if (IsComparisonDue(message) && account == Accounts().GetUIDArchiveID())
                SharedGameRecordManager()->turn_state_null();
            constexpr int kNoReason = -30006;  // 0 would be a success
            Runtime().CollectStorageSaveToCloud(ValueMapUtils::GetIntValue(reason, "error_code", kNoReason),
                                                report);
            Common::SharedPlatform()->ShowToast("❌ 存档: 上传云存档失败 ❌");
            // An "error_msg" that is present but empty would tell the caller nothing, so the raw
            // answer goes out instead.
            if (failed) failed(message.empty() ? answer : message);
        });
    // -1 marks a request that was handed over. Its outcome is reported by the callbacks, as 0 or
    // an error code.
    Runtime().CollectStorageSaveToCloud(-1, report);
}

// Stamps the save with the present time, which Compare() uses to break a tie, then uploads without
// force. If the state is null, the upload is refused with -30004, and that refusal is what starts
// the comparison. After a failure in the complete state nothing more happens here.
void GameRecordManager::KeepInCloud() {
    SetStringRecord(RecordId::kLastPlayed, Utils::getSystemTimeFormatForDay(0));
    const auto compare = [](const std::string&) {
        GameRecordManager& records = *SharedGameRecordManager();
        if (records.is_database_state_null() || records.is_database_state_checking_error())
            records.CompareAgain();
    };
    SaveOstrelStorageToCloud({}, compare, false, true);
}

void GameRecordManager::CompareAgain() {
    // No upload while the player chooses between the saves of two accounts.
    if (!Accounts().is_state_ostrel_logged_in() || !StorageInterface::IsOstrelCloudEnabled() ||
        is_database_state_checking())
        return;
    // A comparison that is already running isn't started twice. Its result decides whether the
    // upload follows.
    CheckOstrelRecords([](int, int, const std::string&) {
        // If the cloud refuses this upload too, the next KeepInCloud tries again.
        GameRecordManager& records = *SharedGameRecordManager();
        // The failure callback is empty on purpose: passing one that compares again could send
        // comparison and upload round in a circle.
        if (records.is_database_state_complete()) records.SaveOstrelStorageToCloud({}, {}, false, true);
    });
}

// Labels the guard mark's record in the cloud and then notes the label here. Without `force`, a
// mark in memory or in the stored records ends the work early, so the cloud is asked only while
// neither exists. DEFAULT_STRING means that no mark is stored.
void GameRecordManager::SetOstrelLabelToCloudMark(bool force) {
    Logger::Dev(LogTag::kGameRecordManager, "SetOstrelLabelToCloudMark cached_guard_mask_ = %s",
                cached_guard_mask_.c_str());
    if (!force && !cached_guard_mask_.empty() && cached_guard_mask_ != DEFAULT_STRING) return;
    const Record* record = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord);
    if (!record) return;
    const std::string mark =
        RecordInterface::SharedRecordInterface()->GetString(record->name(), DEFAULT_STRING);
    if (mark != DEFAULT_STRING && !force) {
        cached_guard_mask_ = mark;
        return;
    }
    const std::string label = record->confuse_ostrel_key(), account = Accounts().GetUIDArchiveID();
    const auto labelled = [label, account] {
        Logger::Dev(LogTag::kGameRecordManager, "SetOstrelLabelToCloudMark SetOstrelLabelToCloud success");
        // The answer belongs to the account that asked. After a switch the mark must not land in
        // another account's records.
        if (account == Accounts().GetUIDArchiveID()) SharedGameRecordManager()->SetGuardMark(label);
    };
    Storage().SetOstrelLabelToCloud(
        Accounts().GetArchiveID(), Accounts().GetOstrelUserID(), record->ostrel_key(), label, labelled,
        [labelled](int code, const std::string&) {
            constexpr int kLabelledAlready = 735;
            // A label that is there already counts as success, so a device without the mark still
            // gets it.
            if (code == kLabelledAlready) return labelled();
            Logger::Dev(LogTag::kGameRecordManager, "SetOstrelLabelToCloudMark SetOstrelLabelToCloud failed");
        });
}
