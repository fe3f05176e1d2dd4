// Lists the views for the tour, which takes a picture of each. The tour's scripts call a view by its layout,
// "player/energy", and add a pop-up of the view after a colon, "system/mail:Panel_Detail".
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"

namespace Tour {

std::vector<EViewId> Views();  // all that have a layout
std::string LayoutOf(EViewId id);

}  // namespace Tour
