// Unpacks downloaded archives.
#pragma once

#include "engine/base/Archive.h"

namespace ZRZipUtils {

// Returns false if an entry can't be read or would be written outside the folder.
inline constexpr auto WriteToPath = UnpackArchive;
inline constexpr auto AllFiles = ListArchive;

}  // namespace ZRZipUtils
