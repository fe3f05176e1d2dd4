/*
 * Carries the game's cloud save requests to the host and brings the answers back to the callers.
 * Settings and single records go through direct calls. Requests answered later take one of two
 * ways: Ask numbers each request so that its own answer finds it, while the Slot entries are fixed
 * names without a number. Uploads use the second way and share the uploads_ table, so one host
 * answer ends all that are waiting. Records in an answer are converted by the record table before
 * most callers see them.
 */
#include "Platform/StorageInterface.h"

#include "Core/Common.h"
#include "Core/Singleton.h"
#include "Core/ValueMapUtils.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"

using namespace host_facts;

namespace {

std::string Json(const Value::Map& map) { return ZRJSONUtils::ValueMapToJSONString(map); }
Value::List List(const StorageInterface::Texts& texts) { return {texts.begin(), texts.end()}; }

// The name of the value's kind in the host's method names; null if the value can't be stored.
const char* KindName(const Value& value) {
    switch (value.GetKind()) {
        case Value::Kind::Bool:
            return "Bool";
        case Value::Kind::Int:
            return "Int";
        case Value::Kind::Float:
            return "Float";
        case Value::Kind::Text:
            return "String";
        // Kinds without a host method end here, and the callers must check for null before they
        // build a method name.
        default:
            return nullptr;
    }
}

// Sends `request` with a number of its own, which the answer repeats.
void Ask(const char* method, Value::Map request, PlatformCallbackManager::Hear hear) {
    // The number is known only once Request calls this, so the request is completed and sent
    // inside it. The lambda refers to the local request and must not be run after Ask returns.
    const auto send = [&](int id) {
        request["funcId"] = id;
        return Tell(kCloud, method, Json(request));
    };
    PlatformCallbackManager::Request(send, std::move(hear));
}

// An answer without this entry counts as a failure.
bool IsSuccess(const Value::Map& answer) { return ValueMapUtils::GetBoolValue(answer, "is_success", false); }

// The records of an answer. The host sends texts: each is converted to its record's kind, but an encoded copy
// stays a text. Keys that the record table doesn't know are dropped.
Value::Map Records(const Value::Map& answer) {
    Value::Map records;
    const auto found = answer.find("vm");
    // An answer without records gives an empty map, which looks the same as a save in which no key
    // was known.
    if (found == answer.end()) return records;
    for (const auto& [key, value] : found->second.AsMap()) {
        const Record* record = RecordTbl::SharedRecordTbl()->record_from_ostrel(key);
        if (!record) continue;
        const std::string text = value.AsText();
        // The encoded copy has a key of its own, so it is treated as a text even when the record
        // itself is a number or a flag.
        switch (key == record->confuse_ostrel_key() ? int{Record::String} : record->type()) {
            case Record::Bool:
                // Only the exact text "true" gives true; "1" or "True" gives false.
                records[key] = text == "true";
                break;
            case Record::Int:
                records[key] = Value(text).AsInt();
                break;
            case Record::Float:
                records[key] = Value(text).AsFloat();
                break;
            case Record::String:
                records[key] = text;
                break;
        }
    }
    return records;
}

}  // namespace

StorageInterface* StorageInterface::SharedStorageInterface() { return Singleton<StorageInterface>::Get(); }
void StorageInterface::PurgeStorageInterface() { Singleton<StorageInterface>::Purge(); }

bool StorageInterface::IsOstrelCloudEnabled() { return AskFlag(kCloud, "IsOstrelCloudEnabled"); }
void StorageInterface::SetOstrelCloudEnabled(bool enabled) { Tell(kCloud, "SetOstrelCloudEnabled", enabled); }

void StorageInterface::SetOstrelCloudUpdateInterval(int interval) {
    Tell(kCloud, "SetOstrelCloudUpdateInterval", interval);
}

void StorageInterface::CleanOstrelLocalStorage() {
    Common::SharedPlatform()->ShowToast("存档: 清空 SDK 缓存数据");
    Tell(kCloud, "CleanOstrelLocalStorage");
}

void StorageInterface::RegistOstrelAllKeys(const Texts& keys) {
    Tell(kCloud, "RegistOstrelAllKeys", ZRJSONUtils::ValueVectorToJSONString(List(keys)));
}

std::string StorageInterface::GetRequiredSignKeyValues(const Texts& keys) const {
    return AskText(kCloud, "GetRequiredSignKeyValues", Json({{"requiredSignKeys", List(keys)}}));
}

