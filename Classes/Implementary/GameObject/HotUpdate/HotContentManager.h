// The downloadable contents of maps, chapters and events.
#pragma once

#include <functional>

#include "engine/base/Object.h"

class HotContentManager : public Object {
public:
    void InitHotContents();
    void CheckMapHotConent();
    void CheckRunningActivityPack();
    void CheckInitialHotContents(std::function<void(bool complete)> done);
};
