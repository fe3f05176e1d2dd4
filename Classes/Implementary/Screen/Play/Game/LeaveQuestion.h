// Whether the player stays in a level or leaves it, and loses something by that. The first press decides, and
// exactly one of the two ways runs, when the panel has gone.
#pragma once

#include <functional>

#include "Core/Continuations.h"
#include "Implementary/Screen/Play/Game/ButtonLock.h"

// Among the views of the level's screen: what leaving would cost shows over the question.
constexpr int kOverLeaveQuestion = 13;

// On the button that leaves: the energy of the play goes too, whatever the question names.
void ShowPlayEnergy(Node* leave);

class LeaveQuestion {
public:
    using Hide = std::function<void(Callback then)>;

    // On a panel that shows already. `next` stays, `finish` leaves. `on_leave` runs at the press that leaves:
    // it books the loss and calls Leave, or asks again.
    void Ask(Widget* panel, Hide hide, Continuations ways, Callback on_leave = {});
    void AskAgain();                   // once what the first press has changed can be read
    void Leave(float after_secs = 0);  // for the loss to be seen
    // Whoever hasn't decided stays. False: nothing is asked.
    bool Close();
    void Drop();  // its panel goes with the screen: neither way runs
    bool IsAsked() const { return hide_ != nullptr; }

private:
    ButtonLock buttons_;
    Widget* panel_ = nullptr;  // owned by the layout
    Hide hide_;                // while it is asked
    Continuations ways_;
    bool leaves_ = false;
    int turn_ = 0;  // counts the answers
};
