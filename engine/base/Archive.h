// Zip archives.
#pragma once

#include <string>
#include <vector>

// A new archive of these files, each under the last part of its name.
bool PackFiles(const std::string& archive, const std::vector<std::string>& files);

// Everything into a folder below the writable path. An archive with an entry that would lead out of the
// folder is refused whole; with a damaged one, what comes before it is unpacked. Both answer false.
bool UnpackArchive(const std::string& archive, const std::string& folder);

// The names of its files, without folders, in the archive's order. None when it can't be read.
std::vector<std::string> ListArchive(const std::string& archive);
