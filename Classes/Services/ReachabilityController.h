// Tells the player that the network is bad.
#pragma once

#include "Core/Callback.h"

class ReachabilityController {
public:
    static ReachabilityController* SharedController();
    static void Purge();

    // Checks the network once in a run, and only for a player who is well into the game. Returns false if
    // nothing shows; `done` then doesn't run.
    bool CheckBadNetworkPop(Callback done);
    void PopBadNetwork();  // the pop-up's button opens the device's settings

private:
    bool has_checked_ = false;
};
