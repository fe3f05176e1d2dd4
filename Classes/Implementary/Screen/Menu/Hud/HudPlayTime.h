// Shows minors how many minutes they may still play. When none is left, a message comes back each time that
// it is closed.
#pragma once

#include <memory>

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class HudPlayTime : public HudPart {
public:
    explicit HudPlayTime(HudParts& hud);

    void RefreshAntiAddictionTips();
    void Resume();

private:
    float RefreshLeftPlayTime();
    void TellTimeIsUp();

    Widget* panel_ = nullptr;
    Text* words_ = nullptr;
    std::weak_ptr<int> message_;  // lives while the message shows
};
