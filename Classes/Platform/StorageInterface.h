// The player's records in the cloud, which the application around the game reaches. The application also
// keeps a copy of them on the device, and uploads this copy as a whole.
//
// An answer comes later, on the main thread, and runs one of its request's callbacks once. A new call of
// CheckOstrelRecord, SelectOstrelCloudOrLocalRecord or SetOstrelLabelToCloud replaces one that still waits.
// Requests for uploads and archives fail if the cloud doesn't answer.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "engine/base/Object.h"
#include "engine/base/Value.h"

class StorageInterface : public Object {
public:
    using Texts = std::vector<std::string>;
    using Failed = std::function<void(const std::string& message)>;

    static StorageInterface* SharedStorageInterface();
    static void PurgeStorageInterface();

    // --- The switch of all uploads, and the keys
    static bool IsOstrelCloudEnabled();
    void SetOstrelCloudEnabled(bool enabled);
    void SetOstrelCloudUpdateInterval(int interval);
    void CleanOstrelLocalStorage();  // the copy on the device
    void RegistOstrelAllKeys(const Texts& keys);
    // JSON with the "keys" and "values" that an upload has to sign.
    std::string GetRequiredSignKeyValues(const Texts& keys) const;

    // --- Records by cloud key: bools, ints, floats and texts. `from_cloud`: not from the copy on the device.
    void SetOstrelRecord(const std::string& key, const Value& value);
    Value GetOstrelRecord(const std::string& key, const Value& fallback, bool from_cloud) const;
    bool GetOstrelBoolRecord(const std::string& key, bool fallback, bool from_cloud) const {
        return GetOstrelRecord(key, fallback, from_cloud).AsBool();
    }
    int GetOstrelIntRecord(const std::string& key, int fallback, bool from_cloud) const {
        return GetOstrelRecord(key, fallback, from_cloud).AsInt();
    }
    float GetOstrelFloatRecord(const std::string& key, float fallback, bool from_cloud) const {
        return GetOstrelRecord(key, fallback, from_cloud).AsFloat();
    }
    std::string GetOstrelStringRecord(const std::string& key, const std::string& fallback,
                                      bool from_cloud) const {
        return GetOstrelRecord(key, fallback, from_cloud).AsText();
    }
    bool ExistOstrelRecordKey(const std::string& key, bool from_cloud) const;

    // --- Requests
    // Asks whose records are newer. Answers an ECheckRecordResultType, a number and a message.
    void CheckOstrelRecord(int archive_id, const std::string& user_id,
                           std::function<void(int result, int detail, const std::string& message)> done);
    void SelectOstrelCloudOrLocalRecord(bool cloud, const std::string& user_id, Callback done, Failed failed);
    // `failed` gets JSON with "error_code" and "error_msg". If several uploads are under way, one answer ends
    // them all.
    void SaveOstrelsStorage(int archive_id, const std::string& user_id, Callback done, Failed failed);
    void SetOstrelLabelToCloud(int archive_id, const std::string& user_id, const std::string& key,
                               const std::string& label, Callback done,
                               std::function<void(int code, const std::string& message)> failed);

    // --- Archives: whole saves, by cloud key
    using Archive = Value::Map;
    void GetArchiveVersion(const std::string& archive_id, const std::string& user_id,
                           std::function<void(bool success, double timestamp)> done);
    void GetArchive(const std::string& archive_id, const std::string& user_id, const Texts& keys,
                    std::function<void(bool success, const Archive& archive, double timestamp)> done);
    // The archive also carries "error_code".
    void GetOldArchiveWithOldUserId(const Texts& keys, const std::string& user_id,
                                    std::function<void(bool success, const Archive& archive)> done);
    // Fetches the save of a social account, as the cloud has it. On failure `records` is the whole answer.
    void FetArcBysaccount(const std::string& social_type, const std::string& social_id, bool with_records,
                          std::function<void(bool success, int timestamp, const Value::Map& records)> done);
    void DeleteArchiveWithArchiveId(const std::string& archive_id, const std::string& user_id, Callback done,
                                    Failed failed);

private:
    struct Upload {
        void End(bool success, const std::string& message) const;
        Callback done;
        Failed failed;
    };
    void EndUploads(bool success, const std::string& message);

    std::map<int, Upload> uploads_;  // by number, while they wait for an answer
    int last_upload_ = 0;
};
