// Reports on downloads that wait for the growth engine's start.
#pragma once

class ZRHotUpdaterCollect {
public:
    static void Schedule();
};
