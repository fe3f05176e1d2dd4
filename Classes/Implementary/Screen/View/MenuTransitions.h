// How every pop-up comes and goes: a panel over a mask that dims the screen and catches its touches. Other
// pop-ups, the buttons of the views and the home screen's HUD make room for it and come back afterwards.
#pragma once

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "engine/base/Object.h"

class Node;
class Widget;

// All blocks of the HUD, a bit each.
inline constexpr int kAllHudBlocks = 0xfffff;

struct MenuEntry {
    EAudioId sound = 4;
    bool gives_up = true;  // stays away while another pop-up shows
    bool closes_others = false;
    bool hides_buttons = false;  // of all views
    int hud_blocks = kAllHudBlocks;
    Callback end = {};  // when the panel has come to rest
};

struct MenuExit {
    EAudioId sound = 5;
    bool shows_buttons = true;  // unless another pop-up shows
    int hud_blocks = kAllHudBlocks;
};

// Seconds in which a cover fades in or out (`secs`), and for which it stays in between (`hold`).
struct MenuFade {
    float secs = 0.3f, hold = 0.1f;
};

class MenuTransitions {
public:
    // False: the pop-up stays away, or shows already; no callback runs. `shown` runs once it can be touched.
    static bool MenuIn(Widget* mask, Widget* panel, Callback shown = {}, const MenuEntry& entry = {});
    static bool MenuInSlowly(Widget* mask, Widget* panel, Callback shown = {}, const MenuEntry& entry = {});
    // False: the pop-up isn't open, and `gone` runs at once; or it's closing already, and this `gone` never
    // runs.
    static bool MenuOut(Widget* mask, Widget* panel, Callback gone = {}, const MenuExit& exit = {});

    // Open and close the pop-up behind a picture. `covered` runs once the picture fills the screen.
    static bool MenuFadeIn(Widget* mask, Widget* panel, MenuFade fade, Callback covered = {},
                           const MenuEntry& entry = {}, Callback already_shown = {});
    static bool MenuFadeOut(Widget* mask, Widget* panel, MenuFade fade, Callback gone = {},
                            const MenuExit& exit = {});

    // The next MenuOut doesn't bring the HUD back.
    static void BlockRefreshFrameMenuWhenMenuOutOnce();
};
