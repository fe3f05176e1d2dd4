// Asks whether the player stays in a level, or leaves it and loses something. The first press decides, and
// exactly one of the two ways runs, when the panel has gone.
#pragma once

#include <functional>

#include "Core/Continuations.h"
#include "Implementary/Screen/Play/Game/ButtonLock.h"

// The z-order of views that show what leaving would cost: they lie over the question.
constexpr int kOverLeaveQuestion = 13;

// Shows on the button `leave` that the energy of the play is lost too, whatever the question names.
void ShowPlayEnergy(Node* leave);

class LeaveQuestion {
public:
    using Hide = std::function<void(Callback then)>;

    // Asks on a panel that shows already. `next` stays, `finish` leaves. `on_leave` runs at the press that
    // leaves: it books the loss and calls Leave or AskAgain.
    void Ask(Widget* panel, Hide hide, Continuations ways, Callback on_leave = {});
    void AskAgain();                   // call it once the changed question can be read
    void Leave(float after_secs = 0);  // the delay lets the player see the loss
    // Closes the question; players who haven't decided stay. Returns false if nothing is asked.
    bool Close();
    void Drop();  // forgets the question: neither way runs
    bool IsAsked() const { return hide_ != nullptr; }

private:
    ButtonLock buttons_;
    Widget* panel_ = nullptr;  // owned by the layout
    Hide hide_;                // set while the question is asked
    Continuations ways_;
    bool leaves_ = false;
    int turn_ = 0;  // counts the answers
};
