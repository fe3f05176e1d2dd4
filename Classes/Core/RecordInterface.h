// Reads and writes everything that the game keeps between runs. A write that has returned survives a killed
// process, but a write inside a Settings::Batch only once the batch has ended.
#pragma once

#include <string>

class RecordInterface {
public:
    static RecordInterface* SharedRecordInterface();
    static void PurgeRecordInterface() {}  // there is nothing to free

    void SetInt(const std::string& key, int value);
    void SetFloat(const std::string& key, float value);
    void SetBool(const std::string& key, bool value);
    void SetString(const std::string& key, const std::string& value);

    int GetInt(const std::string& key, int fallback) const;
    float GetFloat(const std::string& key, float fallback) const;
    bool GetBool(const std::string& key, bool fallback) const;
    std::string GetString(const std::string& key, const std::string& fallback) const;

    bool Has(const std::string& key) const;
    void DeleteValueForKey(const std::string& key);

    // Stored with a digest: a text that was changed by hand reads as `fallback`.
    void SetSafeString(const std::string& key, const std::string& value);
    std::string GetSafeString(const std::string& key, const std::string& fallback) const;
};

inline RecordInterface& LocalStore() { return *RecordInterface::SharedRecordInterface(); }
