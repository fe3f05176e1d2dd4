// The downloads' own state, in a file apart from the player's records. Main thread only.
#pragma once

#include <map>
#include <string>

class ZRKVStore {
public:
    static ZRKVStore* GetInstance();
    static void purge();  // what wasn't flushed is lost
    static std::string GetFilename();

    std::string GetValue(const std::string& key) const;  // empty when missing
    void SetValue(const std::string& key, const std::string& value, bool flush);
    void DelValue(const std::string& key, bool flush);
    void Clear();
    void Flush() const;

private:
    ZRKVStore();

    std::map<std::string, std::string> values_;
};
