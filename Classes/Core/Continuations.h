// How a chain of pop-ups goes on after one of them. At most one of the callbacks is meant to run.
#pragma once

#include "Core/Callback.h"

struct Continuations {
    Callback next = {};    // the pop-up was closed: the chain goes on
    Callback finish = {};  // the pop-up's play or go button leads elsewhere: the rest of the chain is skipped
};
