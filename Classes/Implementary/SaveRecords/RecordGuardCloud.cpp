// Guarded records in the cloud and in archives.
#include "Core/ValueMapUtils.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordCipher.h"
#include "Implementary/SaveRecords/RecordCloudGate.h"
#include "Implementary/SaveRecords/RecordGuard.h"
#include "Implementary/SaveRecords/RecordKeys.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "Platform/StorageInterface.h"

namespace {

// A missing entry and a stored "null" read alike, since both come out as this text.
const std::string kNone = RecordCloudGate::DEFAULT_STRING;

// An empty key counts as a missing entry, so no lookup is made for a record without a cloud key.
std::string TextAt(const Value::Map& map, const std::string& key) {
    return key.empty() ? kNone : ValueMapUtils::GetStringValue(map, key, kNone);
}

// The cloud key of the encoded copy.
std::string EncodedCloudKey(const Record& record) {
    const std::string own = record.confuse_ostrel_key();
    return own.empty() ? record.ostrel_key() : own;
}

// A map by id holds the mark under "158", an archive under the record's cloud key. Without a row
// or an entry the map counts as unmarked.
bool IsMarked(const Value::Map& map, bool by_cloud_keys) {
    const Record* mark = RecordTbl::SharedRecordTbl()->record(RecordCloudGate::kGuardMarkRecord);
    return mark && TextAt(map, by_cloud_keys ? mark->ostrel_key() : std::to_string(mark->id())) == "mark";
}

}  // namespace

// Uploads what is stored on this device, so callers have to write the new value first. A record
// that doesn't allow uploads stays here even with `force`.
void RecordGuard::CopyLocalToSDK(const Record& record, bool force) const {
    if (!record.is_allow_upload() || !cloud_->IsOpen(force)) return;
    const auto encoded = Guards(record) ? EncodedText(record) : std::nullopt;
    // Without an encoded copy the plain value goes up even under a shared key, which is why
    // GetOstrelRecord has to check whether the text there is encoded.
    if (!encoded || !record.confuse_ostrel_key().empty()) {  // a shared key holds only the encoded copy
        Value plain = record_value::Local(record);
        // A bool that was never stored goes up as false; other kinds have no such default here.
        if (plain.IsNone() && record.type() == Record::Bool) plain = RecordCloudGate::DEFAULT_BOOL;
        if (!record_value::IsAbsent(plain)) cloud_->SetOstrelValue(record.ostrel_key(), plain, force);
    }
    if (encoded) cloud_->SetOstrelValue(EncodedCloudKey(record), *encoded, force);
}

// Reads the guard info that was uploaded with the records. The result is empty if the row is
// missing or the text can't be decoded, and GetOstrelRecord then uses the current key. The decoded
// JSON isn't needed here.
std::string RecordGuard::GetOstrelXORKey(bool from_cloud) const {
    const Record* info = RecordTbl::SharedRecordTbl()->record(kGuardInfoRecord);
    if (!info) return {};
    std::string json;
    return GetXORKeyFromString(StorageInterface::SharedStorageInterface()->GetOstrelStringRecord(
                                   EncodedCloudKey(*info), {}, from_cloud),
                               json);
}

// Prefers the encoded copy where one applies. Once such a text is found, a failed decoding gives
// the fallback and never the plain copy.
Value RecordGuard::GetOstrelRecord(ERecordId id, const Value& fallback, bool from_cloud,
                                   bool* damaged) const {
    const Record* record = record_value::Find(id, fallback);
    if (!record) return fallback;
    const StorageInterface& storage = *StorageInterface::SharedStorageInterface();
    const bool shared = record->confuse_ostrel_key().empty();
    // Under a shared key the encoded text may be the only copy, so it's looked at even while the
    // guard is off or plain reading is on. A record with two keys goes to its plain copy in those
    // cases.
    if (record->is_confuse() && (shared || (IsEnabled() && !is_plain_read_))) {
        const std::string text = storage.GetOstrelStringRecord(EncodedCloudKey(*record), kNone, from_cloud);
        // A plain text under a shared key was saved without the guard.
        if (text != kNone && (!shared || RecordCipher::IsEncoded(text))) {
            // The text was encoded for the account that uploaded it, which may be another than the
            // one on this device.
            const std::string key = GetOstrelXORKey(from_cloud);
            const auto value = Decode(*record, text, key.empty() ? xor_key_ : key);
            // `damaged` is never set back to false, so the caller has to initialize it and can use
            // one flag for several records.
            if (!value && damaged) *damaged = true;
            return value.value_or(fallback);
        }
    }
    return record_value::As(*record, storage.GetOstrelRecord(record->ostrel_key(), fallback, from_cloud));
}

// Tries the encoded copy first, then the plain one. An empty `key` skips the encoded copy
// altogether.
Value RecordGuard::GetRecordFromValueMap(const Value::Map& map, ERecordId id, const std::string& key,
                                         bool by_cloud_keys, const Value& fallback) const {
    const Record* record = record_value::Find(id, fallback);
    if (!record) return fallback;
    const std::string plain_key = by_cloud_keys ? record->ostrel_key() : std::to_string(id);
    if (record->is_confuse() && !key.empty()) {
        std::string text =
            TextAt(map, by_cloud_keys ? EncodedCloudKey(*record) : GetEncodedKey(*record, key));
        // An archive may also hold the encoded text under the record's plain cloud key.
        if (by_cloud_keys && text == kNone) text = TextAt(map, record->ostrel_key());
        if (const auto value = Decode(*record, text, key)) return *value;
        // If the map is marked and its guard info lists the record, an encoded copy must have
        // existed, so the plain value isn't taken. A record guarded only later isn't in that list
        // and is still read plain below.
        if (IsMarked(map, by_cloud_keys) && EncodedIn(GuardInfoIn(map, by_cloud_keys)).contains(id))
            return fallback;
    }
    const auto plain = map.find(plain_key);
    // An encoded text that can't be read is no value.
    if (plain == map.end() || RecordCipher::IsEncoded(plain->second.AsText())) return fallback;
    return record_value::As(*record, plain->second);
}

Value RecordGuard::GuardInfoIn(const Value::Map& map, bool by_cloud_keys) const {
    const Record* info = RecordTbl::SharedRecordTbl()->record(kGuardInfoRecord);
    if (!info) return {};
    const std::string at = by_cloud_keys ? EncodedCloudKey(*info) : GetEncodedKey(*info);
    std::string json;
    // Called for the JSON that it fills in; the returned key isn't used.
    GetXORKeyFromString(ValueMapUtils::GetStringValue(map, at, {}), json);
    return ZRJSONUtils::JSONStringToValueMap(json);
}

std::string RecordGuard::GetXORKeyFromValueMap(const Value::Map& map, bool by_cloud_keys) const {
    return GuardInfoIn(map, by_cloud_keys)["xor_key"].AsText();
}

// Guard info is encoded with the build's texts and not with an account's key, so it can be read
// before that key is known. If decoding fails, `json` and the result are both empty.
std::string RecordGuard::GetXORKeyFromString(const std::string& guard_info, std::string& json) {
    json = RecordCipher::DecodeString(guard_info, RecordKeys::Sign(), RecordKeys::Key()).value_or("");
    return Value(ZRJSONUtils::JSONStringToValueMap(json))["xor_key"].AsText();
}
