// The stages of the escape puzzle. A key's EscapeKeyInfo::rest_b is measured from the middle of the house.
#pragma once

#include "Implementary/Screen/Play/Mini/EscapeBoard.h"

EscapeLevelInfo EscapeStage(int id);  // ids count from 1; any other gives the first stage
