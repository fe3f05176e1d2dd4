// The cloud check at a login: whether the cloud's records are newer than this device's, and what they hold.
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Core/ValueMapUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/OpenChoice.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"

namespace {

// One row of what HandleCheckAnswer shows and reports for a result. A null toast shows nothing,
// and step is the number that CollectStorageWorkflow gets.
struct Answer {
    int result;
    const char* name;
    const char* toast;
    int step;
};
// The two account-deleted results have no row here, so the loop in HandleCheckAnswer passes over
// them without a log line, toast or step.
const Answer kAnswers[] = {
    {ECheckRecordResultType_Not, "ECheckRecordResultType_Not", "存档: 无云端存档", 18},
    {ECheckRecordResultType_Local, "ECheckRecordResultType_Local", "存档: 本地存档新", 17},
    {ECheckRecordResultType_Online, "ECheckRecordResultType_Online", "存档: 云端存档新", 16},
    {ECheckRecordResultType_Checking, "ECheckRecordResultType_Checking", "存档: 存档检查中", 19},
    {ECheckRecordResultType_Error, "ECheckRecordResultType_Error", nullptr, 20},
};

}  // namespace

void GameRecordManager::turn_state_checking() {
    Logger::Event(LogTag::kGameRecordManager, "turn_state_checking");
    Platform().ShowToast("存档: 开始检查存档");
    set_database_state(EOstrelsDatabaseCheckState_Checking);
}
void GameRecordManager::turn_state_check_error() {
    Logger::Event(LogTag::kGameRecordManager, "turn_state_check_error");
    Platform().ShowToast("存档: 检查存档出错 ❌");
    set_database_state(EOstrelsDatabaseCheckState_CheckingError);
}
void GameRecordManager::turn_state_discoverdata() {
    Logger::Event(LogTag::kGameRecordManager, "turn_state_discoverdata");
    Platform().ShowToast("存档: 云端存档新");
    set_database_state(EOstrelsDatabaseCheckState_DiscoverData);
}

// The state is set first because UploadAllRecord() without force counts on a checked cloud.
// OpenChoice::End() closes a choice that KeepCloud may have opened, so later checks take a Local
// answer as it comes.
void GameRecordManager::turn_state_complete() {
    Logger::Event(LogTag::kGameRecordManager, "turn_state_complete");
    set_database_state(EOstrelsDatabaseCheckState_Complete);
    OpenChoice::End();
    if (Channel().IsChinaChannel())
        UserInfo::SharedUserInfo()->SaveMerrowID();
    else
        UserInfo::SharedUserInfo()->SaveAdjustID();
    UploadAllRecord();  // records written until now have waited for the check
}

// Starts a check and returns at once; the outcome arrives through HearCheck, from the cloud's
// answer or from the timer. With cloud records disabled nothing starts: the state stays as it was
// and the listener isn't called.
void GameRecordManager::CheckOstrelRecords(CheckListener listener) {
    Logger::Event(LogTag::kGameRecordManager, "CheckOstrelRecords case 1");
    if (!UserInfo::SharedUserInfo()->is_enable_cloud_records_) return;
    Logger::Event(LogTag::kGameRecordManager, "CheckOstrelRecords case 2");
    turn_state_checking();
    // Stored before the request goes out, so that even an immediate answer finds it. A second
    // check replaces the listener of one that is still waiting.
    load_records_listener_ = std::move(listener);
    SetOstrelCloudEnabled(true);
    Runtime().CollectStorageWorkflow(15);
    // The number ties the timer to its own check. If check 1 is followed by check 2, the first
    // timer finds last_check_ at 2 and does nothing. It also does nothing once an answer has moved
    // the state on from checking.
    const auto give_up = [number = ++last_check_] {
        GameRecordManager& records = *SharedGameRecordManager();
        if (number == records.last_check_ && records.is_database_state_checking())
            records.HearCheck(ECheckRecordResultType_Checking, 0, {});
    };
    PlatformCallbackManager::Async(give_up, PlatformCallbackManager::kAnswerSecs);
    // The account is noted at the start and compared when the answer comes, since the player may
    // have switched in between. A Local answer during an open choice becomes Online: otherwise the
    // check would complete and upload this device's records before the choice is carried out. An
    // answer that comes after the timeout still sets the state, but its listener has been used up
    // by then.
    Storage().CheckOstrelRecord(Accounts().GetArchiveID(), Accounts().GetOstrelUserID(),
                                [start = Clock::Get().Steady(), account = Accounts().GetUIDArchiveID()](
                                    int result, int code, const std::string& message) {
                                    // This late answer is about another account: the current account isn't
                                    // checked yet.
                                    if (account != Accounts().GetUIDArchiveID())
                                        result = ECheckRecordResultType_Checking;
                                    else if (result == ECheckRecordResultType_Local && OpenChoice::IsOpen())
                                        result = ECheckRecordResultType_Online;
                                    const int secs = static_cast<int>(Clock::Get().Steady() - start);
                                    RuntimeInfo::SharedRuntimeInfo()->CollectGetOstrelStorageTime(secs);
                                    Logger::Dev(LogTag::kGameRecordManager,
                                                "CheckOstrelRecord result: %d, elapse = %d", result, secs);
                                    SharedGameRecordManager()->HearCheck(result, code, message);
                                });
}

