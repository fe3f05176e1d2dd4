// Links from outside with which the game was opened.
#pragma once

#include "Core/Continuations.h"

class SchemeManager {
public:
    // Uses up the link that opened the game. If it asks for the current or next party with a ranking, and
    // that can be shown, the party's welcome opens; otherwise `then.next` runs at once.
    static void HandleOpenWelcomeParty(const Continuations& then);
};
