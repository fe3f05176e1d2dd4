// The houses of the escape puzzle. `rest_b` counts from the middle of the house in the layout.
#pragma once

#include "Implementary/Screen/Play/Mini/EscapeBoard.h"

EscapeLevelInfo EscapeStage(int id);  // from 1 on; the first for any other