// The state changes first, so the listener already sees the new one. The exchange empties the
// member before the call: a listener hears one answer at most, and it may start another check
// without having that check's listener wiped.
void GameRecordManager::HearCheck(int result, int code, const std::string& message) {
    HandleCheckAnswer(result, message);
    if (const CheckListener hear = std::exchange(load_records_listener_, {})) hear(result, code, message);
}

// Works in two passes: the table gives the log line, toast and step, then the switch changes the
// state and the records. An unknown result matches neither and changes nothing.
void GameRecordManager::HandleCheckAnswer(int result, const std::string& message) {
    for (const Answer& answer : kAnswers) {
        if (answer.result != result) continue;
        Logger::Dev(LogTag::kGameRecordManager, "CheckOstrelRecord %s", answer.name);
        if (answer.toast) Platform().ShowToast(answer.toast);
        Runtime().CollectStorageWorkflow(answer.step);
    }
    switch (result) {
        case ECheckRecordResultType_Not:
        case ECheckRecordResultType_Local:
            turn_state_complete();
            CompleteOstrelRecords();
            // Labels the save as encoded only while its guard mark is still GuardMark_None. It
            // comes after turn_state_complete(), which has put the records into the copy for the
            // upload.
            if (CheckRecordGuardMark(GuardMark_None)) SetOstrelLabelToCloudMark(false);
            break;
        case ECheckRecordResultType_Online:
            turn_state_discoverdata();
            if (const Record* mark = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord))
                UpdateRecordGuardMark(
                    Storage().GetOstrelStringRecord(mark->ostrel_key(), DEFAULT_STRING, true));
            break;
        case ECheckRecordResultType_Error:
            Platform().ShowAlert("存档: 存档错误", message);
            [[fallthrough]];
        // An unanswered check and an answer about another account end here too. Nothing is
        // completed or uploaded, so neither save replaces the other.
        case ECheckRecordResultType_Checking:
            turn_state_check_error();
            break;
        // These results leave the state at checking. The timer of CheckOstrelRecords later finds
        // it so and moves it to the error state.
        case ECheckRecordResultType_UserAccountDeleted:
        case ECheckRecordResultType_UserAccountDeleted2:
            AuthInterface::SharedInstance()->CleanDID();
            break;
    }
}

// Texts under the listed ids may hold anything. In others, a slash or two single quotes in a row
// make the text unfit: "a/b" gives false, "it's" gives true. The comparison and the download both
// ask here, so a text that the download would refuse doesn't count as a change.
bool GameRecordManager::CheckStringRecordValue(ERecordId id, const std::string& cloud) {
    using namespace RecordId;
    for (const ERecordId any : {kAmazonItems, kHotContents, kCouponItems, kGuildChat, kGuildTasks, 116, 118})
        if (id == any) return true;
    return cloud.find("''") == std::string::npos && cloud.find('/') == std::string::npos;
}

bool GameRecordManager::CheckStringRecordNeedDiscover(ERecordId id, const std::string& cloud) const {
    return RecordLists::Get().NeedsDiscover(id, cloud);
}

