// The parts of the home HUD. They reach each other through this struct.
#pragma once

#include "Implementary/Screen/Menu/Hud/FrameMenuLayoutAdapter.h"
#include "Implementary/Screen/Menu/Hud/HudActivities.h"
#include "Implementary/Screen/Menu/Hud/HudButtons.h"
#include "Implementary/Screen/Menu/Hud/HudCorner.h"
#include "Implementary/Screen/Menu/Hud/HudCounters.h"
#include "Implementary/Screen/Menu/Hud/HudEnergy.h"
#include "Implementary/Screen/Menu/Hud/HudGifts.h"
#include "Implementary/Screen/Menu/Hud/HudHighlights.h"
#include "Implementary/Screen/Menu/Hud/HudLongCollect.h"
#include "Implementary/Screen/Menu/Hud/HudOffers.h"
#include "Implementary/Screen/Menu/Hud/HudPlayTime.h"
#include "Implementary/Screen/Menu/Hud/HudSlides.h"
#include "engine/layout/TimelineData.h"  // FindBelow

// Ties the HUD's parts together around one root node. Members are built in the order of their
// declaration, and each part receives a reference to this struct while it is still being built. So
// root must stay first, and a part's constructor may use hud.root, but no part declared after
// itself. Calls between parts have to wait until the whole struct exists.
struct HudParts {
    explicit HudParts(Node* root) : root(root) {}

    Node* const root;
    FrameMenuLayoutAdapter adapter{root};
    HudSlides slides{*this};
    HudCounters counters{*this};
    HudEnergy energy{*this, HudEnergy::kForLevels}, activity_energy{*this, HudEnergy::kForEvents};
    HudPlayTime play_time{*this};
    HudButtons buttons{*this};
    HudCorner corner{*this};
    HudActivities activities{*this};
    HudHighlights highlights{*this};
    HudLongCollect long_collect{*this};
    HudGifts gifts{*this};
    HudOffers offers{*this};
};
