#include "host/core/StateFolder.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/base/Log.h"
#include "host/core/JsonText.h"

namespace host {

namespace fs = std::filesystem;

// Names contain ids that the game sent, so only what's safe in a file name is kept.
std::string StateFolder::PathOf(std::string name) const {
    std::erase_if(name, [](unsigned char c) { return !std::isalnum(c) && c != '-'; });
    return name + ".json";
}

Value StateFolder::Read(const std::string& name) const {
    if (folder_.empty()) return memory_.contains(name) ? memory_.at(name) : Value();
    std::ostringstream text;
    text << std::ifstream(fs::path(folder_) / PathOf(name)).rdbuf();
    return ParseJson(text.str());
}

void StateFolder::Write(const std::string& name, const Value::Map& members) {
    if (folder_.empty())
        memory_[name] = members;
    else
        Put(PathOf(name), ToJson(members, true) + "\n");
}

void StateFolder::Set(const std::string& name, const std::string& key, const Value& value) {
    Value::Map members = Read(name).AsMap();
    members[key] = value;
    if (value.IsNone()) members.erase(key);
    Write(name, members);
}

bool StateFolder::Put(const std::string& file, const std::string& bytes) const {
    if (folder_.empty()) return true;
    // Replaces the file in one step: the game may be killed, and another game may be reading.
    const fs::path path = fs::path(folder_) / file, fresh = path.string() + "." + std::to_string(getpid());
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    const bool is_written = (std::ofstream(fresh, std::ios::binary) << bytes).flush().good();
    if (is_written) fs::rename(fresh, path, error);
    if (is_written && !error) return true;
    LogFault("%s: can't be written", path.c_str());
    return false;
}

void StateFolder::Append(const std::string& file, const std::string& line) const {
    constexpr uintmax_t kMostBytes = 4 << 20;  // a larger file is emptied first
    if (folder_.empty()) return;
    const fs::path path = fs::path(folder_) / file;
    std::error_code missing;
    if (fs::file_size(path, missing) > kMostBytes || missing) Put(file, {});
    std::ofstream(path, std::ios::app) << line << '\n';
}

}  // namespace host
