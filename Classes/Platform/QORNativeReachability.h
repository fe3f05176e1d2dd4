// Tells the game when the device goes online or offline.
#pragma once

class QORNativeReachability {
public:
    // An event of ZREventDispatcher. Its data is a bool: the network is there.
    static constexpr const char* REACHABILITY_CHANGED = "REACHABILITY_CHANGED";

    static void Init();
    static void Purge();  // changes are dropped from then on

    static bool IsReachable();
    static bool IsReachableViaWWAN();
    static bool IsReachableViaWiFi();
};