// The value's kind picks the host method: an Int goes to "SetOstrelIntRecord", a Text to
// "SetOstrelStringRecord". A value of a kind without a method is dropped without a word, so the
// record keeps what it had.
void StorageInterface::SetOstrelRecord(const std::string& key, const Value& value) {
    if (const char* kind = KindName(value))
        Tell(kCloud, "SetOstrel" + std::string(kind) + "Record", key, value);
}

Value StorageInterface::GetOstrelRecord(const std::string& key, const Value& fallback,
                                        bool from_cloud) const {
    // The fallback also decides how the record is read, so it must be of the record's own kind: a
    // fallback of 0 asks "GetOstrelIntRecord". One that can't be stored comes straight back
    // without asking the host.
    const char* kind = KindName(fallback);
    if (!kind) return fallback;
    const auto answer = host_call::Try(kCloud, "GetOstrel" + std::string(kind) + "Record", fallback.GetKind(),
                                       {key, fallback, from_cloud});
    // A host without a cloud answers with no value. Read as 0, that would be taken for a saved record.
    return answer && !answer->IsNone() ? *answer : fallback;
}

bool StorageInterface::ExistOstrelRecordKey(const std::string& key, bool from_cloud) const {
    return AskFlag(kCloud, "ExistOstrelRecordKey", key, from_cloud);
}

void StorageInterface::CheckOstrelRecord(int archive_id, const std::string& user_id,
                                         std::function<void(int, int, const std::string&)> done) {
    // The callback is placed before the host is told, so that even an immediate answer finds it.
    // The other Slot calls here keep the same order.
    Slot::Once(Entry::CloudChecked, std::move(done));
    Tell(kCloud, "CheckOstrelRecord", Json({{"archive_id", archive_id}, {"user_id", user_id}}));
}

// Only the choice itself is sent; the user id is accepted but not used.
void StorageInterface::SelectOstrelCloudOrLocalRecord(bool cloud, const std::string&, Callback done,
                                                      Failed failed) {
    Slot::Pair(Entry::CloudChosen, std::move(done), Entry::CloudNotChosen, std::move(failed));
    Tell(kCloud, "UpdateOstrelRecord", cloud);
}

// An upload ends in one of three ways: refused at once, ended by the host's answer, or given up
// after a wait. In the first case failed runs before this method returns, so callers must be ready
// for that.
void StorageInterface::SaveOstrelsStorage(int archive_id, const std::string& user_id, Callback done,
                                          Failed failed) {
    const auto refuse = [&](const char* toast, int code, const char* message) {
        Common::SharedPlatform()->ShowToast(toast);
        if (failed) failed(Json({{"error_code", code}, {"error_msg", message}}));
    };
    if (UserInfo::SharedUserInfo()->is_stop_upload_)
        return refuse("存档: ❗ 强制关闭上传功能 ❗", -30005, "Stop upload data to cloud storage");
    if (!IsOstrelCloudEnabled())
        return refuse("存档: ❗ 开关是关闭状态 ❗", -30002, "Cloud storage is disabled");
    // The entry must be in the table before the host is told, or an immediate answer would find
    // nothing to end. The number lets the timeout below find this upload alone.
    const int number = ++last_upload_;
    uploads_[number] = {std::move(done), std::move(failed)};
    // The answer names no upload, so it ends all that are waiting. If uploads 4 and 5 are both
    // open, a single CloudSaved completes both.
    Slot::Pair(
        Entry::CloudSaved, [] { SharedStorageInterface()->EndUploads(true, {}); }, Entry::CloudNotSaved,
        [](const std::string& message) { SharedStorageInterface()->EndUploads(false, message); });
    const bool is_sent = Tell(kCloud, "SaveOstrelsStorage", user_id, archive_id);
    const auto give_up = [number] {
        // extract takes the entry out and is empty if the host has already answered, so an upload
        // is never ended twice. The entry is gone before its callback runs, which lets that
        // callback start another upload.
        if (const auto silent = SharedStorageInterface()->uploads_.extract(number))
            silent.mapped().End(false, Json(PlatformCallbackManager::NoAnswer()));
    };
    // A request that could not be sent gets no answer, so its failure is scheduled with no wait.
    PlatformCallbackManager::Async(give_up, is_sent ? PlatformCallbackManager::kAnswerSecs : 0);
}

