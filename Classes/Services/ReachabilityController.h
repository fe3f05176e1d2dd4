// Tells the player that the network is bad.
#pragma once

#include "Core/Callback.h"

class ReachabilityController {
public:
    static ReachabilityController* SharedController();
    static void Purge();

    // Looks once in a run, and only for a player who is well into the game. False: nothing shows, and `done`
    // doesn't run.
    bool CheckBadNetworkPop(Callback done);
    void PopBadNetwork();  // its button opens the device's settings

private:
    bool has_checked_ = false;
};
