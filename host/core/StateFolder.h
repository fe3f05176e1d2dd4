// What the host remembers: one JSON object for each name, in a file that people may edit. Each read looks at
// the file, so games that run side by side see what the others have done.
#pragma once

#include <map>
#include <string>

#include "engine/base/Value.h"

namespace host {

class StateFolder {
public:
    explicit StateFolder(std::string folder) : folder_(std::move(folder)) {}  // empty: all stays in memory

    Value Read(const std::string& name) const;
    void Write(const std::string& name, const Value::Map& members);
    Value Get(const std::string& name, const std::string& key) const { return Read(name)[key]; }
    void Set(const std::string& name, const std::string& key, const Value& value);  // empty: removes `key`

    // Write files that the host never reads, such as "gallery/1.png". Put() returns false if it fails.
    bool Put(const std::string& file, const std::string& bytes) const;
    void Append(const std::string& file, const std::string& line) const;

private:
    std::string PathOf(std::string name) const;

    const std::string folder_;
    std::map<std::string, Value> memory_;
};

}  // namespace host
