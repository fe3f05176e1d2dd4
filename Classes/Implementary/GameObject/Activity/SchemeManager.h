// Links from outside with which the game was opened.
#pragma once

#include "Core/Continuations.h"

class SchemeManager {
public:
    // Uses up the link. If it asks for the big party and that can be shown, its welcome opens; otherwise
    // `next` runs at once.
    static void HandleOpenWelcomeParty(const Continuations& then);
};
