// The one door to the store of everything that outlives the game. A write is on disk when it
// returns, or with the others of its Settings::Batch.
#pragma once

#include <string>

class RecordInterface {
public:
    static RecordInterface* SharedRecordInterface();
    static void PurgeRecordInterface() {}  // it holds nothing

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

    // With a digest beside the text, so that one changed by hand reads as the default.
    void SetSafeString(const std::string& key, const std::string& value);
    std::string GetSafeString(const std::string& key, const std::string& fallback) const;
};

inline RecordInterface& LocalStore() { return *RecordInterface::SharedRecordInterface(); }
