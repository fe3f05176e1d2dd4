// Questions that single events ask before a level is left, beside the common question of DetainmentMenuView.
// Only the cooking contest's question opens by itself; the others are there for scripts ("prompt") and for
// code that opens them.
#pragma once

#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/PopupView.h"

class EventQuestionView : public PopupView {
public:
    using PopupView::PopupView;

    virtual bool EnterQuit(Continuations ways) = 0;  // `next` stays, `finish` leaves

    void InitView(Node* root) override { BindPopup(root, {.mask = "Panel_quit", .gives_up = false}); }
    bool CloseAllUI() override { return question_.Close(); }
    bool OnBackKeyPressed() override { return question_.Close(); }

protected:
    // `give_up` runs when the player chooses to leave.
    bool Ask(const char* operation, Continuations ways, Callback give_up, Id id = 0);

private:
    LeaveQuestion question_;
};
