#include "Core/RecordInterface.h"

#include "engine/base/Files.h"
#include "engine/base/Settings.h"

namespace {

std::string DigestKey(const std::string& key) { return key + "_verify"; }
std::string Digest(const std::string& key, const std::string& value) {
    return Sha1Hex("larderfell" + key + value);
}

}  // namespace

RecordInterface* RecordInterface::SharedRecordInterface() {
    static RecordInterface records;
    return &records;
}

void RecordInterface::SetInt(const std::string& key, int value) { Settings::Get().SetInt(key, value); }
void RecordInterface::SetFloat(const std::string& key, float value) { Settings::Get().SetFloat(key, value); }
void RecordInterface::SetBool(const std::string& key, bool value) { Settings::Get().SetBool(key, value); }
void RecordInterface::SetString(const std::string& key, const std::string& value) {
    Settings::Get().SetText(key, value);
}

int RecordInterface::GetInt(const std::string& key, int fallback) const {
    return Settings::Get().GetInt(key, fallback);
}
float RecordInterface::GetFloat(const std::string& key, float fallback) const {
    return Settings::Get().GetFloat(key, fallback);
}
bool RecordInterface::GetBool(const std::string& key, bool fallback) const {
    return Settings::Get().GetBool(key, fallback);
}
std::string RecordInterface::GetString(const std::string& key, const std::string& fallback) const {
    return Settings::Get().GetText(key, fallback);
}

bool RecordInterface::Has(const std::string& key) const { return Settings::Get().Has(key); }
void RecordInterface::DeleteValueForKey(const std::string& key) { Settings::Get().Delete(key); }

void RecordInterface::SetSafeString(const std::string& key, const std::string& value) {
    const Settings::Batch both;
    SetString(key, value);
    SetString(DigestKey(key), Digest(key, value));
}

std::string RecordInterface::GetSafeString(const std::string& key, const std::string& fallback) const {
    const std::string value = GetString(key, {});
    return GetString(DigestKey(key), {}) == Digest(key, value) ? value : fallback;
}
