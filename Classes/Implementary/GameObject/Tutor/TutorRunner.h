// Gives the screen to one scripted tutorial or walkthrough at a time, and lets it wait for one thing at a
// time. A new wait replaces the last. End() and a change of screen drop the wait.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/Menu/Tutor/Tip.h"

class TutorRunner : public Object {
public:
    void Begin();
    void End();
    bool IsActive() const;
    bool GuardsScreen() const { return IsActive() && !lets_through_; }
    void LetThrough();  // lets touches through until the next tip, for a menu that waits for the player

    // --- Waits
    Callback Await(Callback run);  // returns a callback to hand out, which runs `run` once
    void After(float secs, Callback run);
    // The tip is gone when `answered` runs. A time-out of 0 means none.
    void Ask(TutorTip tip, std::function<void(TipAnswer)> answered, float timeout = 0);

private:
    Weak<Node> screen_;
    int turn_ = 0;
    bool lets_through_ = false, shows_tip_ = false;
};
