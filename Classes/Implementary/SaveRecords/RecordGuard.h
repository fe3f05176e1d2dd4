// Stores an encoded copy of the records that cheaters want most, so that a value edited by hand isn't taken.
// How the copy is encoded, and under which name it's stored, depends on the player's account id; without an
// id the guard is off and all records are plain. Copies for the cloud go through RecordCloudGate.
//
// Guarded records are stored plain as well, except texts whose encoded copy shares their cloud key. The plain
// copy may be the newer one: while the guard is off, only that is written.
#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "engine/base/Value.h"

class Record;
class RecordCloudGate;

class RecordGuard {
public:
    static constexpr ERecordId kGuardInfoRecord = 151;  // the guard's own: key and switches

    inline static bool is_dev_ = false;  // logs which records are written, never a value

    explicit RecordGuard(RecordCloudGate& cloud) : cloud_(&cloud) {}

    void Initialize();    // reads the guard's record
    void CheckRecords();  // encodes the records that are newly guarded
    bool IsEnabled() const { return !xor_key_.empty(); }
    // `key`: the account's user id, never anything secret, since it can be worked out from the records. All
    // encoded copies are encoded again with the new key at once.
    void SetCurrentXorKey(const std::string& key);
    bool is_plain_read() const { return is_plain_read_; }
    void SetPlainRead(bool plain);  // guarded records are read from their plain copies where there are any

    // --- Records on this device. A value of another kind than the record's isn't stored, and reads as the
    // fallback. `force` uploads whole numbers and texts even while the cloud's gate is closed.
    void SetRecord(ERecordId id, const Value& value, bool force);
    Value GetRecord(ERecordId id, const Value& fallback) const;
    void SetLocalRecord(const Record& record, const Value& value) const;  // only on this device
    void DeleteRecord(const Record& record, const std::string& other_key = {}) const;

    // --- Copies in the cloud and in archives
    void CopyLocalToSDK(const Record& record, bool force) const;
    // `from_cloud`: reads the cloud itself, not the device's copy of it. `damaged` becomes true if the value
    // can't be decoded.
    Value GetOstrelRecord(ERecordId id, const Value& fallback, bool from_cloud,
                          bool* damaged = nullptr) const;
    // `by_cloud_keys`: true for an archive, false for a map of GetRecordsValueMap, which names records by id.
    // `key`: the guard's key of the account that saved the map.
    Value GetRecordFromValueMap(const Value::Map& map, ERecordId id, const std::string& key,
                                bool by_cloud_keys, const Value& fallback) const;
    std::string GetXORKeyFromValueMap(const Value::Map& map, bool by_cloud_keys) const;
    static std::string GetXORKeyFromString(const std::string& guard_info, std::string& json);

    // --- The encoded form
    // Where the encoded copy lies on this device; an empty key is the current one.
    std::string GetEncodedKey(const Record& record, const std::string& key = {}) const;
    std::optional<std::string> EncodedText(const Record& record) const;  // empty: no encoded copy

    // The cloud keys of the wallet, the player and the map, which uploads sign.
    static std::vector<std::string> CoreOstrelKeys();

private:
    bool Guards(const Record& record) const;
    bool KeepsPlain(const Record& record) const;
    std::string Encode(const Record& record, const Value& value) const;
    std::optional<Value> Decode(const Record& record, const std::string& text, const std::string& key) const;
    void SetEncodedText(const Record& record, const std::string& text) const;
    std::string GetOstrelXORKey(bool from_cloud) const;  // of the account that saved to the cloud last
    // The records that had encoded copies when `guard_info` was stored.
    static std::set<ERecordId> EncodedIn(const Value& guard_info);
    Value GuardInfoIn(const Value::Map& map, bool by_cloud_keys) const;
    void ReadGuardInfo();
    void EncodeMissing();  // once for each record: from then on its plain value alone isn't trusted
    void SaveGuardInfo() const;

    RecordCloudGate* cloud_;
    std::string xor_key_;
    std::set<ERecordId> encoded_;
    bool is_plain_read_ = false;
};
