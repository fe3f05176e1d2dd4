// Calls that run later, on a node or on the running screen. They die with the node that they run on.
#pragma once

#include "Core/Callback.h"

class Node;

class ViewDelays {
public:
    static void DelayTimeFunc(float secs, Callback run, Node* node = nullptr);
    static void DelayNextTickFunc(Callback run, Node* node = nullptr);
    static void DelayNextAnimationIntervalFunc(Callback run, Node* node = nullptr);
    // Belongs to the running screen; RemoveDelayTimeByTag cancels it.
    static void DelayTimeFunc(float secs, Callback run, int tag);
    static void RemoveDelayTimeByTag(int tag);
};
