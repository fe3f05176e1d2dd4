// Links from outside with which the game was opened.
#pragma once

#include "Core/Continuations.h"

class SchemeManager {
public:
    // Uses up the link. One that asks for the party opens its welcome; otherwise `next` runs at once.
    static void HandleOpenWelcomeParty(const Continuations& then);
};
