// Zip archives.
#pragma once

#include <string>
#include <vector>

// A new archive of these files, each under the last part of its name.
bool PackFiles(const std::string& archive, const std::vector<std::string>& files);

// Unpacks everything into a folder below the writable path. False if an entry would lead out of the folder
// (nothing is unpacked), or is damaged (only the entries before it are unpacked).
bool UnpackArchive(const std::string& archive, const std::string& folder);

// The names of its files, without folders, in the archive's order. Empty if it can't be read.
std::vector<std::string> ListArchive(const std::string& archive);
