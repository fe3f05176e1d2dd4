// Asks whether the designer is done, and goes back to the map.
#pragma once

void LeaveEditor();