void StorageInterface::Upload::End(bool success, const std::string& message) const {
    if (success)
        Run(done);
    else if (failed)
        failed(message);
}

void StorageInterface::EndUploads(bool success, const std::string& message) {
    // The table is emptied before the first callback runs. An upload started from a callback
    // therefore lands in the new table: it doesn't disturb this loop and waits for its own answer.
    for (const auto& [number, upload] : std::exchange(uploads_, {})) upload.End(success, message);
}

void StorageInterface::SetOstrelLabelToCloud(int archive_id, const std::string& user_id,
                                             const std::string& key, const std::string& label, Callback done,
                                             std::function<void(int, const std::string&)> failed) {
    Slot::Pair(Entry::CloudLabelled, std::move(done), Entry::CloudNotLabelled, std::move(failed));
    Tell(kCloud, "SetOstrelLabelToCloud", user_id, key, label, archive_id);
}

// A missing timestamp reads as 0, the same as a cloud without a save. Callers have to look at the
// success flag too, as KeepGuest does, before they take 0 as an empty cloud.
void StorageInterface::GetArchiveVersion(const std::string& archive_id, const std::string& user_id,
                                         std::function<void(bool, double)> done) {
    Ask("GetArchiveVersion", {{"archive_id", archive_id}, {"user_id", user_id}},
        [done = std::move(done)](const Value::Map& answer) {
            if (done) done(IsSuccess(answer), ValueMapUtils::GetDoubleValue(answer, "timestamp", 0));
        });
}

void StorageInterface::GetArchive(const std::string& archive_id, const std::string& user_id,
                                  const Texts& keys, std::function<void(bool, const Archive&, double)> done) {
    Ask("GetArchive", {{"archive_id", archive_id}, {"user_id", user_id}, {"keys", List(keys)}},
        [done = std::move(done)](const Value::Map& answer) {
            const bool success = IsSuccess(answer);
            // A failed answer always reports 0, even if it carries a timestamp.
            const double timestamp = success ? ValueMapUtils::GetDoubleValue(answer, "timestamp", 0) : 0;
            if (done) done(success, Records(answer), timestamp);
        });
}

void StorageInterface::GetOldArchiveWithOldUserId(const Texts& keys, const std::string& user_id,
                                                  std::function<void(bool, const Archive&)> done) {
    Ask("GetOldArchiveWithOldUserId", {{"user_id", user_id}, {"keys", List(keys)}},
        [done = std::move(done)](const Value::Map& answer) {
            Archive archive = Records(answer);
            // The code is added after the conversion, because Records keeps only keys of the
            // record table. It sits among the records, so callers must not store the whole archive
            // as it is. Without a code in the answer it is 0.
            archive["error_code"] = ValueMapUtils::GetIntValue(answer, "error_code", 0);
            if (done) done(IsSuccess(answer), archive);
        });
}

void StorageInterface::FetArcBysaccount(const std::string& social_type, const std::string& social_id,
                                        bool with_records,
                                        std::function<void(bool, int, const Value::Map&)> done) {
    Ask("fetArcBysaccount",
        {{"social_type", social_type}, {"social_id", social_id}, {"is_fetch_storage", with_records}},
        [with_records, done = std::move(done)](const Value::Map& answer) {
            if (!done) return;
            // A failure hands over the whole answer, so the caller can read the error from it. On
            // success the records are passed as the host sent them, without the conversion to
            // their kinds that GetArchive makes.
            if (!IsSuccess(answer)) return done(false, 0, answer);
            const Value found = answer;
            done(true, found["timestamp"].AsInt(), with_records ? found["vm"].AsMap() : Value::Map());
        });
}

// Here failed receives the bare message, unlike SaveOstrelsStorage, whose own refusals are JSON
// with a code and a message.
void StorageInterface::DeleteArchiveWithArchiveId(const std::string& archive_id, const std::string& user_id,
                                                  Callback done, Failed failed) {
    Ask("DeleteArchiveWithArchiveId", {{"archive_id", archive_id}, {"user_id", user_id}},
        [done = std::move(done), failed = std::move(failed)](const Value::Map& answer) {
            if (IsSuccess(answer))
                Run(done);
            else if (failed)
                failed(ValueMapUtils::GetStringValue(answer, "error_msg", {}));
        });
}
