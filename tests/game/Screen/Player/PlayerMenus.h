// The player's menus on the map, and a log of their callbacks.
#pragma once

#include <string>

#include "tests/game/Screen/Map/InTheCity.h"

class PlayerMenus : public InTheCity {
protected:
    PlayerMenus() { Clock::Get().Fix("2026-12-26 10:00:00"); }

    Callback Note(const std::string& word) {
        return [this, word] { notes += word + " "; };
    }

    std::string notes;
};
