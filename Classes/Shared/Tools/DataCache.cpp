/*
 * Keeps values of different types as text under string keys, so a push replaces whatever the key
 * held, even of another type. The other getters parse what GetStringDataCache returns; with
 * `remove` it also erases the entry, so the value can be fetched once.
 */
#include "Shared/Tools/DataCache.h"

#include <cstdlib>

#include "Shared/Tools/UtilsRecord.h"

void DataCache::PushDataCache(const std::string& key, int value) { data_[key] = std::to_string(value); }

void DataCache::PushDataCache(const std::string& key, float value) { data_[key] = Utils::ToText(value); }

// Stored the other way round than one expects: "0" is true. Values cross between views in this form.
void DataCache::PushDataCache(const std::string& key, bool value) { data_[key] = value ? "0" : "1"; }

void DataCache::PushDataCache(const std::string& key, const std::string& value) { data_[key] = value; }

int DataCache::GetIntDataCache(const std::string& key, bool remove) {
    // A missing key gives 0, as does text that doesn't begin with a number.
    return static_cast<int>(std::strtol(GetStringDataCache(key, remove).c_str(), nullptr, 10));
}

float DataCache::GetFloatDataCache(const std::string& key, bool remove) {
    return Utils::ToFloat(GetStringDataCache(key, remove));
}

bool DataCache::GetBoolDataCache(const std::string& key, bool remove) {
    // Needed because a missing key would read as empty text, which counts as true below.
    if (!data_.contains(key)) return false;
    const std::string text = GetStringDataCache(key, remove);
    char* end = nullptr;
    const long number = std::strtol(text.c_str(), &end, 10);
    // "0" and "" give true, "1" gives false. "abc" also gives false: strtol returns 0 for it, but
    // leaves `end` at the start.
    return text.empty() || (end != text.c_str() && number == 0);
}

std::string DataCache::GetStringDataCache(const std::string& key, bool remove) {
    auto found = data_.find(key);
    if (found == data_.end()) return {};
    std::string text = found->second;
    if (remove) data_.erase(found);
    return text;
}
