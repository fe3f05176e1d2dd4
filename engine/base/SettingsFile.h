// Reads and replaces the settings' file as a whole, and rescues what a damaged file still holds.
#pragma once

#include <map>
#include <string>

#include "engine/base/Value.h"

struct sqlite3;
struct sqlite3_stmt;
using SettingsValues = std::map<std::string, Value>;

namespace settings_file {

inline constexpr const char* kTable = "CREATE TABLE IF NOT EXISTS settings(key TEXT PRIMARY KEY, value)";
inline constexpr const char* kPut =
    "INSERT INTO settings VALUES(?1, ?2) ON CONFLICT(key) DO UPDATE SET value = excluded.value";

bool Run(sqlite3* db, const char* sql);
void BindValue(sqlite3_stmt* statement, int index, const Value& value);

enum class Access { Granted, Missing, Refused };
Access AccessTo(const std::string& path);  // whether the whole file can be read

// A full disk or a locked file makes a sound store unreachable for the moment.
enum class Health { Sound, Damaged, Unreachable };
Health Read(sqlite3* db, SettingsValues& values);  // no values unless the store is sound
SettingsValues ReadFile(const std::string& path);  // like Read, for a file that isn't open
// Every value that can still be read; none if the file is missing. `untouched` reads without the file's log,
// and so also on a full disk.
SettingsValues Salvage(const std::string& path, bool untouched = false);
// Replaces the file by a new one with these values, in one step.
bool Replace(const std::string& path, const SettingsValues& values);

}  // namespace settings_file
