/*
 * Saves, checks and loads the player's records through the host's storage class. Single records
 * use direct calls, whose method name and signature are built from the value's kind. Longer
 * operations are answered later: Await listens to entries named after the operation, while Ask
 * puts a callback number into the request, which ties each answer to its own request. Archives
 * that come back pass through Records, which turns their texts into typed values.
 */
#include "Platform/StorageInterface.h"

#include "Core/Common.h"
#include "Core/Singleton.h"
#include "Core/ValueMapUtils.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Platform/HostFacts.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/HostAnswers.h"

using namespace host_facts;

namespace {

const char kStorage[] = "QZDatabaseManager";
const char kText[] = "(Ljava/lang/String;)V";

std::string Json(const Value::Map& map) { return ZRJSONUtils::ValueMapToJSONString(map); }
Value::List List(const StorageInterface::Texts& texts) { return {texts.begin(), texts.end()}; }

// What the host's methods for a value of this kind are called, and its letter in their signatures.
struct Kind {
    const char* name;
    const char* letter;
};
// Null for every other kind: SetOstrelRecord then sends nothing, and GetOstrelRecord returns its
// default. The entries are static, so the pointer stays valid.
const Kind* KindOf(const Value& value) {
    static const Kind kBool{"Bool", "Z"}, kInt{"Int", "I"}, kFloat{"Float", "F"},
        kString{"String", "Ljava/lang/String;"};
    switch (value.GetKind()) {
        case Value::Kind::Bool:
            return &kBool;
        case Value::Kind::Int:
            return &kInt;
        case Value::Kind::Float:
            return &kFloat;
        case Value::Kind::Text:
            return &kString;
        default:
            return nullptr;
    }
}

using Arguments = HostAnswers::Arguments;
using Hear = HostAnswers::Hear;

// A missing argument reads as an empty Value, so a short answer never leads past the end of the
// list.
Value At(const Arguments& arguments, size_t i) { return i < arguments.size() ? arguments[i] : Value(); }

// Waits for the first of a request's two answers; the other one, or a repeated one, is no answer to it.
void Await(const char* success, Hear done, const char* failure = nullptr, Hear failed = {}) {
    // Both listeners share this flag. The first answer finds it true and clears it; a later one,
    // from either entry, finds false and is dropped. Each Await has a flag of its own, so an
    // earlier request that is already answered doesn't mute the next one.
    const auto waits = std::make_shared<bool>(true);
    const auto listen = [&waits](const char* entry, Hear hear) {
        // The outer lambda only borrows `waits`, but this one copies the shared pointer, which
        // keeps the flag alive after Await has returned.
        HostAnswers::Get().Listen(kStorage, entry, [waits, hear = std::move(hear)](const Arguments& answer) {
            if (std::exchange(*waits, false)) hear(answer);
        });
    };
    listen(success, std::move(done));
    if (failure) listen(failure, std::move(failed));
}

Hear Hears(Callback done) {
    return [done = std::move(done)](const Arguments&) { Run(done); };
}
// Only the answer's first argument reaches `failed`, as text; further ones are dropped.
Hear Hears(StorageInterface::Failed failed) {
    return [failed = std::move(failed)](const Arguments& answer) {
        if (failed) failed(At(answer, 0).AsText());
    };
}

// Sends a request whose answer carries its number.
void Ask(const char* method, Value::Map request, PlatformCallbackManager::Hear hear) {
    // `request` is this function's own copy, so the number can be added to it. BindCallback sets
    // no time limit: if the host stays silent or sends something other than a JSON object, `hear`
    // doesn't run.
    request["funcId"] = PlatformCallbackManager::BindCallback(std::move(hear));
    Tell(kStorage, method, kText, {Json(request)});
}

// An answer that lacks "is_success" counts as failed.
bool IsSuccess(const Value::Map& answer) { return ValueMapUtils::GetBoolValue(answer, "is_success", false); }

// The records of an answer, as texts: each takes its record's kind, an encoded copy stays as it is. What no
// row of the record table knows is dropped.
Value::Map Records(const Value::Map& answer) {
    Value::Map records;
    const auto found = answer.find("vm");
    // An answer without "vm" gives an empty map, not an error.
    if (found == answer.end()) return records;
    for (const auto& [key, value] : found->second.AsMap()) {
        const Record* record = RecordTbl::SharedRecordTbl()->record_from_ostrel(key);
        if (!record) continue;
        const std::string text = value.AsText();
        // The key decides before the record's type does: the encoded copy of an Int record stays a
        // text, while its plain key is converted to an int. A type outside the four cases leaves
        // the key out of the result.
        switch (key == record->confuse_ostrel_key() ? int{Record::String} : record->type()) {
            case Record::Bool:
                // Only the exact text "true" gives true; "1" or "True" reads as false.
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

bool StorageInterface::IsOstrelCloudEnabled() { return Flag(kStorage, "IsOstrelCloudEnabled"); }
void StorageInterface::SetOstrelCloudEnabled(bool enabled) {
    Tell(kStorage, "SetOstrelCloudEnabled", "(Z)V", {enabled});
}

void StorageInterface::CleanOstrelLocalStorage() {
    Common::SharedPlatform()->ShowToast("存档: 清空 SDK 缓存数据");
    Tell(kStorage, "CleanOstrelLocalStorage");
}

void StorageInterface::RegistOstrelAllKeys(const Texts& keys) {
    // The whole list travels as the text of one JSON array, as the signature takes a single
    // String.
    Tell(kStorage, "RegistOstrelAllKeys", kText, {ZRJSONUtils::ValueVectorToJSONString(List(keys))});
}

std::string StorageInterface::GetRequiredSignKeyValues(const Texts& keys) const {
    return HostText(kStorage, "GetRequiredSignKeyValues", Json({{"requiredSignKeys", List(keys)}}));
}

void StorageInterface::SetOstrelRecord(const std::string& key, const Value& value) {
    const Kind* kind = KindOf(value);
    if (!kind) return;
    // An Int value, for example, calls SetOstrelIntRecord with "(Ljava/lang/String;I)V". The Value
    // must be of the kind under which the record will later be read.
    Tell(kStorage, ("SetOstrel" + std::string(kind->name) + "Record").c_str(),
         ("(Ljava/lang/String;" + std::string(kind->letter) + ")V").c_str(), {key, value});
}

Value StorageInterface::GetOstrelRecord(const std::string& key, const Value& fallback,
                                        bool from_cloud) const {
    // The default's kind picks the host method, not the record's: an Int default calls
    // GetOstrelIntRecord with "(Ljava/lang/String;IZ)I". Pass a default of the same kind as the
    // value that was saved.
    const Kind* kind = KindOf(fallback);
    if (!kind) return fallback;
    const std::string letter = kind->letter;
    const auto answer =
        HostCalls::Get().Call(kStorage, "GetOstrel" + std::string(kind->name) + "Record",
                              "(Ljava/lang/String;" + letter + "Z)" + letter, {key, fallback, from_cloud});
    // A host without a cloud holds no records: 0 instead of the default would be taken for a saved one.
    return answer && !answer->IsNone() ? *answer : fallback;
}

bool StorageInterface::ExistOstrelRecordKey(const std::string& key, bool from_cloud) const {
    const auto answer =
        HostCalls::Get().Call(kStorage, "ExistOstrelRecordKey", "(Ljava/lang/String;Z)Z", {key, from_cloud});
    // A call without a result counts as a missing key.
    return answer && answer->AsBool();
}

void StorageInterface::CheckOstrelRecord(int archive_id, const std::string& user_id,
                                         std::function<void(int, int, const std::string&)> done) {
    // Listens before the request goes out, as the other users of Await do, so that an immediate
    // answer isn't missed. There is no failure entry here, so `done` is the only way to learn the
    // outcome.
    Await("CheckOstrelRecordCallback", [done = std::move(done)](const Arguments& answer) {
        if (done) done(At(answer, 0).AsInt(), At(answer, 1).AsInt(), At(answer, 2).AsText());
    });
    Tell(kStorage, "CheckOstrelRecord", kText, {Json({{"archive_id", archive_id}, {"user_id", user_id}})});
}

void StorageInterface::SelectOstrelCloudOrLocalRecord(bool cloud, const std::string&, Callback done,
                                                      Failed failed) {
    Await("UpdateOstrelRecordSuccessCallBack", Hears(std::move(done)), "UpdateOstrelRecordFailedCallBack",
          Hears(std::move(failed)));
    Tell(kStorage, "UpdateOstrelRecord", "(Z)V", {cloud});
}

void StorageInterface::SaveOstrelsStorage(int archive_id, const std::string& user_id, Callback done,
                                          Failed failed) {
    // Refusals come at once, inside the call, and give `failed` a JSON text with a code and a
    // message. The captures are references, so this must run before `failed` is moved into Await
    // below.
    const auto refuse = [&](const char* toast, int code, const char* message) {
        Common::SharedPlatform()->ShowToast(toast);
        if (failed) failed(Json({{"error_code", code}, {"error_msg", message}}));
    };
    // Checked before the cloud switch: when both forbid the upload, the caller gets -30005 and not
    // -30002.
    if (UserInfo::SharedUserInfo()->is_stop_upload_)
        return refuse("存档: ❗ 强制关闭上传功能 ❗", -30005, "Stop upload data to cloud storage");
    if (!IsOstrelCloudEnabled())
        return refuse("存档: ❗ 开关是关闭状态 ❗", -30002, "Cloud storage is disabled");
    Await("SaveOstrelsStorageSuccessCallBack", Hears(std::move(done)), "SaveOstrelsStorageFailedCallBack",
          Hears(std::move(failed)));
    // The host takes the user before the archive number, the reverse of this method's own order.
    Tell(kStorage, "SaveOstrelsStorage", "(Ljava/lang/String;I)V", {user_id, archive_id});
}

void StorageInterface::SetOstrelLabelToCloud(int archive_id, const std::string& user_id,
                                             const std::string& key, const std::string& label, Callback done,
                                             std::function<void(int, const std::string&)> failed) {
    // The failure entry brings two arguments, a code and then a message, so the common Hears,
    // which reads a single text, doesn't fit.
    Await("SetOstrelLabelToCloudSuccessCallBack", Hears(std::move(done)),
          "SetOstrelLabelToCloudFailedCallBack", [failed = std::move(failed)](const Arguments& answer) {
              if (failed) failed(At(answer, 0).AsInt(), At(answer, 1).AsText());
          });
    Tell(kStorage, "SetOstrelLabelToCloud", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;I)V",
         {user_id, key, label, archive_id});
}

void StorageInterface::GetArchiveVersion(const std::string& archive_id, const std::string& user_id,
                                         std::function<void(bool, double)> done) {
    Ask("GetArchiveVersion", {{"archive_id", archive_id}, {"user_id", user_id}},
        [done = std::move(done)](const Value::Map& answer) {
            // The timestamp is read from a failed answer too, and is 0 if absent; GetArchive sets
            // it to 0 after any failure.
            if (done) done(IsSuccess(answer), ValueMapUtils::GetDoubleValue(answer, "timestamp", 0));
        });
}

void StorageInterface::GetArchive(const std::string& archive_id, const std::string& user_id,
                                  const Texts& keys, std::function<void(bool, const Archive&, double)> done) {
    Ask("GetArchive", {{"archive_id", archive_id}, {"user_id", user_id}, {"keys", List(keys)}},
        [done = std::move(done)](const Value::Map& answer) {
            const bool success = IsSuccess(answer);
            const double timestamp = success ? ValueMapUtils::GetDoubleValue(answer, "timestamp", 0) : 0;
            // The records are converted even if the request failed, so `done` must look at the
            // flag before it uses them.
            if (done) done(success, Records(answer), timestamp);
        });
}

void StorageInterface::GetOldArchiveWithOldUserId(const Texts& keys, const std::string& user_id,
                                                  std::function<void(bool, const Archive&)> done) {
    Ask("GetOldArchiveWithOldUserId", {{"user_id", user_id}, {"keys", List(keys)}},
        [done = std::move(done)](const Value::Map& answer) {
            Archive archive = Records(answer);
            // The code travels inside the archive, since `done` has no parameter for it. It is
            // there after a success as well, so this map is never empty, and code that walks
            // through the records has to skip this key.
            archive["error_code"] = ValueMapUtils::GetIntValue(answer, "error_code", 0);
            if (done) done(IsSuccess(answer), archive);
        });
}

void StorageInterface::DeleteArchiveWithArchiveId(const std::string& archive_id, const std::string& user_id,
                                                  Callback done, Failed failed) {
    Ask("DeleteArchiveWithArchiveId", {{"archive_id", archive_id}, {"user_id", user_id}},
        [done = std::move(done), failed = std::move(failed)](const Value::Map& answer) {
            // An answer runs at most one of the two functions. Without "error_msg", `failed` gets
            // an empty text.
            if (IsSuccess(answer))
                Run(done);
            else if (failed)
                failed(ValueMapUtils::GetStringValue(answer, "error_msg", {}));
        });
}
