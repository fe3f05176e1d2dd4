// Keeps every touch from the chapter screen while something plays on it. Each reason is held and released
// separately; leaving the tab releases all.
#pragma once

#include "engine/scene/Node.h"

class ChapterGuard {
public:
    enum EReason {
        kFill = 1,
        kSequence = 2,
        kTutor = 4,
        kNewItem = 8,
        kUpgrade = 16,
        kStart = 32,
        kTip = 64
    };

    explicit ChapterGuard(Node* cover) : cover_(cover) {}

    void Hold(EReason reason) { Set(reasons_ | reason); }
    void Release(EReason reason) { Set(reasons_ & ~reason); }
    void ReleaseAll() { Set(0); }
    bool IsHeld() const { return reasons_ != 0; }

private:
    void Set(int reasons) {
        reasons_ = reasons;
        cover_->SetVisible(IsHeld());
    }

    Node* cover_;  // of the layout; lies over all of the screen
    int reasons_ = 0;
};
