// Values that one part of the game leaves for another under a text key: which item to scroll to, that a
// tutorial runs. Kept as texts, read back as what the reader asks for; a missing key reads as 0, false or "".
#pragma once

#include <map>
#include <string>

class DataCache {
public:
    void PushDataCache(const std::string& key, int value);
    void PushDataCache(const std::string& key, float value);
    void PushDataCache(const std::string& key, bool value);
    void PushDataCache(const std::string& key, const std::string& value);
    void PushDataCache(const std::string& key, const char* value) { PushDataCache(key, std::string(value)); }
    int GetIntDataCache(const std::string& key, bool remove);
    float GetFloatDataCache(const std::string& key, bool remove);
    bool GetBoolDataCache(const std::string& key, bool remove);
    std::string GetStringDataCache(const std::string& key, bool remove);

private:
    std::map<std::string, std::string> data_;
};
