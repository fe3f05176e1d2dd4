// Guarded records on this device.
#include "Core/Logger.h"
#include "Core/RecordInterface.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordCipher.h"
#include "Implementary/SaveRecords/RecordCloudGate.h"
#include "Implementary/SaveRecords/RecordGuard.h"
#include "Implementary/SaveRecords/RecordKeys.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

bool RecordGuard::Guards(const Record& record) const { return IsEnabled() && record.is_confuse(); }

// A number or bool keeps its plain copy even if both copies share a cloud key.
bool RecordGuard::KeepsPlain(const Record& record) const {
    return !Guards(record) || record.type() != Record::String || !record.confuse_ostrel_key().empty();
}

// The stored name itself depends on the account's key, so a new key moves the copy, and the old
// name has to be deleted with the old key. For records with the default encoding `key` changes
// nothing.
std::string RecordGuard::GetEncodedKey(const Record& record, const std::string& key) const {
    const std::string& own = key.empty() ? xor_key_ : key;
    return RecordCipher::EncodeString(record.name(), RecordKeys::Sign(),
                                      record.is_use_default_confuse() ? RecordKeys::Key() : own);
}

// The record's name serves as the sign, so equal values of two records are encoded with different
// signs. Decode has to choose the same sign and key, or existing copies become unreadable.
std::string RecordGuard::Encode(const Record& record, const Value& value) const {
    const std::string text = record_value::ToText(value);
    return record.is_use_default_confuse()
               ? RecordCipher::EncodeString(text, RecordKeys::Sign(), RecordKeys::Key())
               : RecordCipher::EncodeString(text, record.name(), xor_key_);
}

std::optional<Value> RecordGuard::Decode(const Record& record, const std::string& text,
                                         const std::string& key) const {
    const auto value = record.is_use_default_confuse()
                           ? RecordCipher::DecodeString(text, RecordKeys::Sign(), RecordKeys::Key())
                           : RecordCipher::DecodeString(text, record.name(), key);
    // Only a text can be empty; an empty number or bool is damaged.
    if (!value || (value->empty() && record.type() != Record::String)) return {};
    return record_value::As(record, *value);
}

// Has tells a missing copy from one that is stored as an empty text.
std::optional<std::string> RecordGuard::EncodedText(const Record& record) const {
    const std::string key = GetEncodedKey(record);
    if (!LocalStore().Has(key)) return {};
    return LocalStore().GetString(key, {});
}

// Takes a text that is already encoded. The upload isn't forced, so it waits for the cloud's gate.
void RecordGuard::SetEncodedText(const Record& record, const std::string& text) const {
    LocalStore().SetString(GetEncodedKey(record), text);
    CopyLocalToSDK(record, false);
}

void RecordGuard::SetLocalRecord(const Record& record, const Value& value) const {
    // Keeps the writes together: a game killed between them would leave an encoded copy and a
    // plain one that differ.
    const Settings::Batch both;
    if (Guards(record)) LocalStore().SetString(GetEncodedKey(record), Encode(record, value));
    // The plain text may date from a time when the guard was off. If it stayed, GetRecord would
    // return the old value under plain reading.
    if (KeepsPlain(record))
        record_value::SetLocal(record, value);
    else
        LocalStore().DeleteValueForKey(record.name());
}

void RecordGuard::SetRecord(ERecordId id, const Value& value, bool force) {
    const Record* record = record_value::Find(id, value);
    if (!record) {
        if (is_dev_) LogFault("record %d isn't written: its row is missing, or its \"Type\" is another", id);
        return;
    }
    if (is_dev_) Logger::Dev("RecordGuard", "SetRecord id = %d", id);
    // The device comes first, because CopyLocalToSDK reads the value back from there.
    SetLocalRecord(*record, value);
    CopyLocalToSDK(*record, force && (record->type() == Record::Int || record->type() == Record::String));
}

// With the guard off, the plain copy counts. With it on, the encoded copy counts, unless plain
// reading or the mark GuardMark_Plain allows an existing plain value.
Value RecordGuard::GetRecord(ERecordId id, const Value& fallback) const {
    const Record* record = record_value::Find(id, fallback);
    if (!record) return fallback;
    const Value plain = record_value::Local(*record);
    if (!Guards(*record)) return plain.IsNone() ? fallback : plain;
    if (!plain.IsNone() && (is_plain_read_ || cloud_->CheckRecordGuardMark(GuardMark_Plain))) return plain;
    // If the encoded copy is damaged or missing, the fallback counts: the plain value may have been edited by
    // hand.
    const auto text = EncodedText(*record);
    return text ? Decode(*record, *text, xor_key_).value_or(fallback) : fallback;
}

// `other_key` also removes the copy stored under another account's key, whose name can't be found
// with the current one. With the guard off, only the plain copy is deleted.
void RecordGuard::DeleteRecord(const Record& record, const std::string& other_key) const {
    const Settings::Batch all;
    LocalStore().DeleteValueForKey(record.name());
    if (Guards(record)) LocalStore().DeleteValueForKey(GetEncodedKey(record));
    if (Guards(record) && !other_key.empty())
        LocalStore().DeleteValueForKey(GetEncodedKey(record, other_key));
}

void RecordGuard::EncodeMissing() {
    const Settings::Batch all;
    const size_t before = encoded_.size();
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        // The insert has to stay last, so that only guarded records are listed and never the
        // guard's own. An id listed before is skipped. A record without a plain value is listed
        // too, so a plain value that turns up later isn't encoded here.
        if (!Guards(*record) || id == kGuardInfoRecord || !encoded_.insert(id).second) continue;
        if (const Value plain = record_value::Local(*record); !plain.IsNone() && !EncodedText(*record))
            SetEncodedText(*record, Encode(*record, plain));
    }
    // Saves only if the list grew. With the guard off nothing is added, so nothing is written.
    if (encoded_.size() > before) SaveGuardInfo();
}
