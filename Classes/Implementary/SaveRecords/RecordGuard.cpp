// The guard's key, switches and own record.
#include "Implementary/SaveRecords/RecordGuard.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/RecordInterface.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordCipher.h"
#include "Implementary/SaveRecords/RecordKeys.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "engine/base/Settings.h"

namespace {

// The wallet, the player and the map.
constexpr ERecordId kCore[] = {46, 28, 6, 7, 8, 137, 16, 18, 111};

const Record* GuardInfo() {
    const Record* record = RecordTbl::SharedRecordTbl()->record(RecordGuard::kGuardInfoRecord);
    return record && record->is_confuse() ? record : nullptr;
}

std::string GuardInfoKey(const Record& info) {
    return RecordCipher::EncodeString(info.name(), RecordKeys::Sign(), RecordKeys::Key());
}

}  // namespace

void RecordGuard::Initialize() {
    Logger::Event(LogTag::kRecordGuard, "Initialize");
    ReadGuardInfo();
    EncodeMissing();  // a record may be guarded only since the last update of the game
}

void RecordGuard::CheckRecords() {
    Logger::Dev(LogTag::kRecordGuard, "CheckRecords");
    if (!IsEnabled()) return;
    const Settings::Batch all;
    EncodeMissing();
    SaveGuardInfo();
}

void RecordGuard::ReadGuardInfo() {
    const Record* info = GuardInfo();
    if (!info) return;
    const std::string text = LocalStore().GetString(GuardInfoKey(*info), {});
    if (text.empty()) return;
    const auto json = RecordCipher::DecodeString(text, RecordKeys::Sign(), RecordKeys::Key());
    const Value state = ZRJSONUtils::JSONStringToValueMap(json.value_or(""));
    if (state.AsMap().empty()) {
        Logger::Event(LogTag::kRecordGuard, "ReadGuardInfo ERecordId_RecordGuardInfoV1 HasParseError");
        return;
    }
    xor_key_ = state["xor_key"].AsText();
    if (xor_key_.empty())
        return Logger::Event(LogTag::kRecordGuard, "ReadGuardInfo ERecordId_RecordGuardInfoV1.xor_key empty");
    encoded_ = EncodedIn(state);
    is_plain_read_ = state["is_plain_read"] == Value(true);
}

// Earlier versions stored no list: they encoded the records of kCore.
std::set<ERecordId> RecordGuard::EncodedIn(const Value& guard_info) {
    if (const Value& listed = guard_info["encoded"]; !listed.IsNone()) {
        std::set<ERecordId> ids;
        for (const Value& id : listed.AsList()) ids.insert(id.AsInt());
        return ids;
    }
    if (guard_info["is_override"] == Value(true)) return {std::begin(kCore), std::end(kCore)};
    return {};
}

void RecordGuard::SaveGuardInfo() const {
    const Record* info = GuardInfo();
    if (!info) return;
    const std::string json =
        ZRJSONUtils::ValueMapToJSONString({{"xor_key", xor_key_},
                                           {"is_override", true},  // every copy is encoded with this key
                                           {"is_plain_read", is_plain_read_},
                                           {"encoded", Value::List(encoded_.begin(), encoded_.end())}});
    const std::string text = RecordCipher::EncodeString(json, RecordKeys::Sign(), RecordKeys::Key());
    LocalStore().SetString(GuardInfoKey(*info), text);
    // Uploads the key with the records that it encodes: an archive is read with the key that it contains.
    CopyLocalToSDK(*info, false);
}

void RecordGuard::SetCurrentXorKey(const std::string& key) {
    if (key.empty()) {
        Logger::Event(LogTag::kRecordGuard, "SetCurrentXorKey value is empty");
        return;
    }
    if (key == xor_key_) {
        Logger::Event(LogTag::kRecordGuard, "SetCurrentXorKey the key is unchanged");
        return;
    }
    Logger::Event(LogTag::kRecordGuard, "SetCurrentXorKey a new key is set");
    const Settings::Batch all;  // a killed game keeps the old key and copies, or has all new ones
    const RecordGuard old = *this;
    xor_key_ = key;
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records()) {
        if (!Guards(*record) || id == kGuardInfoRecord) continue;
        if (const auto text = old.IsEnabled() ? old.EncodedText(*record) : std::nullopt) {
            LocalStore().DeleteValueForKey(old.GetEncodedKey(*record));
            const auto value = old.Decode(*record, *text, old.xor_key_);
            // A damaged copy stays damaged: the plain value may have been edited by hand.
            SetEncodedText(*record, value ? Encode(*record, *value) : *text);
        }
    }
    EncodeMissing();
    SaveGuardInfo();
}

void RecordGuard::SetPlainRead(bool plain) {
    if (plain == is_plain_read_) return;
    Logger::Event(LogTag::kRecordGuard, "SetPlainRead value = %s", plain ? "true" : "false");
    is_plain_read_ = plain;
    SaveGuardInfo();
}

std::vector<std::string> RecordGuard::CoreOstrelKeys() {
    std::vector<std::string> keys;
    for (const ERecordId id : kCore)
        if (const Record* record = RecordTbl::SharedRecordTbl()->record(id)) {
            const std::string own = record->is_confuse() ? record->confuse_ostrel_key() : std::string();
            keys.push_back(own.empty() ? record->ostrel_key() : own);
        }
    return keys;
}