// False means "not known to be the same": it also covers a forced test user, a user whose database
// wasn't posted, the Google PC channel and a missing device id. The channel decides which of the
// two user ids is compared.
bool GameRecordManager::CheckOstrelRecordsSameAdjustMerrowID() const {
    const UserInfo& user = *UserInfo::SharedUserInfo();
    if ((user.is_dev_ && Accounts().IsForceTestUser()) || !user.IsPostedDatabase() ||
        ChannelInterface::SharedChannelInterface()->IsGooglePCChannel())
        return false;
    const std::string device =
        record_guard_.GetOstrelRecord(RecordId::kDeviceId, DEFAULT_STRING, false).AsText();
    if (device == DEFAULT_STRING) return false;
    return Channel().IsChinaChannel() ? user.IsSameMerrowUserID(device) : user.IsSameAdjustUserID(device);
}

// Walks the uploadable records and weighs the cloud's value of each against this device. A record
// that the cloud lacks counts for nothing. One changed record gives Change, even beside a damaged
// one; damage without a change gives Error, and so does a cloud that holds nothing but bools.
// GameRecordSelector::Ask acts on the difference: NotChange completes the check and uploads, Error
// doesn't.
int GameRecordManager::CheckOstrelRecordsDiscover() const {
    RecordSnapshot here, there;
    GetOstrelDiscoverRecordSnapshot(here, there);
    // More paid goods in the cloud count as a change by themselves, even if no single record
    // differs.
    bool is_empty = true, is_change = there.paid_.HasMoreThan(here.paid_), has_error = false;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        if (!record->is_allow_upload()) continue;
        bool damaged = false;
        // The Absent fallback tells a missing record from one that holds a default value, and
        // damaged tells a missing record from an unreadable one.
        const Value cloud = record_guard_.GetOstrelRecord(id, record_value::Absent(*record), true, &damaged);
        if (record_value::IsAbsent(cloud) && !damaged) continue;
        is_empty &= record->type() == Record::Bool;  // a missing bool reads as false
        if (damaged) {
            Logger::Dev(LogTag::kGameRecordManager, "CheckOstrelRecordsDiscover ERecordType_String id = %d",
                        id);
            has_error = true;
        } else if (record->type() == Record::String && !CheckStringRecordValue(id, cloud.AsText())) {
            continue;  // this text wouldn't be taken over
        } else if (RecordLists::Get().NeedsDiscover(id, cloud)) {
            is_change = true;
        }
    }
    Logger::Dev(LogTag::kGameRecordManager, "CheckOstrelRecordsDiscover is_change = %s",
                is_change ? "true" : "false");
    if (!is_change) {
        Platform().ShowToast("存档: 存档数据相同");
        Runtime().CollectStorageWorkflow(21);
    }
    if (has_error || is_empty) {  // a save without records doesn't count as equal
        Platform().ShowAlert("存档: 存档比较发生错误", "请上传日志");
        Logger::Dev(LogTag::kGameRecordManager, "CheckOstrelRecordsDiscover has error");
        Runtime().CollectStorageWorkflow(22);
        // A change outweighs an error, so the player is still asked when part of the cloud's save
        // can't be read.
        return is_change ? ECheckOstrelRecordsDiscoverResult_Change : ECheckOstrelRecordsDiscoverResult_Error;
    }
    Logger::Dev(LogTag::kGameRecordManager, "CheckOstrelRecordsDiscover no error");
    if (!is_change) return ECheckOstrelRecordsDiscoverResult_NotChange;
    Runtime().CollectStorageWorkflow(23);
    return ECheckOstrelRecordsDiscoverResult_Change;
}

