// What the menus that start a level share: the detour to the energy panel, and the booster for a video.
#pragma once

#include <functional>

#include "Core/Callback.h"

class Button;
class LevelInfo;

// How a menu makes room for the energy panel.
struct EnergyDetour {
    std::function<void(Callback gone)> leave;  // closes the menu
    Callback back;                             // opens the menu again; runs once, with energy or without
    bool offers_churn_gift = false;
};
void StartOrRecover(const Callback& start, const EnergyDetour& detour);

// Shows the button for a video beside the start button, if the level may have it now. The start button's two
// places are the markers "Panel_start_alone" and "Panel_start_with_free".
void ShowVideoStart(Button* video, Button* start, const LevelInfo* level);
// Shows a video, then starts the level with a timed booster drawn in a spin.
void PlayWithVideoBooster(const LevelInfo* level, const Callback& before_start = {});
