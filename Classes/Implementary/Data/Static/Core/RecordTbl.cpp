/*
 * Indexes the player's records by cloud key and registers those keys with the storage. Load()
 * fills the rows, then the index, then registers, since both later steps read the rows.
 */
#include "Implementary/Data/Static/Core/RecordTbl.h"

#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/StorageInterface.h"

SHARED_TABLE(RecordTbl)

bool RecordTbl::Load(const std::string& path) {
    if (loaded()) return true;
    const bool loaded = RowTable::Load(path);
    by_ostrel_key_.clear();
    // Plain keys go in before encoded ones, and try_emplace never replaces an entry, so a plain
    // key wins if the two clash. Among equal plain keys the last row wins, among encoded ones the
    // first.
    for (const auto& [id, record] : rows())
        if (!record->ostrel_key().empty()) by_ostrel_key_[record->ostrel_key()] = record;
    for (const auto& [id, record] : rows())
        if (id != RecordId::kGuardMark && !record->confuse_ostrel_key().empty())
            by_ostrel_key_.try_emplace(record->confuse_ostrel_key(), record);
    RegistOstrelKeys();
    return loaded;
}

void RecordTbl::Clear() {
    by_ostrel_key_.clear();
    RowTable::Clear();
}

const Record* RecordTbl::record_from_ostrel(const std::string& key) const {
    const auto found = by_ostrel_key_.find(key);
    return found == by_ostrel_key_.end() ? nullptr : found->second;
}

void RecordTbl::GetOstrelKeys(std::vector<std::string>& keys, bool include_guard_mark) const {
    for (const auto& [id, record] : rows()) {
        // kGuardMark's plain key is listed even if its upload is off.
        if (record->is_allow_upload() || id == RecordId::kGuardMark) keys.push_back(record->ostrel_key());
        if (record->is_allow_upload() && !record->confuse_ostrel_key().empty())
            keys.push_back(record->confuse_ostrel_key());
    }
    keys.push_back(OSTREL_KEYS_SIGN_KEY);
    keys.push_back(OSTREL_VALUES_SIGN_KEY);
    const Record* mark = record(RecordId::kGuardMark);
    if (include_guard_mark && mark && !mark->ostrel_key().empty()) {
        Logger::Dev("RecordTbl", "GetOstrelKeys include %s", mark->ostrel_key().c_str());
        keys.push_back(mark->ostrel_key());
    }
}

void RecordTbl::RegistOstrelKeys() {
    std::vector<std::string> keys;
    GetOstrelKeys(keys, false);
    // The two signature keys count too: three uploaded records, one with an encoded key, and no
    // kGuardMark row give 3 + 1 + 2 = 6.
    key_count_ = static_cast<int>(keys.size());
    StorageInterface::SharedStorageInterface()->RegistOstrelAllKeys(keys);
    Logger::Dev("RecordTbl", "RegistOstrelAllKeys records_allow_upload_count = %d", key_count_);
}
