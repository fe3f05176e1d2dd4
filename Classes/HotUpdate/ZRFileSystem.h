// Handles folders and files for the downloads. Changes only what lies below the writable path.
#pragma once

#include <string>
#include <string_view>

namespace ZRFileSystem {

bool mkdir(const std::string& path);                                    // with its parents
bool WriteDataToFile(std::string_view bytes, const std::string& path);  // makes the folders above it
bool mv(const std::string& source, const std::string& target);  // a file; makes the folders above `target`
void cp(const std::string& source, const std::string& target);  // a file or a whole folder
bool rm(const std::string& path);                               // false if there is no such file or folder
std::string NormalizeDir(std::string dir);                      // ends in "/" unless empty
void AddSearchPath(const std::string& path, bool front);        // unless it is listed already

}  // namespace ZRFileSystem
