// The tour, which takes a picture of every view, names a view by its layout, "player/energy", and one of its
// pop-ups after a colon, "system/mail:Panel_Detail".
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"

namespace Tour {

std::vector<EViewId> Views();  // all that have a layout
std::string LayoutOf(EViewId id);

}  // namespace Tour