bool GameRecordManager::DownloadDataFromOstrelRecords() {
    Logger::Event(LogTag::kGameRecordManager, "DownloadDataFromOstrelRecords case 1");
    if (!Accounts().is_state_ostrel_logged_in()) return false;
    Logger::Event(LogTag::kGameRecordManager, "DownloadDataFromOstrelRecords case 2");
    // 2 << 20 is 2,097,152 bytes, or 2 MiB. A text must be shorter than that; one of exactly this
    // size is refused.
    constexpr size_t kMaxBytes = 2 << 20;
    // An empty text in these records isn't progress: something went wrong when it was saved.
    const auto is_progress = [](ERecordId id) {
        using namespace RecordId;
        return id == kShopItemStack || id == kPlayerInfo || id == kLevel || id == kBaseFood ||
               id == kMachine || id == kMap;
    };
    const bool from_cloud = Platform().IsAndroid();
    bool damaged = false;
    // The gems serve as proof of a save. A damaged value is proof as well, because something was
    // stored there. The test stands before the first write, so a false return leaves the device's
    // records untouched.
    const Value gems = record_guard_.GetOstrelRecord(RecordId::kUserGem, DEFAULT_INT, from_cloud, &damaged);
    if (record_value::IsAbsent(gems) && !damaged) {  // every save has them
        Logger::Event(LogTag::kGameRecordManager, "DownloadDataFromOstrelRecords this is no save");
        return false;
    }
    // Lives to the end of the function, so the deletions, the new values and the guard mark all
    // belong to one batch.
    const Settings::Batch all;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        // The guard's own record is left out, so the cloud's copy doesn't replace the one here.
        // KeepCloud resets the guard after the download.
        if (!record->is_allow_upload() || id == RecordGuard::kGuardInfoRecord) continue;
        bool damaged = false;
        const Value cloud =
            record_guard_.GetOstrelRecord(id, record_value::Absent(*record), from_cloud, &damaged);
        if (record_value::IsAbsent(cloud)) {  // what the cloud's save lacks is deleted here
            // A damaged record isn't missing, only unreadable, so this device's value stays.
            // Records that are fixed to the device stay too.
            if (!damaged && !record->is_fixed_local()) record_guard_.DeleteRecord(*record);
            continue;
        }
        if (record->type() == Record::String) {
            const std::string text = cloud.AsText();
            const bool fits = CheckStringRecordValue(id, text) && text.size() < kMaxBytes;
            if (!fits)
                Logger::Dev(LogTag::kGameRecordManager, "DownloadDataFromOstrelRecords length = %zu, id = %d",
                            text.size(), id);
            // Skipping keeps this device's value; it neither deletes nor empties it.
            if (!fits || (text.empty() && is_progress(id))) continue;
        }
        record_guard_.SetLocalRecord(*record, cloud);
    }
    // DEFAULT_STRING stands for "no mark in the cloud" and keeps the present one. An empty mark is
    // taken over here, whereas UpdateRecordGuardMark looks further.
    if (const Record* mark = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord))
        if (const std::string text =
                Storage().GetOstrelStringRecord(mark->ostrel_key(), DEFAULT_STRING, true);
            text != DEFAULT_STRING)
            SetGuardMark(text);
    return true;
}

// Changes the stored mark and its cached copy together, so that they agree. Without a row in the
// record table neither changes.
void GameRecordManager::SetGuardMark(const std::string& mark) {
    const Record* record = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord);
    if (!record) return;
    RecordInterface::SharedRecordInterface()->SetString(record->name(), mark);
    cached_guard_mask_ = mark;
}

// Three cases: DEFAULT_STRING changes nothing, a text is set at once, and an empty text makes it
// fetch the mark from the account's archive.
void GameRecordManager::UpdateRecordGuardMark(const std::string& mark) {
    const Record* record = RecordTbl::SharedRecordTbl()->record(kGuardMarkRecord);
    if (!record || mark == DEFAULT_STRING) return;
    if (!mark.empty()) return SetGuardMark(mark);
    const std::string key = record->ostrel_key(), account = Accounts().GetUIDArchiveID();
    Storage().GetArchive(
        std::to_string(Accounts().GetArchiveID()), Accounts().GetOstrelUserID(), {key},
        [key, account](bool success, const Value::Map& archive, double) {
            Logger::Event(LogTag::kGameRecordManager, "UpdateRecordGuardMark GetArchive, is_success = %s",
                          success ? "true" : "false");
            const std::string text = ValueMapUtils::GetStringValue(archive, key, DEFAULT_STRING);
            // The answer may come after a change of account, and then the mark belongs to somebody
            // else's save. A failed request or an archive without the key leaves the mark alone.
            if (success && text != DEFAULT_STRING && account == Accounts().GetUIDArchiveID())
                SharedGameRecordManager()->SetGuardMark(text);
        });
}
