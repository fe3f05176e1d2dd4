// Archives that come from outside.
#pragma once

#include "engine/base/Archive.h"

namespace ZRZipUtils {

// False for an entry that is unreadable or would leave the folder.
inline constexpr auto WriteToPath = UnpackArchive;
inline constexpr auto AllFiles = ListArchive;

}  // namespace ZRZipUtils
