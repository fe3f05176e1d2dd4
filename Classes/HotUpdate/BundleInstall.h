// Puts downloaded content into the install folder, which is searched before the package: only files that the
// packaged manifest lists, only after all were verified, and the bundle's record last. Folders are absolute
// and end in "/".
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "HotUpdate/ZRBundle.h"

namespace BundleInstall {

bool HasDigest(const std::string& path, const std::string& md5);

// The record of an installed bundle, if there is one. A record that can't be read is removed.
std::optional<ZRBundle> ReadRecord(int id, const std::string& installed);

// The paths of the bundle's files that the folder lacks or holds with other content.
std::vector<std::string> MissingFiles(const ZRBundle& bundle, const std::string& folder);

// Takes from `staged` what `installed` lacks, so an install that was cut off can be repeated.
bool FromFolder(const ZRBundle& bundle, const std::string& staged, const std::string& installed);

// Deletes the archive if it isn't the one that `bundle` lists. Otherwise it stays until the install has been
// recorded: if the install fails, as on a full disk, a new download would bring the same archive.
bool FromArchive(const ZRBundle& bundle, const std::string& archive, const std::string& installed);

}  // namespace BundleInstall
