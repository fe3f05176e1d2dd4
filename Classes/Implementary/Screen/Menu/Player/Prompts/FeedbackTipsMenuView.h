// "Do you like the game?", which leads to the rating or to support; and a note on how to reach support.
#pragma once

#include "Implementary/Screen/PopupView.h"

class FeedbackTipsMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterLoveFeedbackMenu(Callback close);  // after a yes, `close` runs when the rating prompt has gone
    bool EnterConcactMenu(Callback close);
    void ExitLoveFeedbackMenu(Callback done = {}) { HidePopup(std::move(done), kLove); }
    void ExitConcactMenu(Callback done = {}) { HidePopup(std::move(done), kContact); }

    void InitView(Node* root) override;

private:
    enum : Id { kContact, kLove };
};
