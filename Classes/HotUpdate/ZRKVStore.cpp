/*
 * Keeps text pairs in a map backed by one file: the first GetInstance() reads the file, or creates
 * it from the empty map, and later reads come from memory. Changes reach the file through Flush(),
 * which writes the whole map, so a series of changes needs `flush` just on its last call.
 */
#include "HotUpdate/ZRKVStore.h"

#include <memory>

#include "engine/base/Files.h"

namespace {

std::unique_ptr<ZRKVStore> store;

}  // namespace

ZRKVStore::ZRKVStore() {
    if (Files::Get().FileExists(GetFilename()))
        values_ = Files::Get().ReadTextMap(GetFilename());
    else
        Flush();
}

ZRKVStore* ZRKVStore::GetInstance() {
    if (!store) store.reset(new ZRKVStore);
    return store.get();
}

void ZRKVStore::purge() { store.reset(); }

std::string ZRKVStore::GetFilename() { return Files::Get().WritablePath() + "kvstore.db"; }

std::string ZRKVStore::GetValue(const std::string& key) const {
    const auto found = values_.find(key);
    return found == values_.end() ? std::string() : found->second;
}

void ZRKVStore::SetValue(const std::string& key, const std::string& value, bool flush) {
    values_[key] = value;
    if (flush) Flush();
}

void ZRKVStore::DelValue(const std::string& key, bool flush) {
    // Deleting a missing key writes nothing, not even changes that still wait for a flush.
    if (values_.erase(key) && flush) Flush();
}

void ZRKVStore::Clear() {
    values_.clear();
    Flush();
}

void ZRKVStore::Flush() const { Files::Get().WriteTextMap(GetFilename(), values_); }
