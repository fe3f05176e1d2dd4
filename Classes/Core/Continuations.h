// The two ways on from a pop-up of a chain. At most one of them is meant to run.
#pragma once

#include "Core/Callback.h"

struct Continuations {
    Callback next = {};    // it was closed: the chain goes on
    Callback finish = {};  // its play or go button leads elsewhere: the rest of the chain is skipped
};
