#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"

// The strip and buttons around the map; null on a screen without them.
inline FrameMenuView* HomeHud() { return Views().GetExistFrameMenuView(); }
