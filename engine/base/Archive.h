// Zip archives.
#pragma once

#include <string>
#include <vector>

// Writes a new archive of `files`, each under the last part of its name.
bool PackFiles(const std::string& archive, const std::vector<std::string>& files);

// Unpacks everything into a folder below the writable path. False if an entry would lead out of the folder
// (nothing is unpacked), or is damaged (only the entries before it are unpacked).
bool UnpackArchive(const std::string& archive, const std::string& folder);

// The names of all files in the archive, in its order, without entries for folders. Empty if the archive
// can't be read.
std::vector<std::string> ListArchive(const std::string& archive);
