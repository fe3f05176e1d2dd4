// What scripted tutorials and walkthroughs share: one of them at a time has the screen to itself, and waits
// for one thing at a time. A new wait takes the place of the last. The end drops it, and so does another
// screen.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/Menu/Tutor/Tip.h"

class TutorRunner : public Object {
public:
    void Begin();
    void End();
    bool IsActive() const;
    bool GuardsScreen() const { return IsActive() && !lets_through_; }
    void LetThrough();  // until the next tip: a menu waits for the player

    // --- Waits
    Callback Await(Callback run);  // for whoever answers later; runs once
    void After(float secs, Callback run);
    // The tip has gone when it is answered. A time-out of 0 is none.
    void Ask(TutorTip tip, std::function<void(TipAnswer)> answered, float timeout = 0);

private:
    Weak<Node> screen_;
    int turn_ = 0;
    bool lets_through_ = false, shows_tip_ = false;
};
